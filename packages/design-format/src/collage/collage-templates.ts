/*
 * Turns the rows of the template tables into layouts ready for a collage. Each row names a base
 * layout, whose frames are squeezed into the row's band and whose look is overlaid with the row's
 * own. The list is built once, when the module loads, in the order of the groups and their rows.
 */
import { dressedLayout } from './dressed-layouts.ts';
import type { LayoutFrame } from './layouts.ts';
import type { DressedLayout } from './project-types.ts';
import { CELEBRATIONS } from './templates/celebrate.table.ts';
import { FAMILY } from './templates/family.table.ts';
import { FRIENDS } from './templates/friends.table.ts';
import type { Band, TemplateRow } from './templates/parts.ts';
import { SEASONS } from './templates/season.table.ts';

/** A layout that is dressed for an occasion, with its own words. */
export interface CollageTemplate {
  id: string;
  name: string;
  /** The id of a template group. */
  group: string;
  tags: readonly string[];
  layout: DressedLayout;
}

export const TEMPLATE_GROUPS = [
  { id: 'celebrate', name: 'Celebrations', rows: CELEBRATIONS },
  { id: 'family', name: 'Family and kids', rows: FAMILY },
  { id: 'season', name: 'Seasons and travel', rows: SEASONS },
  { id: 'friends', name: 'Friends and memories', rows: FRIENDS },
] as const;

/** Frames squeezed into a band of the page. Free ones keep their proportions. */
export const inBand = (frames: readonly LayoutFrame[], { y, h }: Band): LayoutFrame[] =>
  frames.map((frame) => {
    if ('cell' in frame)
      return { ...frame, cell: { ...frame.cell, y: y + frame.cell.y * h, h: frame.cell.h * h } };
    const { cy, w, h: tall } = frame.free;
    // The width shrinks by the band's height too, which keeps the proportions: with y 0.2 and h
    // 0.6, a centre at 0.5 stays at 0.5, and 0.5 × 0.5 becomes 0.3 × 0.3.
    return { ...frame, free: { ...frame.free, cy: y + cy * h, w: w * h, h: tall * h } };
  });

function templateOf(group: string, row: TemplateRow): CollageTemplate[] {
  const { id, name, tags, base, band, look, texts } = row;
  const layout = dressedLayout(base);
  // A row with an unknown base is dropped without an error, as flatMap adds nothing for an empty
  // list.
  if (!layout) return [];
  const frames = inBand(layout.frames, band);
  return [
    {
      id,
      name,
      group,
      tags: tags.split(' '),
      layout: { id, name, frames, look: { ...layout.look, ...look }, texts },
    },
  ];
}

/** All templates, group by group. */
export const COLLAGE_TEMPLATES: readonly CollageTemplate[] = TEMPLATE_GROUPS.flatMap(({ id, rows }) =>
  rows.flatMap((row) => templateOf(id, row)),
);
