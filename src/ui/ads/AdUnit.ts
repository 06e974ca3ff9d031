// The ids of the two kinds of advertisements: for energy, and for a spin of the wheel of fortune. They can be
// set when the app is built.
export const ENERGY_AD_UNIT_ID: string = import.meta.env?.VITE_ENERGY_AD_UNIT_ID ?? 'energy';
export const WHEEL_AD_UNIT_ID: string = import.meta.env?.VITE_WHEEL_AD_UNIT_ID ?? 'wheel';
