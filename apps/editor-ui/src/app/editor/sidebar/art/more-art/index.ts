import type { ArtEntry, ArtGroup } from '../entries.ts';

const group = (id: string, name: string, tags: string, art: readonly ArtEntry[]): ArtGroup => ({
  id,
  name,
  tags,
  art,
});

/** What everyday designs are about, and quiet shapes to put behind words. */
export const MORE_ART: readonly ArtGroup[] = [
  group('food-drink', 'Food and drinks', 'food drink menu fruit sweet cafe restaurant', []),
  group('party', 'Party and celebration', 'party celebration birthday balloon cake gift', []),
  group('baby-kids', 'Baby and kids', 'baby kids children shower toy nursery newborn', []),
  group('weather', 'Weather', 'weather sun rain cloud snow storm', []),
  group('travel', 'Travel', 'travel holiday trip vacation adventure', []),
  group('bauhaus', 'Bauhaus geometry', 'bauhaus geometric modern mid century shapes', []),
  group('organic-shapes', 'Organic shapes', 'organic boho neutral blob arch shapes', []),
  group('wreaths', 'Wreaths and laurels', 'wreath laurel frame circle leaves wedding award', []),
  group('dividers', 'Modern dividers', 'divider separator line border', []),
];
