import type { ReactNode } from 'react';
import { join } from '../../../modules/utils/join';
import { once } from '../../../modules/utils/once';
import { type SideMenuInput, SideMenuModel } from '../../client/sidemenu/SideMenuModel';
import { DrawerHandler } from '../../game/DrawerHandler';
import { SideMenuView } from '../../sidemenu/SideMenuView';

/** The menu of an online game, in the drawer at the left of the table. */
export class SideMenuContext {
  readonly drawerHandler = new DrawerHandler();

  constructor(readonly dependencies: Omit<SideMenuInput, 'closeMenu'>) {}

  @once get model(): SideMenuModel {
    return new SideMenuModel(join(this.dependencies, { closeMenu: this.drawerHandler.close }));
  }

  @once get view(): ReactNode {
    return <SideMenuView model={this.model} />;
  }
}
