import { dressedLayout } from './dressed-layouts.ts';
import type { LayoutFrame } from './layouts.ts';
import type { CollageLook, DressedLayout, LayoutText } from './project-types.ts';
import { TEMPLATE_ROWS } from './templates.table.ts';

/** A layout that is dressed for an occasion, with its own words. */
export interface CollageTemplate {
  id: string;
  name: string;
  /** The id of a template group. */
  group: string;
  tags: readonly string[];
  layout: DressedLayout;
}

/** The part of a page's height that the photos have, in shares of it. */
export interface Band {
  y: number;
  h: number;
}

export interface TemplateRow {
  id: string;
  name: string;
  tags: string;
  /** The id of the layout whose frames it takes. */
  base: string;
  band: Band;
  look: CollageLook;
  texts: readonly LayoutText[];
}

export const TEMPLATE_GROUPS = [
  { id: 'celebrate', name: 'Celebrations' },
  { id: 'family', name: 'Family and kids' },
  { id: 'season', name: 'Seasons and travel' },
  { id: 'friends', name: 'Friends and memories' },
] as const;

export type TemplateGroup = (typeof TEMPLATE_GROUPS)[number]['id'];

/** Frames squeezed into a band of the page. Free ones keep their proportions. */
export const inBand = (frames: readonly LayoutFrame[], { y, h }: Band): LayoutFrame[] =>
  frames.map((frame) => {
    if ('cell' in frame)
      return { ...frame, cell: { ...frame.cell, y: y + frame.cell.y * h, h: frame.cell.h * h } };
    const { cy, w, h: tall } = frame.free;
    return { ...frame, free: { ...frame.free, cy: y + cy * h, w: w * h, h: tall * h } };
  });

function templateOf(group: TemplateGroup, row: TemplateRow): CollageTemplate[] {
  const { id, name, tags, base, band, look, texts } = row;
  const layout = dressedLayout(base);
  if (!layout) return [];
  const frames = inBand(layout.frames, band);
  return [
    {
      ...{ id, name, group, tags: tags.split(' ') },
      layout: { id, name, frames, look: { ...layout.look, ...look }, texts },
    },
  ];
}

/** All templates, group by group. */
export const COLLAGE_TEMPLATES: readonly CollageTemplate[] = TEMPLATE_GROUPS.flatMap(({ id }) =>
  TEMPLATE_ROWS[id].flatMap((row) => templateOf(id, row)),
);

/** The keys of the fonts that the templates' words are set in. */
export const TEMPLATE_FONTS: readonly string[] = [
  ...new Set(COLLAGE_TEMPLATES.flatMap(({ layout }) => (layout.texts ?? []).map(({ font }) => font))),
];
