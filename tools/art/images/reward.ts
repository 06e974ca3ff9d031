import { canvas, type Picture } from '../picture';
import { ROUND_PIPS, SUITS } from '../suits';
import { around, circle, line, path, place, round } from '../svg';

const [GOLD, LIGHT, DEEP, RED, NIGHT] = ['#F2B83B', '#FFF4D6', '#C77F1A', '#D2263C', '#1D4263'];
const HEART = ROUND_PIPS[3];

/** A seal with rays, as the background for a prize. */
function seal(): string {
  const ray = path('M0 0L-9-74H9Z', '#FBD984');
  const scallop = around(20, circle(0, -68, 11, DEEP));
  return canvas(
    158,
    158,
    place(
      scallop +
        circle(0, 0, 70, DEEP) +
        circle(0, 0, 67, GOLD) +
        `<clipPath id="seal"><circle r="60"/></clipPath><g clip-path="url(#seal)">${around(12, ray)}</g>` +
        circle(0, 0, 60, 'none', `stroke="${LIGHT}" stroke-width="2.5"`),
      79,
      79,
    ),
  );
}

/** A shiny heart, the sign for energy. */
function heart(x: number, y: number, size: number): string {
  return place(
    line(HEART, LIGHT, 9) +
      path(HEART, RED) +
      path(
        'M23-47C35-47 47-37 47-20C47 8 10 28 0 50C22 20 40 4 36-18C34-32 26-40 14-44C17-46 20-47 23-47Z',
        '#A3142B',
      ) +
      line('M-34-18C-35-28-30-35-21-36', '#FFC9C4', 6),
    x,
    y,
    size,
  );
}

function prize(content: string): string {
  return canvas(158, 90, content);
}

const endless = line(
  'M0 0C8-11 14-15 21-15A15 15 0 0 1 21 15C14 15 8 11 0 0C-8-11-14-15-21-15A15 15 0 0 0-21 15C-14 15-8 11 0 0Z',
  LIGHT,
  8,
);

/** The wheel of fortune. Each of the three prizes has a third of it, and the first one is at the top. */
function wheel(): string {
  const [radius, rim] = [155, 14];
  const edge = (degrees: number) =>
    `${round(Math.sin((degrees * Math.PI) / 180) * radius)} ${round(-Math.cos((degrees * Math.PI) / 180) * radius)}`;
  const fields = ['#2C6E9B', '#1E8A7A', '#7A4A9E'].map((color, index) =>
    path(`M0 0L${edge(index * 120 - 60)}A${radius} ${radius} 0 0 1 ${edge(index * 120 + 60)}Z`, color),
  );
  const rays = around(
    3,
    path(`M0 0L${edge(-30)}A${radius} ${radius} 0 0 1 ${edge(30)}Z`, '#FFFFFF', 'opacity="0.08"'),
  );
  const seams = around(3, place(line(`M0 0V${3 - radius}`, GOLD, 4), 0, 0, 1, 60));
  const lamps = around(24, circle(0, -(radius - rim / 2), 3.4, LIGHT));
  const hub =
    circle(0, 0, 34, GOLD) +
    circle(0, 0, 29, LIGHT) +
    SUITS.map(
      (suit, index) =>
        `<g transform="rotate(${index * 90})">${place(path(ROUND_PIPS[suit], suit < 2 ? NIGHT : RED), 0, -15, 0.17)}</g>`,
    ).join('');
  return canvas(
    310,
    310,
    place(
      fields.join('') +
        rays +
        seams +
        circle(0, 0, radius - rim / 2, 'none', `stroke="${DEEP}" stroke-width="${rim}"`) +
        circle(0, 0, radius - rim, 'none', `stroke="${GOLD}" stroke-width="2"`) +
        lamps +
        hub,
      155,
      155,
    ),
  );
}

/** A small wheel, for the button that leads to it. */
function icon(): string {
  const slice = (degrees: number, color: string) =>
    `<g transform="rotate(${degrees})">${path('M0 0L-11.48-27.72A30 30 0 0 1 11.48-27.72Z', color)}</g>`;
  const colors = ['#D2263C', '#FFF4D6', '#2C6E9B', '#FFF4D6', '#1E8A7A', '#FFF4D6', '#7A4A9E', '#FFF4D6'];
  return canvas(
    72,
    72,
    place(
      circle(0, 0, 36, DEEP) +
        circle(0, 0, 33, GOLD) +
        colors.map((color, index) => slice(index * 45, color)).join('') +
        circle(0, 0, 9, GOLD) +
        circle(0, 0, 5, LIGHT),
      36,
      36,
    ),
  );
}

export const pictures: readonly Picture[] = [
  { key: 'reward_back', svg: seal(), width: 474, colors: 32 },
  { key: 'reward_energy_0', svg: prize(heart(79, 46, 0.74)), width: 474, colors: 48 },
  { key: 'reward_energy_1', svg: prize(heart(100, 40, 0.6) + heart(60, 51, 0.7)), width: 474, colors: 48 },
  {
    key: 'reward_energy_2',
    svg: prize(heart(79, 45, 0.8) + place(endless, 79, 41, 0.67)),
    width: 474,
    colors: 48,
  },
  { key: 'reward_wheel', svg: wheel(), width: 930, colors: 48 },
  { key: 'reward_wheel_icon', svg: icon(), width: 192, colors: 32 },
];
