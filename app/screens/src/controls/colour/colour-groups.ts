import { hex } from './colour.ts';

/** Colours that stand together in a grid. `custom` begins them with the button for any colour. */
export interface ColourGroup {
  id: string;
  title?: string;
  custom?: boolean;
  colours: readonly string[];
}

/** Offered where a screen has no colours of its own: greys, then the hues from deep to pale. */
const SWATCHES: readonly string[] = [
  '#000000',
  '#545454',
  '#a6a6a6',
  '#ffffff',
  '#e0322c',
  '#f5821f',
  '#f9c80e',
  '#3fa34d',
  '#12a5a5',
  '#1b74e4',
  '#4b3fbb',
  '#9b3fc1',
  '#e6408f',
  '#7b4b2a',
  '#f9cfca',
  '#fde8bd',
  '#d2ebcf',
  '#c9e1f8',
  '#e1d3f4',
];

/** Has the place of the button for any colour where that isn't needed, so that the rows stay as they are. */
const PALE_GREY = '#d9d9d9';

/** The form in which two colour texts are compared. */
export const colourKey = (color: string): string => hex(color) ?? color.trim().toLowerCase();

/** The caller's colours, or the groups it made of them. */
export type Swatches = readonly string[] | readonly ColourGroup[];

const grouped = (swatches: Swatches): swatches is readonly ColourGroup[] => typeof swatches[0] === 'object';

export const presetGroups = (swatches: Swatches, hasCustom = true): readonly ColourGroup[] => {
  if (grouped(swatches)) return swatches;
  const own = hasCustom ? SWATCHES : SWATCHES.toSpliced(3, 0, PALE_GREY);
  return [{ id: 'solid', custom: true, colours: swatches.length > 0 ? swatches : own }];
};

/** The colours that come from the person's own work, each group only when it holds any. */
export const usedGroups = (design: readonly string[], recent: readonly string[]): ColourGroup[] =>
  [
    { id: 'design', title: 'In this design', colours: design },
    { id: 'recent', title: 'Used lately', colours: recent },
  ].filter(({ colours }) => colours.length > 0);
