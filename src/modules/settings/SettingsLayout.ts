/** SINGLE_SCREEN shows one list at a time, SPLIT_SCREEN the open section beside the list of sections. */
export type SettingsLayout = 'SINGLE_SCREEN' | 'SPLIT_SCREEN';
