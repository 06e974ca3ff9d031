import { action, observableRef } from 'mobx';
import type { TabID } from './TabID';

/** Which tab of the home screen is selected. */
export class TabModel {
  @observableRef accessor currentTab: TabID = 'NONE';
  @observableRef accessor prevTab: TabID = 'NONE';

  @action setTab(tab: TabID): void {
    if (tab === this.currentTab) return;
    this.prevTab = this.currentTab;
    this.currentTab = tab;
  }
}
