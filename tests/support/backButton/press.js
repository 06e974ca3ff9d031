// Called by the tests: unlike `history.back()` it passes over what the browser takes for a trap.
globalThis.pressBack = () => chrome.tabs.goBack();
