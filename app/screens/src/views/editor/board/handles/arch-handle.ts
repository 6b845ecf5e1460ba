import type { SceneObject } from '@vantelle/canvas-engine';
import { footRadius } from '@vantelle/canvas-engine/lib/warps';
import type { Curve } from '../../page/letters/typography.ts';
import type { FindHandles } from './handle.ts';
import { onText } from './on-text.ts';
import { Bending } from '../../page/texts/bending.ts';

/** The effects that set letters round a circle, and how much larger that is than their radius says. */
const CIRCLES: Readonly<Record<string, number>> = { curved: 1, arc: 2 };

/** Where a letter's base line lies in its box. */
const BASELINE = 0.778;

const STEPS = 400;
/** The least way of the handle from flat to the highest arch, in letters. */
const REACH = 0.45;

type CurvedText = SceneObject & {
  lineHeight: number;
  lines(): (readonly { width: number; height: number }[])[];
};

/** The circle round which a run of letters stands, the longest one of several lines. Their tops touch it, from inside or, hanging, from outside. */
class Arch {
  readonly #run: number;
  readonly #letter: number;
  readonly #times: number;
  /** How far below their tops the letters stand, where they are spaced there. */
  readonly #foot: number | null;
  /** The height of all lines together. */
  readonly #stack: number;

  constructor(text: CurvedText, { spacing, effect }: Curve) {
    const lines = text.lines();
    const runs = lines.map((line) => line.reduce((length, { width }) => length + width + spacing, -spacing));
    this.#run = Math.max(...runs);
    this.#letter = lines.flat()[0]?.height ?? 0;
    this.#times = CIRCLES[effect]!;
    this.#foot = text.qtvStyles?.curvedBaseline ? BASELINE * this.#letter : null;
    this.#stack = this.#letter * (1 + (lines.length - 1) * text.lineHeight);
  }

  /** Half the angle that the letters take. */
  #half(radius: number, hangs: boolean): number {
    const reach = radius * this.#times;
    const measured = this.#foot === null ? reach : footRadius(reach, this.#foot, hangs);
    return Math.min(Math.PI, this.#run / (2 * measured));
  }

  /** How far the middle letter stands from the middle of the text. */
  rise(radius: number, hangs: boolean): number {
    const feet = radius * this.#times - (hangs ? 0 : this.#letter);
    return (feet * (1 - Math.cos(this.#half(radius, hangs)))) / 2;
  }

  /** From the flattest arch to the tightest: one over its radius, and how far its middle letter stands off. */
  #arches(hangs: boolean, { min, max }: Curve): { bend: number; rise: number }[] {
    return Array.from({ length: STEPS + 1 }, (_, step) => {
      const bend = 1 / max + (1 / min - 1 / max) * (step / STEPS);
      return { bend, rise: this.rise(1 / bend, hangs) };
    });
  }

  /** How much further than the middle letter the handle goes: short words rise by a few pixels only. */
  reach(hangs: boolean, curve: Curve): number {
    const highest = Math.max(...this.#arches(hangs, curve).map(({ rise }) => rise));
    return Math.max(1, (REACH * this.#letter) / highest);
  }

  /** The flattest arch whose middle letter stands that far off; the highest one when none does. */
  radiusFor(rise: number, hangs: boolean, curve: Curve): number {
    const arches = this.#arches(hangs, curve);
    const highest = arches.reduce((one, other) => (other.rise > one.rise ? other : one));
    return Math.round(1 / (arches.find((one) => one.rise >= rise) ?? highest).bend);
  }

  /** How far below the middle letter the line under the words runs. */
  get under(): number {
    return this.#stack / 2;
  }

  /** The line under the words, which can be read while it shows. */
  line(radius: number, hangs: boolean): string {
    const side = hangs ? 1 : -1;
    const reach = Math.max(1, radius * this.#times + (hangs ? this.#stack : -this.#letter));
    // Under hanging words it lies further out than their letters, and is as long as they are.
    const half = Math.min(this.#half(radius, hangs), this.#run / (2 * reach), Math.PI - 0.01);
    const x = reach * Math.sin(half);
    const y = this.under + side * (this.rise(radius, hangs) - reach * (1 - Math.cos(half)));
    return `M${-x} ${y}A${reach} ${reach} 0 ${half > Math.PI / 2 ? 1 : 0} ${hangs ? 0 : 1} ${x} ${y}`;
  }
}

/** Bends an arch by the middle of the line under it: up, or down until the text hangs. */
export const archHandle: FindHandles = (page, element) => {
  const curve = page.selection()?.textStyle?.curved;
  if (element.type !== 'curvedText' || !curve || !CIRCLES[curve.effect]) return null;
  const arch = new Arch(element as CurvedText, curve);
  const { radius, reverse } = curve;
  const rise = arch.rise(radius, reverse) * arch.reach(reverse, curve) * (reverse ? 1 : -1);
  const handle = {
    id: 'curve',
    hint: 'Drag to curve',
    x: 0,
    y: arch.under + rise,
    drag: (to: { y: number }) => {
      const way = to.y - arch.under;
      const hangs = way > 0;
      return {
        reverse: hangs,
        radius: arch.radiusFor(Math.abs(way) / arch.reach(hangs, curve), hangs, curve),
      };
    },
  };
  return onText(element, [handle], { d: arch.line(radius, reverse) }, (patch, how) =>
    page.use(Bending).changeCurve(patch, how),
  );
};
