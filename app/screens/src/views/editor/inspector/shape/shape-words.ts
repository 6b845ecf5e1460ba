import type { OpenPage } from '../../page/open-page.ts';
import { BorderLooks } from '../../page/effects/border-looks.ts';
import type { SelectionModel } from '../../page/elements/selection-model.ts';
import { SHAPE_EFFECTS, SHAPE_STYLES, type NamedLook } from '../../page/shapes/shape-looks.table.ts';
import { NONE } from '../text/text-words.ts';
import { cornerName } from './corners/corners.table.ts';
import { LINE_STYLES } from './line/line-styles.table.ts';

const nameOf = (looks: readonly NamedLook[], id: string | null | undefined): string =>
  looks.find((look) => look.id === id)?.name ?? NONE;

export const styleWords = ({ shapeStyle }: SelectionModel): string => nameOf(SHAPE_STYLES, shapeStyle?.id);

export const effectWords = ({ shapeEffect }: SelectionModel): string =>
  nameOf(SHAPE_EFFECTS, shapeEffect?.id);

/** A border that isn't one line is named by its dashes. */
export function borderWords(page: OpenPage, preset: string): string {
  const look = page.use(BorderLooks).borderLook();
  const dashes = look === 'decorative' ? 'Beads' : LINE_STYLES.find(({ id }) => id === look)?.name;
  return look && look !== 'solid' ? dashes! : preset;
}

/** Square corners are nothing that a person has set. */
export const cornerWords = ({ corners }: SelectionModel): string =>
  corners?.radius ? cornerName(corners) : NONE;

/** Nobody has rounded a circle. */
export const isCircle = ({ corners, width, height }: SelectionModel): boolean =>
  !!corners && corners.radius >= corners.max && Math.abs(width - height) < 1;

export function lineWords({ line, table }: SelectionModel): string {
  if (table) return `${table.rows} × ${table.cols}`;
  return LINE_STYLES.find(({ id }) => id === line?.style)?.name ?? NONE;
}
