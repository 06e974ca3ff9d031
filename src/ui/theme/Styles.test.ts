import { expect, test } from 'vitest';
import { Styles } from './Styles';

test.each([
  ['rgb(255,255,255)', 0.4, 'rgba(255,255,255,0.4)'],
  ['#000000', 0.7, '#000000B2'],
  ['#1F303E', 0.01, '#1F303E02'],
])('%s with opacity %d', (color, alpha, expected) => {
  expect(Styles.withOpacity(color, alpha)).toBe(expected);
});

test('rejects colours in any other format', () => {
  expect(() => Styles.withOpacity('rgb(1, 2, 3)', 0.5)).toThrow('mind spaces');
});

test('the bigger font applies to all styles at once', () => {
  expect(Styles.fonts.font_14).toMatchObject({ fontSize: 14 });
  Styles.toggleFontSize(true);
  expect(Styles.fonts.font_14).toMatchObject({ fontSize: 18, fontWeight: 'bold' });
  Styles.toggleFontSize(false);
});
