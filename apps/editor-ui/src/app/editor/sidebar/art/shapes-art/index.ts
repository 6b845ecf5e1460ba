import type { ArtEntry, ArtGroup } from '../entries.ts';

const group = (id: string, name: string, tags: string, art: readonly ArtEntry[]): ArtGroup => ({
  id,
  name,
  tags,
  art,
});

/** Everyday elements of a design, most of which have a group of their own on the first tab. */
export const SHAPES_ART: readonly ArtGroup[] = [
  group('banners', 'Banners', 'banner ribbon flag', []),
  group('badges', 'Badges', 'badge seal award medal', []),
  group('text-boxes', 'Text boxes', 'text box frame label', []),
  group('speech-bubbles', 'Speech bubbles', 'speech bubble chat talk', []),
  group('frames', 'Frames', 'frame photo border', []),
  group('line-frames', 'Line frames', 'outline frame border line', []),
  group('hearts', 'Hearts', 'heart love valentine', []),
  group('clouds', 'Clouds', 'cloud sky weather', []),
  group('stationery', 'Stationery elements', 'stationery office school paper', []),
  group('tape', 'Tape', 'tape washi masking', []),
  group('ripped-paper', 'Ripped paper', 'ripped torn paper', []),
  group('polka-dots', 'Polka dots', 'polka dots dotted', []),
  group('comic', 'Comic', 'comic pop art manga', []),
  group('grungy-shapes', 'Grungy shapes', 'grunge rough distressed', []),
  group('grainy', 'Grainy shapes and lines', 'grain grainy noise riso', []),
  group('floral-textured', 'Floral textured', 'flower floral botanical', []),
  group('animals', 'Animals', 'animal pet cute', []),
  group('solids', 'Objects and solids', 'object 3d solid cube sphere prism', []),
];
