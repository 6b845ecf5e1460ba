import { a } from '../entries.ts';
import { around, circ, p, r1, rng, sp, star, times, turn } from '../drawing-kit/index.ts';
import { C, INK } from '../palette.ts';

/** Four points with hollow sides. */
const glint = (x: number, y: number, reach: number, waist = 0.1): string => {
  const w = reach * waist;
  const at = (dx: number, dy: number): string => `${r1(x + dx)} ${r1(y + dy)}`;
  return `M${at(0, -reach)} Q${at(w, -w)} ${at(reach, 0)} Q${at(w, w)} ${at(0, reach)} Q${at(-w, w)} ${at(-reach, 0)} Q${at(-w, -w)} ${at(0, -reach)} Z`;
};

const random = rng(19);

export const SPARKLE = [
  a('sk-glint', 'Glint', 'sparkle glint star shine', p(glint(50, 50, 46), C.yellow)),
  a('sk-cluster', 'Sparkles', 'sparkles cluster magic clean', [
    p(glint(40, 56, 36), C.gold) + p(glint(78, 26, 19), C.yellow) + p(glint(80, 78, 13), C.orange),
  ]),
  a('sk-lines', 'Twinkle lines', 'sparkle lines burst minimal', [
    ...times(8, (i) => sp(i % 2 ? 'M50 32 V20' : 'M50 30 V5', INK, 3, turn(45 * i))),
  ]),
  a('sk-outline', 'Outlined sparkles', 'sparkle outline line minimal', [
    p(
      `${glint(42, 56, 36, 0.14)} ${glint(80, 24, 17, 0.14)}`,
      'none',
      `stroke="${INK}" stroke-width="3" stroke-linejoin="round"`,
    ),
  ]),
  a('sk-atomic', 'Atomic star', 'starburst mid century atomic retro', [
    p(star(4, 50, 50, 30, 6), C.deep, turn(45)) + p(star(4, 50, 50, 47, 7), C.teal),
    ...around(8, 50, 50, () => 40, -Math.PI / 2 + Math.PI / 8).map(([x, y]) => p(circ(x, y, 2.4), C.gold)),
  ]),
  a('sk-shooting', 'Shooting star', 'shooting star comet wish', [
    sp('M8 92 L54 46 M8 66 L42 40 M34 92 L60 58', C.lilac, 4.4),
    p(glint(68, 32, 29, 0.16), C.yellow),
  ]),
  a('sk-glitter', 'Glitter', 'glitter dust gold party', [
    ...times(90, () => {
      const angle = random() * 2 * Math.PI;
      const far = 44 * Math.sqrt(random());
      const x = 50 + far * Math.cos(angle);
      const y = 50 + far * Math.sin(angle);
      const size = 1 + 3.4 * random() ** 2;
      const fill = [C.gold, C.yellow, C.warm, '#c98f22'][Math.floor(random() * 4)]!;
      return size > 2.6 ? p(glint(x, y, 1.7 * size), fill) : p(circ(x, y, size * 0.7), fill);
    }),
  ]),
  a('sk-ring', 'Ring of sparkles', 'sparkle ring circle frame magic', [
    p(
      around(12, 50, 50, () => 38)
        .map(([x, y], i) => glint(x, y, i % 3 ? 5.4 : 10))
        .join(''),
      C.purple,
    ),
  ]),
];
