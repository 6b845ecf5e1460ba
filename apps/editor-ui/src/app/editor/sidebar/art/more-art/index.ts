import type { ArtEntry, ArtGroup } from '../entries.ts';
import { BAUHAUS } from './bauhaus.ts';
import { DIVIDERS } from './dividers.ts';
import { FOOD } from './food.ts';
import { KIDS } from './kids.ts';
import { ORGANIC } from './organic.ts';
import { PARTY } from './party.ts';
import { TRAVEL } from './travel.ts';
import { WEATHER } from './weather.ts';
import { WREATHS } from './wreaths.ts';

const group = (id: string, name: string, tags: string, art: readonly ArtEntry[]): ArtGroup => ({
  id,
  name,
  tags,
  art,
});

/** What everyday designs are about, and quiet shapes to put behind words. */
export const MORE_ART: readonly ArtGroup[] = [
  group('food-drink', 'Food and drinks', 'food drink menu fruit sweet cafe restaurant', FOOD),
  group('party', 'Party and celebration', 'party celebration birthday balloon cake gift', PARTY),
  group('baby-kids', 'Baby and kids', 'baby kids children shower toy nursery newborn', KIDS),
  group('weather', 'Weather', 'weather sun rain cloud snow storm', WEATHER),
  group('travel', 'Travel', 'travel holiday trip vacation adventure', TRAVEL),
  group('bauhaus', 'Bauhaus geometry', 'bauhaus geometric modern mid century shapes', BAUHAUS),
  group('organic-shapes', 'Organic shapes', 'organic boho neutral blob arch shapes', ORGANIC),
  group('wreaths', 'Wreaths and laurels', 'wreath laurel frame circle leaves wedding award', WREATHS),
  group('dividers', 'Modern dividers', 'divider separator line border', DIVIDERS),
];
