import type { ArtTab } from '@vantelle/artwork';
import type { Piece } from './piece.ts';

/** A group of drawings as it is shown. */
export interface DrawingGroup {
  id: string;
  name: string;
  tab: string;
  tabName: string;
  keys: readonly string[];
  topics: readonly { id: string; name: string; keys: readonly string[] }[];
}

/** Groups without anything to show are left out. */
export const groupsOf = ({ id: tab, name: tabName, groups }: ArtTab): DrawingGroup[] =>
  groups
    .filter(({ keys }) => keys.length > 0)
    .map(({ id, name, keys, topics = [] }) => ({ id, name, tab, tabName, keys, topics }));

export const piecesOf = (keys: readonly string[], find: (key: string) => Piece | null): Piece[] =>
  keys.flatMap((key) => find(key) ?? []);
