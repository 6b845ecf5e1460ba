import type { ArtEntry, ArtGroup } from '../entries.ts';
import { CROSS } from './cross.ts';
import { DIAMOND } from './diamond.ts';
import { FASHION } from './fashion.ts';
import { FLAT_FLOWERS } from './flat-flowers.ts';
import { FLOWER_POWER } from './flower-power.ts';
import { OCEAN } from './ocean.ts';
import { SKULL } from './skull.ts';
import { SPORT } from './sport.ts';
import { SUN } from './sun.ts';

const group = (id: string, name: string, tags: string, art: readonly ArtEntry[]): ArtGroup => ({
  id,
  name,
  tags,
  art,
});

/** Flat, bright drawings of things that cards are about. */
export const ILLUSTRATIVE_ART: readonly ArtGroup[] = [
  group('ocean-beach', 'Ocean, beach & retro sun', 'ocean beach summer retro sun sea tropical', OCEAN),
  group(
    'fashion-beauty',
    'Fashion, beauty & lifestyle',
    'fashion beauty lifestyle makeup cosmetics style shopping',
    FASHION,
  ),
  group('flat-flowers', 'Colourful flat flowers', 'flower floral flat colourful', FLAT_FLOWERS),
  group('sun', 'Sun', 'sun sunny summer', SUN),
  group('flower-power', 'Flower power', 'flower power retro 70s groovy hippie', FLOWER_POWER),
  group('sport', 'Sport', 'sport ball game team', SPORT),
  group('diamond', 'Diamond', 'diamond gem jewel', DIAMOND),
  group('skull', 'Skull', 'skull bones halloween', SKULL),
  group('cross', 'Cross', 'cross faith christian', CROSS),
];
