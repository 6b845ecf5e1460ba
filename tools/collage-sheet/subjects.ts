import {
  COLLAGE_LAYOUTS,
  COLLAGE_STYLES,
  COLLAGE_TEMPLATES,
  layoutById,
  THEME_CHOICES,
  type CollageStyle,
  type DressedLayout,
  type FrameChoice,
} from '@vantelle/design-format/collage/index';

/** A collage to picture: a layout, in a style where it has one. */
export interface Subject extends DressedLayout {
  style?: CollageStyle;
}

/** A grid and free frames, with a round one among them. */
const STYLED = ['pg-left-2', 'sb-mixed'];

/** A frame of a theme, as large as the page allows. */
const alone = (group: string, { id, name, look }: FrameChoice): DressedLayout => ({
  id,
  name,
  group,
  frames: [{ free: { cx: 0.5, cy: 0.5, w: 0.9, h: 0.9, rotation: 0 }, ...look }],
});

/** The same outline, full of photos. */
const mosaic = (group: string, { id, name, look }: FrameChoice): DressedLayout => ({
  id,
  name,
  group,
  frames: [],
  mosaics: [
    {
      at: { x: 0.05, y: 0.05, w: 0.9, h: 0.9 },
      outline: { kind: 'shape', path: look.path!, evenOdd: look.evenOdd, name },
      rows: 5,
      cols: 5,
    },
  ],
});

const ALL: Readonly<Record<string, readonly Subject[]>> = {
  layouts: COLLAGE_LAYOUTS,
  styles: COLLAGE_STYLES.flatMap((style) =>
    STYLED.map((id) => ({ ...layoutById(id)!, id: `${style} ${id}`, group: style, style })),
  ),
  templates: COLLAGE_TEMPLATES.map(({ layout, group }) => ({ ...layout, group })),
  frames: THEME_CHOICES.flatMap(({ id, choices }) => choices.map((choice) => alone(id, choice))),
  mosaics: THEME_CHOICES.flatMap(({ id, choices }) =>
    choices.map((choice) => mosaic(`mosaic-${id}`, choice)),
  ),
};

/** What is asked for by its kind, its group or its id. */
export const subjects = (wanted: readonly string[]): Subject[] =>
  Object.entries(ALL).flatMap(([kind, all]) =>
    all.filter(({ id, group = '' }) => [kind, group, id].some((one) => wanted.includes(one))),
  );
