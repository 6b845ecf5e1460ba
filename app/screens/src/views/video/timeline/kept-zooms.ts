import { Injectable } from '@angular/core';
import { record, type UnknownRecord } from '@vantelle/design-format';
import { preference, type Preference } from '../../../services/preferences/preferences.ts';

/** So many videos keep their scale; the one that was left longest ago goes first. */
const MOST = 50;

const ZOOMS: Preference<Readonly<Record<string, number>>> = {
  name: 'videoZooms',
  read: (stored) => {
    const known = Object.entries(record(stored) satisfies UnknownRecord);
    const scales = known.filter((entry): entry is [string, number] => Number(entry[1]) > 0);
    return Object.fromEntries(scales.slice(-MOST));
  },
};

/** The scale at which each video's timeline was left, in pixels of a second. */
@Injectable({ providedIn: 'root' })
export class KeptZooms {
  readonly #zooms = preference(ZOOMS);

  /** Null for a video that fits into the window. */
  of(id: string): number | null {
    return this.#zooms()[id] ?? null;
  }

  keep(id: string, scale: number | null): void {
    const { [id]: before, ...others } = this.#zooms();
    if (scale !== (before ?? null)) this.#zooms.set(scale === null ? others : { ...others, [id]: scale });
  }
}
