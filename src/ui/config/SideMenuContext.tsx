import type { ReactNode } from 'react';
import { join } from '../../modules/utils/join';
import { once } from '../../modules/utils/once';
import { DrawerHandler } from '../game/DrawerHandler';
import { type SideMenuDependencies, SideMenuModel } from '../sidemenu/SideMenuModel';
import { SideMenuView } from '../sidemenu/SideMenuView';

/** The menu of the offline game, in the drawer on the left of the table. */
export class SideMenuContext {
  readonly drawerHandler = new DrawerHandler();

  constructor(readonly dependencies: Omit<SideMenuDependencies, 'closeMenu'>) {}

  @once get model(): SideMenuModel {
    return new SideMenuModel(join(this.dependencies, { closeMenu: this.drawerHandler.close }));
  }

  @once get view(): ReactNode {
    return <SideMenuView model={this.model} />;
  }
}
