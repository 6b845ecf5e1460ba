import type { ArtEntry, ArtGroup } from '../entries.ts';
import { ANIMALS } from './animals.ts';
import { BADGES } from './badges.ts';
import { BANNERS } from './banners.ts';
import { BUBBLES } from './bubbles.ts';
import { CLOUDS } from './clouds.ts';
import { COMIC } from './comic.ts';
import { FLORAL } from './floral.ts';
import { FRAMES } from './frames.ts';
import { GRAINY } from './grainy.ts';
import { GRUNGY } from './grungy.ts';
import { HEARTS } from './hearts.ts';
import { LINE_FRAMES } from './line-frames.ts';
import { POLKA } from './polka-dots.ts';
import { RIPPED } from './ripped-paper.ts';
import { SOLIDS } from './solids.ts';
import { STATIONERY } from './stationery.ts';
import { TAPE } from './tape.ts';
import { TEXT_BOXES } from './text-boxes.ts';

const group = (id: string, name: string, tags: string, art: readonly ArtEntry[]): ArtGroup => ({
  id,
  name,
  tags,
  art,
});

/** Everyday elements of a design, most of which have a group of their own on the first tab. */
export const SHAPES_ART: readonly ArtGroup[] = [
  group('banners', 'Banners', 'banner ribbon flag', BANNERS),
  group('badges', 'Badges', 'badge seal award medal', BADGES),
  group('text-boxes', 'Text boxes', 'text box frame label', TEXT_BOXES),
  group('speech-bubbles', 'Speech bubbles', 'speech bubble chat talk', BUBBLES),
  group('frames', 'Frames', 'frame photo border', FRAMES),
  group('line-frames', 'Line frames', 'outline frame border line', LINE_FRAMES),
  group('hearts', 'Hearts', 'heart love valentine', HEARTS),
  group('clouds', 'Clouds', 'cloud sky weather', CLOUDS),
  group('stationery', 'Stationery elements', 'stationery office school paper', STATIONERY),
  group('tape', 'Tape', 'tape washi masking', TAPE),
  group('ripped-paper', 'Ripped paper', 'ripped torn paper', RIPPED),
  group('polka-dots', 'Polka dots', 'polka dots dotted', POLKA),
  group('comic', 'Comic', 'comic pop art manga', COMIC),
  group('grungy-shapes', 'Grungy shapes', 'grunge rough distressed', GRUNGY),
  group('grainy', 'Grainy shapes and lines', 'grain grainy noise riso', GRAINY),
  group('floral-textured', 'Floral textured', 'flower floral botanical', FLORAL),
  group('animals', 'Animals', 'animal pet cute', ANIMALS),
  group('solids', 'Objects and solids', 'object 3d solid cube sphere prism', SOLIDS),
];
