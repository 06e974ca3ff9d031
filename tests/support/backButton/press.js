// Called by the tests. Unlike `history.back()`, this works like the browser's own button: it skips pages that
// seem to keep the user from leaving.
globalThis.pressBack = () => chrome.tabs.goBack();
