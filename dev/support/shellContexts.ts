import { join } from '../../src/modules/utils/join';
import { AndroidBackButtonContext } from '../../src/ui/config/AndroidBackButtonContext';
import { NavigationContext } from '../../src/ui/config/NavigationContext';
import { OverlayContext } from '../../src/ui/config/OverlayContext';

/** Screens, windows and the Back button, connected as in the app. */
export const navigation = new NavigationContext({ primeDebounce: () => backButton.primeDebounce() });
export const backButton: AndroidBackButtonContext = new AndroidBackButtonContext(navigation);
export const overlays = new OverlayContext(join(navigation, backButton));
// Selects a tab, as the app does when it starts. Without one, Back could leave the page instead of closing a
// drawer.
navigation.setTab('SINGLE');
