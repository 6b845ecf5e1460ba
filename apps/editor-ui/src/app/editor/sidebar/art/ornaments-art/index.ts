import type { ArtEntry, ArtGroup } from '../entries.ts';
import { CALLIGRAPHIC } from './calligraphic.ts';
import { CORNERS } from './corners.ts';
import { LIGHT_BULB } from './light-bulb.ts';
import { ORNATE_LINES } from './ornate-lines.ts';
import { PATTERN_CLASSIC } from './pattern-classic.ts';
import { SIGIL } from './sigils.ts';
import { SPORT_EL } from './sport-elements.ts';
import { TRIBALS } from './tribals.ts';
import { Y2K } from './y2k.ts';

const group = (id: string, name: string, tags: string, art: readonly ArtEntry[]): ArtGroup => ({
  id,
  name,
  tags,
  art,
});

/** What frames, divides and crowns a text. */
export const ORNAMENTS_ART: readonly ArtGroup[] = [
  group('corners', 'Corners', 'corner ornament frame', CORNERS),
  group('ornate-lines', 'Ornate lines', 'divider ornate line border', ORNATE_LINES),
  group('calligraphic', 'Calligraphic', 'calligraphy flourish swash', CALLIGRAPHIC),
  group('pattern-classic', 'Pattern classic', 'classic damask motif ornament', PATTERN_CLASSIC),
  group('light-bulb', 'Light bulb', 'light bulb marquee lights', LIGHT_BULB),
  group('sport-elements', 'Sport elements', 'sport varsity team laurel', SPORT_EL),
  group('y2k', 'Y2K', 'y2k 2000s chrome star', Y2K),
  group('simple-sigilism', 'Simple sigilism', 'sigilism sigil tattoo line', SIGIL),
  group('tribals', 'Tribals', 'tribal tattoo', TRIBALS),
];
