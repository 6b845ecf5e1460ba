/** The styles that a photo can take on, as people meet them; what each does is in `runs/`. */
interface PictureStyle {
  id: string;
  name: string;
  group: StyleGroupId;
  /** The longer side at which it is worked out, in pixels. */
  work?: number;
  /** Its pixels stay square when they are enlarged. */
  nearest?: boolean;
}

export type StyleGroupId = 'comic' | 'lines' | 'print' | 'metal';

export const STYLE_GROUPS: readonly { id: StyleGroupId; name: string }[] = [
  { id: 'comic', name: 'Comic' },
  { id: 'lines', name: 'Drawn' },
  { id: 'print', name: 'Print' },
  { id: 'metal', name: 'Metal' },
];

/** For styles whose lines and edges have to be sharp in print. */
const FINE = 2100;

const table = {
  comic: { name: 'Comic', group: 'comic' },
  'comic-modern': { name: 'Modern comic', group: 'comic', work: FINE },
  'pop-art': { name: 'Pop art', group: 'comic' },
  flat: { name: 'Flat design', group: 'comic', work: FINE },
  'paper-cut': { name: 'Paper cut', group: 'comic', work: FINE },
  scrapbook: { name: 'Scrapbook', group: 'comic' },
  'line-art': { name: 'Line art', group: 'lines' },
  'single-line': { name: 'Single line', group: 'lines', work: 900 },
  'colour-line': { name: 'Colour line', group: 'lines' },
  sketch: { name: 'Sketch', group: 'lines' },
  scribble: { name: 'Scribble', group: 'lines', work: FINE },
  engraving: { name: 'Engraving', group: 'lines', work: FINE },
  risograph: { name: 'Risograph', group: 'print', work: 1000 },
  linocut: { name: 'Linocut', group: 'print' },
  dither: { name: 'Dither', group: 'print', work: 800, nearest: true },
  pixel: { name: 'Pixel art', group: 'print', nearest: true },
  'low-poly': { name: 'Low poly', group: 'print', work: FINE },
  metal: { name: 'Metal', group: 'metal' },
  iridescent: { name: 'Iridescent', group: 'metal', work: FINE },
  marble: { name: 'Marble', group: 'metal' },
  luxury: { name: 'Luxury', group: 'metal' },
  'foil-gold': { name: 'Gold foil', group: 'metal' },
  'foil-orange': { name: 'Orange foil', group: 'metal' },
  'foil-pink': { name: 'Pink foil', group: 'metal' },
  'foil-silver': { name: 'Silver foil', group: 'metal' },
  'foil-green': { name: 'Green foil', group: 'metal' },
} satisfies Record<string, Omit<PictureStyle, 'id'>>;

export type StyleId = keyof typeof table;

export const PICTURE_STYLES = Object.entries(table).map(([id, style]) => ({
  id,
  ...style,
})) as readonly (Omit<PictureStyle, 'id'> & { id: StyleId })[];

export const styleById = (id: unknown): (typeof PICTURE_STYLES)[number] | undefined =>
  PICTURE_STYLES.find((style) => style.id === id);

/** The longer side at which a style is worked out when it names none. */
export const STYLE_SIDE = 1200;

/** Looks that a trained network paints; their ids are the network's own. */
export const PAINTERLY_LOOKS: readonly { id: string; name: string }[] = [
  { id: 'crayon', name: 'Crayon' },
  { id: 'doodle', name: 'Coloured doodle' },
  { id: 'pencil', name: 'Coloured pencil' },
  { id: 'painting', name: 'Painting' },
  { id: 'watercolour', name: 'Watercolour' },
];
