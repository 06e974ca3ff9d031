import { join } from '../../src/modules/utils/join';
import { AndroidBackButtonContext } from '../../src/ui/config/AndroidBackButtonContext';
import { NavigationContext } from '../../src/ui/config/NavigationContext';
import { OverlayContext } from '../../src/ui/config/OverlayContext';

/** Screens, windows and the Back button, wired as in the app. */
export const navigation = new NavigationContext({ primeDebounce: () => backButton.primeDebounce() });
export const backButton: AndroidBackButtonContext = new AndroidBackButtonContext(navigation);
export const overlays = new OverlayContext(join(navigation, backButton));
// Nothing is chosen here when the page opens, so Back may count what is open at once.
navigation.setTab('SINGLE');
