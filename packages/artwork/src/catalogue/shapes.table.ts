import { SHAPES_ART } from '../shapes-art/index.ts';
import { CONTACTS } from '../stickers/index.ts';
import { artGroup, combos, lines, stickers, strokes, type ListedCombo, type ShapeGroup } from './groups.ts';
import { builtIn } from './built-in.ts';
import { ICONS } from './icon-group.ts';

const art = (id: string, before?: readonly string[], after?: readonly string[]): ShapeGroup =>
  artGroup(SHAPES_ART, id, before, after);

const plain = (id: string, name: string, tags: string, keys: readonly string[]): ShapeGroup => ({
  id,
  name,
  tags,
  keys,
});

const ids = (text: string): string[] => text.split(' ');

/** Combos that stand in a group of their own kind. */
const ELSEWHERE = new Set(
  combos(...ids('label highlight speech callout sale-badge round-sticker ribbon price-tag divider')),
);

function elements(all: readonly ListedCombo[]): string[] {
  const listed = all.filter(({ cat }) => cat === 'elements').map(({ id }) => id);
  const keys = new Set(combos('social-post', 'section-header', 'button', ...listed));
  return [...keys.difference(ELSEWHERE)];
}

const infographics = (all: readonly ListedCombo[]): string[] =>
  combos(...all.filter(({ cat }) => cat === 'infographics').map(({ id }) => id));

const BASIC = [
  ...builtIn('Basic').flatMap((id) => (id === 'triangle' ? [id, ...strokes('rect', 'ellipse')] : [id])),
  ...strokes('table'),
];
const LINES_AND_ARROWS = [
  ...strokes('line', 'dashed-line'),
  ...lines(...ids('arrow dotted-line double-arrow curved-arrow curve triangle-arrow dashed-arrow wave')),
  ...lines(...ids('elbow-arrow zigzag curved-double loop-arrow dot-arrow wave-arrow elbow-dot measure')),
  ...builtIn('Arrows'),
  ...stickers(...ids('arrow-bold arrow-curve arrow-loop arrow-down chevrons')),
];
const FACES = stickers(
  ...ids('face-smile face-love face-laugh face-wink thumbs-up play bell pin lightbulb check-circle'),
  ...ids(
    'megaphone target face-cool face-stars face-party face-wow face-sad face-sleepy face-kiss face-angel',
  ),
  ...CONTACTS.map(({ id }) => id),
);

/** The groups of the first tab, in the order in which they are shown. */
export const shapeGroups = (all: readonly ListedCombo[]): ShapeGroup[] => [
  plain(
    'basic-shapes',
    'Basic shapes',
    'basic geometric square circle rectangle triangle polygon box table',
    BASIC,
  ),
  plain('lines-arrows', 'Lines and arrows', 'line lines arrow arrows divider dashed', LINES_AND_ARROWS),
  art('frames'),
  art('text-boxes', [], combos('label', 'highlight')),
  art('speech-bubbles', builtIn('Speech and thought'), combos('speech', 'callout')),
  art(
    'badges',
    [],
    [
      ...builtIn('Badges'),
      ...stickers(...ids('rosette check-seal star-medal crest')),
      ...combos('sale-badge', 'round-sticker'),
    ],
  ),
  art(
    'banners',
    [],
    [
      ...builtIn('Badges and banners'),
      ...stickers(...ids('scroll-banner ticket price-tag pill-label')),
      ...combos('ribbon', 'price-tag'),
    ],
  ),
  art('hearts', builtIn('Hearts'), stickers('hearts', 'like-heart')),
  plain(
    'stars-symbols',
    'Stars and symbols',
    'star stars symbol sparkle burst plus cross moon',
    builtIn('Hearts and stars'),
  ),
  plain('elements', 'Elements', 'elements grouped badge price tag button post header', elements(all)),
  ICONS,
  art('line-frames'),
  art('clouds', builtIn('Clouds')),
  plain('infographics', 'Infographics', 'infographic chart progress timeline statistic', infographics(all)),
  art('polka-dots'),
  art('stationery', [], stickers('note-paper')),
  art('tape'),
  art('ripped-paper'),
  art('comic'),
  art('animals'),
  plain('faces-social', 'Faces and social', 'face emoji smile social like business', FACES),
  art('floral-textured'),
  art('grungy-shapes'),
  art('grainy'),
  {
    ...art('solids', builtIn('Solids')),
    id: 'objects',
    tags: 'object 3d cube cylinder cone pyramid sphere prism solid',
  },
  plain('blobs', 'Blobs and organic', 'blob organic shape', builtIn('Organic')),
];
