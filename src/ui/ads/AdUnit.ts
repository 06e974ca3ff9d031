/** What an advertisement is shown for. Whoever installs the app may set other names for the build. */
export const ENERGY_AD_UNIT_ID: string = import.meta.env?.VITE_ENERGY_AD_UNIT_ID ?? 'energy';
export const WHEEL_AD_UNIT_ID: string = import.meta.env?.VITE_WHEEL_AD_UNIT_ID ?? 'wheel';
