import type { ArtEntry, ArtGroup } from '../entries.ts';
import { SPLATTER_ART } from '../splatter-art/index.ts';
import { CHECKER } from './checker.ts';
import { DOODLE } from './doodle.ts';
import { FLASH } from './flash.ts';
import { SPRAY } from './graffiti.ts';
import { GRUNGE } from './grunge.ts';
import { HALFTONE } from './halftone.ts';
import { HOLOGRAPHIC } from './holographic.ts';
import { LOGOS } from './logos.ts';
import { PAINT } from './paint.ts';
import { PIXEL } from './pixel.ts';
import { THE_60S } from './sixties.ts';
import { SPARKLE } from './sparkle.ts';
import { STAINS } from './stains.ts';
import { WAVY } from './wavy.ts';

const group = (id: string, name: string, tags: string, art: readonly ArtEntry[]): ArtGroup => ({
  id,
  name,
  tags,
  art,
});

/** Marks, textures and rhythms that stand for nothing but themselves. */
export const ABSTRACT_ART: readonly ArtGroup[] = [
  group('sparkle', 'Sparkle', 'sparkle shine twinkle glitter', SPARKLE),
  group('wavy', 'Wavy', 'wavy wave squiggle lines', WAVY),
  group('checker', 'Checker', 'checker checkerboard squares', CHECKER),
  group('halftone', 'Halftone', 'halftone dots pop art', HALFTONE),
  group('splatter', 'Splatter', 'splatter splash paint ink', SPLATTER_ART),
  group('paint', 'Paint', 'paint drip palette', PAINT),
  group('stains-brushstrokes', 'Stains and brushstrokes', 'brush stroke stain ink', STAINS),
  group('doodle-lines', 'Doodle lines', 'doodle scribble hand drawn lines', DOODLE),
  group('flash-thunder', 'Flash, thunder', 'lightning bolt flash thunder', FLASH),
  group('y2k-pixel', 'Y2K pixel art', 'pixel 8 bit y2k retro', PIXEL),
  group('the-60s', 'The 60s', '60s groovy psychedelic mod retro', THE_60S),
  group('grunge', 'Grunge', 'grunge distressed rough texture', GRUNGE),
  group('graffiti-spray', 'Graffiti spray', 'graffiti spray paint street', SPRAY),
  group('holographic', 'Holographic', 'holographic iridescent pastel', HOLOGRAPHIC),
  group('minimal-logos', 'Minimal logos', 'logo mark minimal geometric', LOGOS),
];
