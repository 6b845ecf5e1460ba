import { number, numberBetween, record, type PrintUnit } from '@vantelle/design-format';
import type { Preference } from '../../../../services/preferences/preferences.ts';

/** Finer parts of the grid would be a grey area. */
export const MOST_GRID_PARTS = 20;

export interface PageGrid {
  show: boolean;
  snap: boolean;
  /** Fine lines between two main ones. */
  divisions: number;
  /** The distance of the main lines in each unit. */
  every: Record<PrintUnit | 'px', number>;
}

export const USUAL_GRID: PageGrid = {
  show: false,
  snap: true,
  divisions: 4,
  every: { in: 1, cm: 1, mm: 10, px: 100 },
};

function readGrid(stored: unknown): PageGrid {
  const { show, snap, divisions, every } = record(stored);
  const distances = Object.entries(USUAL_GRID.every).map(([unit, usual]) => {
    const distance = number(record(every)[unit]);
    return [unit, distance > 0 ? distance : usual];
  });
  return {
    show: show === true,
    snap: snap !== false,
    divisions: numberBetween(
      Math.round(number(divisions)) || USUAL_GRID.divisions,
      1,
      MOST_GRID_PARTS,
      USUAL_GRID.divisions,
    ),
    every: Object.fromEntries(distances) as PageGrid['every'],
  };
}

/** The grid over the page of every design. */
export const PAGE_GRID: Preference<PageGrid> = { name: 'grid', read: readGrid };
