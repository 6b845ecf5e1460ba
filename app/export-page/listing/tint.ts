import { surface, type Picture } from './brush.ts';

/** Colours that go with a design, whatever it looks like: quiet grounds, and words that are read on them. */
export interface Tint {
  ground: string;
  /** A ground's darker end. */
  shade: string;
  ink: string;
  soft: string;
  accent: string;
  /** Paper that lies beside the design, such as an envelope. */
  paper: string;
}

const SAMPLE = 32;

/** The bytes of a small copy. */
function pixelsOf(picture: Picture): Uint8ClampedArray {
  const brush = surface(SAMPLE);
  brush.drawImage(picture, 0, 0, SAMPLE, SAMPLE);
  return brush.getImageData(0, 0, SAMPLE, SAMPLE).data;
}

/** The hue that a design has most of, in degrees, and how colourful it is, from 0 to 1. */
function hueOf(picture: Picture): { hue: number; strength: number } {
  const data = pixelsOf(picture);
  let [across, up] = [0, 0];
  for (let at = 0; at < data.length; at += 4) {
    const red = data[at]! / 255;
    const green = data[at + 1]! / 255;
    const blue = data[at + 2]! / 255;
    // The two axes on which colours lie opposite each other: red and green, yellow and blue.
    across += red - (green + blue) / 2;
    up += (Math.sqrt(3) / 2) * (green - blue);
  }
  const strength = Math.hypot(across, up) / (data.length / 4);
  return { hue: (Math.atan2(up, across) * 180) / Math.PI, strength: Math.min(1, strength * 8) };
}

const WARM = 45;

export function tintOf(picture: Picture): Tint {
  const { hue, strength } = hueOf(picture);
  // The hues of screens and those of the eye begin at different places.
  const shown = strength < 0.06 ? WARM + 30 : hue + 28;
  const colour = (light: number, chroma: number): string =>
    `oklch(${light} ${(chroma * (0.4 + 0.6 * strength)).toFixed(4)} ${shown.toFixed(1)})`;
  return {
    ground: colour(0.945, 0.024),
    shade: colour(0.88, 0.036),
    ink: colour(0.27, 0.05),
    soft: colour(0.42, 0.05),
    accent: colour(0.47, 0.11),
    paper: colour(0.8, 0.06),
  };
}

/** How much of a drawing stands out from a dark or a light ground, from 0 to 1. */
export function seenOn(cutout: Picture, ground: 'dark' | 'light'): number {
  const data = pixelsOf(cutout);
  let [drawn, seen] = [0, 0];
  for (let at = 0; at < data.length; at += 4) {
    const solid = data[at + 3]!;
    const light = (0.3 * data[at]! + 0.59 * data[at + 1]! + 0.11 * data[at + 2]!) / 255;
    drawn += solid;
    if (ground === 'dark' ? light > 0.4 : light < 0.7) seen += solid;
  }
  return drawn && seen / drawn;
}
