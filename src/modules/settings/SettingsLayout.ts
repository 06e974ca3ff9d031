/** One list at a time, or the list of the sections beside the open one. */
export type SettingsLayout = 'SINGLE_SCREEN' | 'SPLIT_SCREEN';
