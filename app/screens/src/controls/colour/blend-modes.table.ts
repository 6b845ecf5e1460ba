import { BLEND_GROUPS } from '@vantelle/design-format/colours/blend-modes';

/** How an element's colours mix with what lies below it. The values are the canvas's own. */
export const BLEND_MODES: readonly {
  label: string;
  modes: readonly { value: GlobalCompositeOperation; label: string }[];
}[] = [{ label: 'Plain', modes: [{ value: 'source-over', label: 'Normal' }] }, ...BLEND_GROUPS];

/** All modes, and a stored one that the table doesn't have: it stays in force until another is chosen. */
export const blendGroupsWith = (mode: string): typeof BLEND_MODES =>
  BLEND_MODES.some(({ modes }) => modes.some(({ value }) => value === mode))
    ? BLEND_MODES
    : [...BLEND_MODES, { label: 'Other', modes: [{ value: mode as GlobalCompositeOperation, label: mode }] }];

/** The name of a blend mode; a mode that the table doesn't have keeps the canvas's name. */
export const blendName = (mode: string): string =>
  BLEND_MODES.flatMap(({ modes }) => modes).find(({ value }) => value === mode)?.label ?? mode;
