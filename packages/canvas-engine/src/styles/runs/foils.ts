import { mapped, type ToneMap } from '../mapped.ts';
import type { PixelBuffer } from '../pixels.ts';

type Run = (picture: PixelBuffer) => void;

const inTones =
  (look: ToneMap): Run =>
  (picture) =>
    mapped(picture, look);

const foil = (seed: number, ...colours: string[]): Run =>
  inTones({ colours, sheen: 0.35, sparkle: 0.0012, seed });

export const luxury = inTones({
  colours: ['#000000', '#120c05', '#5c4318', '#b8902f', '#e9cd7a', '#fff5d6'],
  contrast: true,
  vignette: 0.45,
});
export const goldFoil = foil(31, '#3b2a0c', '#7a5a17', '#c9a23f', '#f5e6a8', '#fff8dc');
export const orangeFoil = foil(32, '#3d1a05', '#8a3f0c', '#e07a1f', '#ffc27a', '#fff0dc');
export const pinkFoil = foil(33, '#3d0f22', '#8c2e5a', '#e07aa8', '#ffd0e4', '#fff3f8');
export const silverFoil = foil(34, '#1f2226', '#5d636b', '#a9b0b8', '#e6eaee', '#ffffff');
export const greenFoil = foil(35, '#0c2a17', '#1f6b3a', '#4fb876', '#bff0cf', '#f0fff5');
