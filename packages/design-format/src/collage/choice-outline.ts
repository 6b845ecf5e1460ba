import { FRAME_CHOICES, type FrameChoice } from './frame-themes.ts';
import type { FrameForm } from './layouts.ts';
import type { MosaicOutline } from './mosaic.ts';

/** The frames without an outline of their own, as they look in a box of 100 × 100. */
const PLAIN: Readonly<Record<Exclude<NonNullable<FrameForm['shape']>, 'path'>, string>> = {
  rect: 'M0 14H100V86H0Z',
  rounded: 'M16 14H84A16 16 0 0 1 100 30V70A16 16 0 0 1 84 86H16A16 16 0 0 1 0 70V30A16 16 0 0 1 16 14Z',
  square: 'M8 8H92V92H8Z',
  circle: 'M4 50A46 46 0 1 0 96 50A46 46 0 1 0 4 50Z',
  oval: 'M0 50A50 35 0 1 0 100 50A50 35 0 1 0 0 50Z',
  polaroid: 'M10 2H90V98H10ZM17 9V76H83V9Z',
};

/** What a frame of this choice looks like, in a box of 100 × 100. */
export const choicePath = ({ look: { shape = 'rect', path = '' } }: FrameChoice): string =>
  shape === 'path' ? path : PLAIN[shape];

const ELLIPSE = 'M50 0A50 50 0 1 1 49.99 0Z';
/** A mosaic of a plain shape fills its whole box, which gives it its proportions. */
const WHOLE: Partial<typeof PLAIN> = {
  rounded: 'M14 0H86A14 14 0 0 1 100 14V86A14 14 0 0 1 86 100H14A14 14 0 0 1 0 86V14A14 14 0 0 1 14 0Z',
  circle: ELLIPSE,
  oval: ELLIPSE,
};

const wholePath = ({ look: { shape = 'rect', path } }: FrameChoice): string =>
  (shape === 'path' ? path : WHOLE[shape]) || 'M0 0H100V100H0Z';

/** The choice as something to fill with many small photos. */
export const mosaicOutline = (choice: FrameChoice): MosaicOutline => ({
  kind: 'shape',
  path: wholePath(choice),
  name: choice.name,
  ...(choice.look.evenOdd && { evenOdd: true }),
});

/** The plain shapes that a mosaic can fill: a card has nothing to fill. */
export const MOSAIC_CHOICES: readonly FrameChoice[] = FRAME_CHOICES.filter(({ id }) => id !== 'polaroid');
