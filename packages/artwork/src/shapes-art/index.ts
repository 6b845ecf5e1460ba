import { collection, type ArtGroup } from '../entries.ts';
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

/** Everyday elements of a design, most of which have a group of their own on the first tab. */
export const SHAPES_ART: readonly ArtGroup[] = [
  collection('banners', 'Banners', 'banner ribbon flag', BANNERS),
  collection('badges', 'Badges', 'badge seal award medal', BADGES),
  collection('text-boxes', 'Text boxes', 'text box frame label', TEXT_BOXES),
  collection('speech-bubbles', 'Speech bubbles', 'speech bubble chat talk', BUBBLES),
  collection('frames', 'Frames', 'frame photo border', FRAMES),
  collection('line-frames', 'Line frames', 'outline frame border line', LINE_FRAMES),
  collection('hearts', 'Hearts', 'heart love valentine', HEARTS),
  collection('clouds', 'Clouds', 'cloud sky weather', CLOUDS),
  collection('stationery', 'Stationery elements', 'stationery office school paper', STATIONERY),
  collection('tape', 'Tape', 'tape washi masking', TAPE),
  collection('ripped-paper', 'Ripped paper', 'ripped torn paper', RIPPED),
  collection('polka-dots', 'Polka dots', 'polka dots dotted', POLKA),
  collection('comic', 'Comic', 'comic pop art manga', COMIC),
  collection('grungy-shapes', 'Grungy shapes', 'grunge rough distressed', GRUNGY),
  collection('grainy', 'Grainy shapes and lines', 'grain grainy noise riso', GRAINY),
  collection('floral-textured', 'Floral textured', 'flower floral botanical', FLORAL),
  collection('animals', 'Animals', 'animal pet cute', ANIMALS),
  collection('solids', 'Objects and solids', 'object 3d solid cube sphere prism', SOLIDS),
];
