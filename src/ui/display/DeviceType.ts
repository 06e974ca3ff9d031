/** The kind of device. The order matters: everything below `TABLET` is a phone. */
export type DeviceType = 0 | 1 | 2 | 3;

const names = ['PHONE', 'PHONE_LARGE', 'TABLET', 'TABLET_LARGE'];

export const DeviceType = {
  PHONE: 0,
  PHONE_LARGE: 1,
  TABLET: 2,
  TABLET_LARGE: 3,
  toString: (type: number): string => names[type] ?? 'UNKNOWN',
} as const;
