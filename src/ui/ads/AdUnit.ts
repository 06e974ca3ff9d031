// The ids of the two places where users can watch an advertisement. They can be set when the app is built.
export const ENERGY_AD_UNIT_ID: string = import.meta.env?.VITE_ENERGY_AD_UNIT_ID ?? 'energy';
export const WHEEL_AD_UNIT_ID: string = import.meta.env?.VITE_WHEEL_AD_UNIT_ID ?? 'wheel';
