import { blend, hex } from '../../../../controls/colour/colour.ts';
import { clamp, roundTo } from '../../../../controls/words-and-numbers/rounding.ts';
import type { ElementShadow, Stroke } from '../paint/effects-model.ts';
import { EFFECT_PRESETS, type EffectId, type EffectPreset } from './text-looks.table.ts';

/** What a ready-made look puts onto letters. */
export interface LookParts {
  strokes: Stroke[];
  shadows: ElementShadow[];
  glow: { color: string; size: number } | null;
  /** The letters' new fill; null leaves them theirs. */
  fill: string | null;
}

/** The text that a look is made for. */
export interface LookFor {
  fontSize: number;
  /** 0 to 100; the middle is the usual strength. */
  amount: number;
  /** The letters' colour. */
  base: string;
  ink: string;
}

interface Maker extends LookFor {
  strength: number;
  /** A length in page pixels, given in parts of the font size. */
  length(em: number): number;
}

const SEE_THROUGH = 'rgba(0,0,0,0)';

/** From 0 for black to 1 for white, as bright as people see it. */
function lightness(colour: string): number {
  const digits = (hex(colour) ?? '#000000').slice(1);
  const [red, green, blue] = [0, 2, 4].map((at) => parseInt(digits.slice(at, at + 2), 16) / 255);
  return 0.299 * red! + 0.587 * green! + 0.114 * blue!;
}

const isLight = (colour: string): boolean => lightness(colour) > 0.6;
const isDark = (colour: string): boolean => lightness(colour) < 0.35;

const stroke = (color: string, width: number): Stroke => ({ color, width, opacity: 1, enabled: true });

const shadow = (x: number, y: number, blur: number, color: string, opacity = 1): ElementShadow => ({
  color,
  x: roundTo(x, 1),
  y: roundTo(y, 1),
  blur: roundTo(blur, 1),
  opacity,
  enabled: true,
});

const steps = (count: number): number[] => Array.from({ length: count }, (_, index) => index + 1);

const RECIPES: Readonly<Record<EffectId, (text: Maker) => Partial<LookParts>>> = {
  none: () => ({}),
  shadow: ({ length, ink }) => ({ shadows: [shadow(length(0.05), length(0.05), length(0.1), ink, 0.55)] }),
  lift: ({ length }) => ({ shadows: [shadow(0, length(0.08), length(0.35), '#000000', 0.35)] }),
  hollow: ({ length, base }) => ({ strokes: [stroke(base, length(0.035))], fill: SEE_THROUGH }),
  splice: ({ length, base, ink }) => ({
    strokes: [stroke(base, length(0.03))],
    shadows: [shadow(length(0.06), length(0.06), 0, ink)],
    fill: isLight(base) ? '#222222' : '#ffffff',
  }),
  outline: ({ length, ink }) => ({ strokes: [stroke(ink, length(0.06))] }),
  echo: ({ length, base }) => ({
    shadows: [0.5, 0.3, 0.15].map((opacity, index) => {
      const offset = (index + 1) * length(0.05);
      return shadow(offset, offset, 0, base, opacity);
    }),
  }),
  glitch: ({ length }) => ({
    shadows: [shadow(-length(0.035), 0, 0, '#00e5ff'), shadow(length(0.035), 0, 0, '#ff2bd6')],
  }),
  neon: ({ length, ink }) => ({
    glow: { color: ink, size: length(0.3) },
    fill: blend(ink, '#ffffff', 0.7),
  }),
  glow: ({ length, ink }) => ({ glow: { color: ink, size: length(0.25) } }),
  'three-d': ({ fontSize, strength, ink }) => {
    const offset = Math.max(0.5, fontSize * 0.012);
    return {
      shadows: steps(clamp(Math.round(6 * strength), 3, 12)).map((step) =>
        shadow(step * offset, step * offset, 0, ink),
      ),
    };
  },
  retro: ({ length, ink }) => ({ shadows: [shadow(length(0.05), length(0.05), 0, ink)] }),
};

export const isEffect = (id: string): id is EffectId => Object.hasOwn(RECIPES, id);

/** A look's own colour on letters of this colour; null for one that takes the letters'. */
export function presetInk(id: string, base: string): string | null {
  const preset: EffectPreset | undefined = EFFECT_PRESETS.find((one) => one.id === id);
  if (!preset?.colour) return null;
  if (id === 'outline') return isLight(base) ? '#111111' : '#ffffff';
  if (id === 'neon') return isDark(base) ? '#ff2bd6' : base;
  if (id === 'three-d') return isDark(base) ? '#8c8c8c' : blend(base, '#000000', 0.45);
  return preset.colour;
}

export function lookParts(id: EffectId, text: LookFor): LookParts {
  const strength = 0.25 + (clamp(text.amount, 0, 100) / 100) * 1.5;
  const length = (em: number): number => Math.max(1, roundTo(text.fontSize * em * strength, 1));
  return { strokes: [], shadows: [], glow: null, fill: null, ...RECIPES[id]({ ...text, strength, length }) };
}
