import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { tidy, type Units } from '../../../controls/words-and-numbers/real-units.ts';
import type { LayerRow, SelectionModel } from '../page/elements/selection-model.ts';
import { namedTogether, wholesOf } from '../page/elements/counted-as-one.ts';

/** What can be heard of a page: its elements, what is chosen, and a mark that differs after every change. */
export interface Heard {
  page: string | null;
  step: unknown;
  /** Which page of how many this is. */
  number: number;
  pages: number;
  /** How lengths are told, which `chosen` has in pixels. */
  units: Pick<Units, 'unit' | 'perPx' | 'decimals'>;
  /** The one in front first. */
  rows: readonly Pick<LayerRow, 'id' | 'label' | 'selected' | 'locked' | 'partOf'>[];
  chosen: Pick<SelectionModel, 'left' | 'top' | 'width' | 'height' | 'angle'> | null;
}

type Rows = Heard['rows'];

const UNITS = { in: 'inches', cm: 'centimetres', mm: 'millimetres', px: 'pixels' };

/** A length as the page has it. */
const shown = ({ units: { perPx, decimals } }: Heard, pixels: number): number =>
  tidy(pixels * perPx, decimals);

const named = (rows: Rows, what: string): string => `${namedTogether(rows)} ${what}`;

const missingIn = (rows: Rows, others: Rows): Rows => {
  const ids = new Set(others.map(({ id }) => id));
  return rows.filter(({ id }) => !ids.has(id));
};

const idsOf = (rows: Rows): string => rows.map(({ id }) => id).join('\n');

const placeInStack = (row: Rows[number], rows: Rows): string =>
  `layer ${rows.indexOf(row) + 1} of ${rows.length}`;

/** Which elements are chosen. */
export function choiceInWords(rows: Rows): string {
  const chosen = wholesOf(rows.filter(({ selected }) => selected));
  const [only] = chosen;
  if (!only) return 'Nothing chosen';
  return chosen.length > 1 ? named(chosen, 'chosen') : `${only.label}, ${placeInStack(only, rows)}`;
}

/** What has happened to the chosen elements, which are as many as before. */
function changeInWords(before: Heard, now: Heard, chosen: Rows): string {
  const [only] = chosen;
  if (idsOf(before.rows) !== idsOf(now.rows) && only && chosen.length === 1)
    return `${only.label} is ${placeInStack(only, now.rows)}`;
  const was = before.chosen;
  const is = now.chosen;
  if (!was || !is || !only) return 'Page changed';
  if (was.angle !== is.angle) return named(chosen, `turned to ${is.angle}°`);
  if (was.width !== is.width || was.height !== is.height)
    return named(chosen, `now ${shown(now, is.width)} by ${shown(now, is.height)} ${UNITS[now.units.unit]}`);
  if (was.left !== is.left || was.top !== is.top)
    return named(
      chosen,
      `moved to ${shown(now, is.left)} ${UNITS[now.units.unit]} across, ${shown(now, is.top)} down`,
    );
  return named(chosen, 'changed');
}

/** Another page of the same design, which may have come or gone. */
function pageInWords(before: Heard, now: Heard): string {
  const [design] = (now.page ?? '').split('#');
  if (!design || before.page?.split('#')[0] !== design) return '';
  const more = now.pages - before.pages;
  const change = more ? `${more > 0 ? 'Page added' : `${counted(-more, 'page')} deleted`}. ` : '';
  return `${change}Page ${now.number} of ${now.pages}`;
}

/** What there is to say after the page has become another: what a command did, or else what is chosen now. Empty for nothing. */
export function spoken(before: Heard, now: Heard): string {
  if (before.page !== now.page) return pageInWords(before, now);
  const came = missingIn(now.rows, before.rows);
  const went = missingIn(before.rows, now.rows);
  if (came.length && !went.length) return named(came, 'added');
  if (went.length && !came.length) return named(went, 'deleted');
  const chosen = now.rows.filter(({ selected }) => selected);
  const isSameChoice = idsOf(before.rows.filter(({ selected }) => selected)) === idsOf(chosen);
  if (!isSameChoice) return choiceInWords(now.rows);
  return before.step === now.step ? '' : changeInWords(before, now, chosen);
}
