import { canvas, type Picture } from '../picture';
import { circle, line, mirrored, path, place, round } from '../svg';

/**
 * A laurel wreath for a place on the leaderboard. Better places get a fuller one. The app colours it and
 * writes the place in the middle, so the picture is white with grey shades.
 */
function laurel(tier: number): string {
  const leaves = [6, 7, 8, 9, 10][tier]!;
  const [light, shade] = ['#FFFFFF', '#CFCFCF'];
  const leaf = path('M0 0C-9-7-10-21 0-31C10-21 9-7 0 0Z', light) + path('M0 0C9-7 10-21 0-31Z', shade);
  const branch: string[] = [];
  for (let index = 0; index < leaves; index++) {
    const share = index / (leaves - 1);
    const angle = 168 - share * (112 + tier * 6);
    const radians = (angle * Math.PI) / 180;
    const [x, y] = [Math.sin(radians) * 70, -Math.cos(radians) * 70];
    const size = 0.98 - share * 0.28;
    branch.push(place(leaf, x, y, size, angle - 128));
    if (tier > 0) branch.push(place(leaf, x, y, size * 0.92, angle - 42));
    if (tier > 2 && index % 2 === 1) branch.push(circle(x * 0.84, y * 0.84, 3.6, light));
  }
  const end = ((168 - (112 + tier * 6)) * Math.PI) / 180;
  const stem = line(
    `M-10 80A74 74 0 0 0 ${round(Math.sin(end) * 70)} ${round(-Math.cos(end) * 70)}`,
    shade,
    3.4,
  );
  const star = path(
    'M0-13L3.8-4.2L13.4-3.4L6.1 2.8L8.4 12.2L0 7.2L-8.4 12.2L-6.1 2.8L-13.4-3.4L-3.8-4.2Z',
    light,
  );
  const stars = [
    [],
    [],
    [],
    [[0, -76, 1]],
    [
      [0, -80, 1.25],
      [-27, -74, 0.75],
      [27, -74, 0.75],
    ],
  ][tier]!;
  return canvas(
    200,
    200,
    place(
      mirrored(stem + branch.join('')) + stars.map(([x, y, size]) => place(star, x!, y!, size)).join(''),
      100,
      100,
    ),
  );
}

export const pictures: readonly Picture[] = [0, 1, 2, 3, 4].map((tier) => ({
  key: `laurel_${tier}`,
  svg: laurel(tier),
  width: 300,
  colors: 32,
}));
