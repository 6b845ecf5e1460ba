import { counted } from '../../../../controls/words-and-numbers/counted.ts';
import type { LayerRow } from './selection-model.ts';

/** These elements as people count them: a photo is one with its frame, and a table with its words. */
export function wholesOf<Row extends Pick<LayerRow, 'id' | 'partOf'>>(rows: readonly Row[]): Row[] {
  const ids = new Set(rows.map(({ id }) => id));
  return rows.filter(({ partOf }) => partOf === null || !ids.has(partOf));
}

/** What these elements are called together: by the name of the only one, or by their number. */
export function namedTogether(rows: readonly Pick<LayerRow, 'id' | 'partOf' | 'label'>[]): string {
  const wholes = wholesOf(rows);
  return wholes.length === 1 ? wholes[0]!.label : counted(wholes.length, 'element');
}
