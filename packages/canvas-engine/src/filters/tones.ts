import { mapEach } from '@vantelle/design-format';

/** A colour matrix: what red, green, blue and alpha each get of the four, and a share of full intensity on top. */
export type ColourMatrix = readonly number[];

type Rgb = readonly [red: number, green: number, blue: number];

/** How a photo's colours change, as people speak of it. */
export interface Tone {
  /** 0 is grey, 1 as it was. */
  saturation?: number;
  /** How far light and dark stand apart; 1 as it was. */
  contrast?: number;
  /** How much of each colour comes through. */
  light?: Rgb;
  /** What each colour gets in the shadows. */
  shadows?: Rgb;
}

/** How light each colour counts. */
const WEIGHTS: Rgb = [0.299, 0.587, 0.114];

const rounded = (value: number): number => Math.round(value * 10_000) / 10_000;

const matrixOf = (row: (channel: number) => readonly [...Rgb, offset: number]): ColourMatrix => [
  ...[0, 1, 2].flatMap((channel) => {
    const [red, green, blue, offset] = row(channel).map(rounded);
    return [red!, green!, blue!, 0, offset!];
  }),
  ...[0, 0, 0, 1, 0],
];

export const toned = ({
  saturation = 1,
  contrast = 1,
  light = [1, 1, 1],
  shadows = [0, 0, 0],
}: Tone): ColourMatrix =>
  matrixOf((channel) => {
    const share = light[channel]! * contrast * (1 - shadows[channel]!);
    const mixed = mapEach(
      WEIGHTS,
      (weight, from) => weight * (1 - saturation) + (from === channel ? saturation : 0),
    );
    const middle = (0.5 - 0.5 * contrast) * light[channel]! * (1 - shadows[channel]!);
    const [red, green, blue] = mapEach(mixed, (part) => part * share);
    return [red, green, blue, middle + shadows[channel]!];
  });

const channelsOf = (colour: string): Rgb =>
  mapEach([1, 3, 5], (at) => parseInt(colour.slice(at, at + 2), 16) / 255);

/** Light and dark stand further apart in two colours, or a photo would look flat. */
const DUOTONE_CONTRAST = 1.4;

/** Paints a photo with two colours: one for what is dark, one for what is light. */
export function duotone(dark: string, light: string): ColourMatrix {
  const from = channelsOf(dark);
  const to = channelsOf(light);
  return matrixOf((channel) => {
    const span = (to[channel]! - from[channel]!) * DUOTONE_CONTRAST;
    const [red, green, blue] = mapEach(WEIGHTS, (weight) => weight * span);
    return [red, green, blue, (from[channel]! + to[channel]! - span) / 2];
  });
}
