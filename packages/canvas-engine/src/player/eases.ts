/** How far a movement has come, from 0 to 1, after a share of its time. It may lead past its end on the way. */
export type Ease = (time: number) => number;

const power =
  (exponent: number): Ease =>
  (time) =>
    time ** exponent;

const sine: Ease = (time) => 1 - Math.cos((time * Math.PI) / 2);

const back =
  (overshoot: number): Ease =>
  (time) =>
    time * time * ((overshoot + 1) * time - overshoot);

/** A ball that comes to rest: four arcs, each lower than the one before. Written as the way out, read backwards. */
function bounce(time: number): number {
  const out = 1 - time;
  const arcs = [
    [1 / 2.75, 0, 0],
    [2 / 2.75, 1.5 / 2.75, 0.75],
    [2.5 / 2.75, 2.25 / 2.75, 0.9375],
    [Infinity, 2.625 / 2.75, 0.984375],
  ] as const;
  const [, middle, floor] = arcs.find(([end]) => out < end)!;
  return 1 - (7.5625 * (out - middle) ** 2 + floor);
}

const elastic =
  (strength: number, period: number): Ease =>
  (time) => {
    if (time === 0 || time === 1) return time;
    const amplitude = Math.max(1, strength);
    const shift = (period / (2 * Math.PI)) * Math.asin(1 / amplitude);
    const out = 1 - time;
    return -amplitude * 2 ** (-10 * out) * Math.sin(((out - shift) * 2 * Math.PI) / period);
  };

/** Quick at both ends, and slow at an even speed for the middle part of the time. */
const slow =
  (middle: number, strength: number): Ease =>
  (time) => {
    const edge = (1 - Math.min(0.99, middle)) / 2;
    const first = (at: number): number =>
      (at + (0.5 - at) * strength) * (at < edge ? 1 - (1 - at / edge) ** 4 : 1);
    return time <= 0.5 ? first(time) : 1 - first(1 - time);
  };

const steps =
  (count: number): Ease =>
  (time) =>
    Math.floor(time * count + 1e-9) / count;

/** Eases that speed up, by name, with the parameters that a name without any stands for. */
const SPEEDING: Readonly<Record<string, (...given: number[]) => Ease>> = {
  power1: () => power(2),
  power2: () => power(3),
  power3: () => power(4),
  power4: () => power(5),
  sine: () => sine,
  bounce: () => bounce,
  back: (overshoot = 9) => back(overshoot),
  elastic: (strength = 1, period = 0.3) => elastic(strength, period),
};

/** Eases that have no direction. */
const EVEN: Readonly<Record<string, (...given: number[]) => Ease>> = {
  none: () => (time) => time,
  steps: (count = 3) => steps(Math.max(1, Math.round(count))),
  slow: (middle = 0.5, strength = 0.7) => slow(middle, strength),
};

const DIRECTIONS: Readonly<Record<string, (ease: Ease) => Ease>> = {
  in: (ease) => ease,
  out: (ease) => (time) => 1 - ease(1 - time),
  inOut: (ease) => (time) => (time < 0.5 ? ease(2 * time) / 2 : 1 - ease(2 - 2 * time) / 2),
};

const NAME = /^(\w+)(?:\.(\w+))?(?:\(([^)]*)\))?/;

function readEase(name: string): Ease {
  const [, family = '', direction = 'out', list] = NAME.exec(name) ?? [];
  const given = (list?.split(',') ?? []).map(Number).filter(Number.isFinite);
  if (Object.hasOwn(EVEN, family)) return EVEN[family]!(...given);
  if (!Object.hasOwn(SPEEDING, family)) return DIRECTIONS.out!(power(2));
  const turn = Object.hasOwn(DIRECTIONS, direction) ? DIRECTIONS[direction]! : DIRECTIONS.out!;
  return turn(SPEEDING[family]!(...given));
}

const read = new Map<string, Ease>();

/** The curve of a stored name such as "power1.out" or "back.in(4)"; one that nobody knows slows down gently. */
export function easeOf(name: string): Ease {
  const ease = read.get(name) ?? readEase(name);
  read.set(name, ease);
  return ease;
}
