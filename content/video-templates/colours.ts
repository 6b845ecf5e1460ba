import { mix, rgb } from '@vantelle/design-format/video/index';

/** What words need to be read on a colour. */
export const READABLE = 3;
/** From here on no word flickers on its colour. */
export const PLAIN = 4.5;

const linear = (value: number): number =>
  value <= 10 ? value / 255 / 12.92 : ((value / 255 + 0.055) / 1.055) ** 2.4;

function lightOf(colour: string): number {
  const [red, green, blue] = rgb(colour, '#000000');
  return 0.2126 * linear(red) + 0.7152 * linear(green) + 0.0722 * linear(blue);
}

/** How many times lighter one colour is than the other: 1 to 21. */
export function contrast(one: string, other: string): number {
  const [dark, light] = [lightOf(one), lightOf(other)].toSorted((a, b) => a - b);
  return (light! + 0.05) / (dark! + 0.05);
}

/** The first colour that can be read on all of these; the last when none can. */
export const readableOn = (grounds: readonly string[], ...inks: string[]): string =>
  inks.find((ink) => grounds.every((ground) => contrast(ink, ground) >= READABLE)) ?? inks.at(-1)!;

/** The colour at a share of the way from one to another. */
export const between = (from: string, to: string, share: number): string =>
  `#${mix(rgb(from, '#000000'), rgb(to, '#000000'), share)
    .map((channel) => channel.toString(16).padStart(2, '0'))
    .join('')}`;

/** How far a colour is from grey: 0 to 1. */
export function strengthOf(colour: string): number {
  const channels = rgb(colour, '#000000');
  return (Math.max(...channels) - Math.min(...channels)) / 255;
}
