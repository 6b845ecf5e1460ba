import type { CollageBackground, TextureName } from '@vantelle/design-format/collage/index';
import type { Context2D } from '../video/host.ts';

type Texture = Extract<CollageBackground, { kind: 'texture' }>;

const DARK = 'rgba(0, 0, 0, 0.07)';
const LIGHT = 'rgba(255, 255, 255, 0.1)';

/** An area to cover with marks; lengths are for a short side of 1080 and grow by `unit`. */
interface Sheet {
  w: number;
  h: number;
  unit: number;
  ink?: string;
  /** The next number from 0 to 1: the same ones for each texture, so that it looks the same in every size. */
  random(): number;
}

type DrawMarks = (g: Context2D, sheet: Sheet) => void;

/** Numbers from 0 to 1, the same for the same seed. */
function seeded(seed: number): () => number {
  let state = seed >>> 0 || 1;
  return () => {
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0;
    return state / 2 ** 32;
  };
}

/** Threads `gap` apart, and streaks of light across them. */
const woven =
  (gap: number, thread: number): DrawMarks =>
  (g, { w, h, unit, ink, random }) => {
    g.beginPath();
    for (let x = 0; x < w; x += gap * unit) g.rect(x - (thread * unit) / 2, 0, thread * unit, h);
    for (let y = 0; y < h; y += gap * unit) g.rect(0, y - (thread * unit) / 2, w, thread * unit);
    g.fillStyle = ink ?? 'rgba(0, 0, 0, 0.05)';
    g.fill();
    g.fillStyle = 'rgba(255, 255, 255, 0.05)';
    for (let streak = 0; streak < 900; streak++) {
      const x = random() * w;
      const y = random() * h;
      g.fillRect(x, y, (2 + 18 * random()) * unit, 1.2 * unit);
    }
  };

/** Specks from `least` to `most` in size; fibres lie among those of brown paper. */
const specked =
  (count: number, least: number, more: number, hasFibres = false): DrawMarks =>
  (g, { w, h, unit, ink = DARK, random }) => {
    for (let speck = 0; speck < count; speck++) {
      g.fillStyle = random() > 0.5 ? ink : LIGHT;
      const size = (least + more * random()) * unit;
      const isFibre = hasFibres && random() > 0.7;
      const x = random() * w;
      const y = random() * h;
      g.beginPath();
      if (isFibre) g.rect(x, y, 6 * size, 0.6 * size);
      else g.arc(x, y, size, 0, 2 * Math.PI);
      g.fill();
    }
  };

/** A soft spot from one colour to nothing. */
function spot(
  g: Context2D,
  [x, y]: [number, number],
  radius: number,
  core: number,
  [from, to]: [string, string],
): void {
  const gradient = g.createRadialGradient(x, y, core * radius, x, y, radius);
  gradient.addColorStop(0, from);
  gradient.addColorStop(1, to);
  g.fillStyle = gradient;
  g.fillRect(x - radius, y - radius, 2 * radius, 2 * radius);
}

const concrete: DrawMarks = (g, { w, h, unit, ink = DARK, random }) => {
  for (let blotch = 0; blotch < 260; blotch++) {
    const radius = (30 + 160 * random()) * unit;
    const at: [number, number] = [random() * w, random() * h];
    const colour = random() > 0.5 ? 'rgba(0, 0, 0, 0.05)' : 'rgba(255, 255, 255, 0.06)';
    spot(g, at, radius, 0, [colour, 'rgba(0, 0, 0, 0)']);
  }
  g.fillStyle = ink;
  for (let grain = 0; grain < 2500; grain++) g.fillRect(random() * w, random() * h, 1.4 * unit, 1.4 * unit);
};

const TINTS = ['255, 140, 170, 0.16', '120, 180, 255, 0.15', '255, 210, 120, 0.16', '150, 220, 180, 0.15'];

const watercolor: DrawMarks = (g, { w, h, unit, random }) => {
  for (let bloom = 0; bloom < 40; bloom++) {
    const radius = (120 + 320 * random()) * unit;
    const tint = `rgba(${TINTS[bloom % TINTS.length]})`;
    spot(g, [random() * w, random() * h], radius, 0.2, [tint, 'rgba(255, 255, 255, 0)']);
  }
};

const MARKS: Readonly<Record<TextureName, DrawMarks>> = {
  linen: woven(5, 1.2),
  canvas: woven(7, 2),
  paper: specked(2200, 0.8, 2),
  grain: specked(5000, 0.8, 2),
  kraft: specked(4200, 0.8, 2, true),
  cork: specked(4200, 1.5, 4),
  concrete,
  watercolor,
};

/** Covers an area with a texture, the same in every size. One that isn't known is its plain colour. */
export function drawTexture(g: Context2D, { texture, color, ink }: Texture, w: number, h: number): void {
  g.fillStyle = color;
  g.fillRect(0, 0, w, h);
  const random = seeded(texture.length * 7919 + 17);
  if (Object.hasOwn(MARKS, texture)) MARKS[texture](g, { w, h, unit: Math.min(w, h) / 1080, ink, random });
}
