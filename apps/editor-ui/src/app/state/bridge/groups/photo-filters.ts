import { madeOf, photoFilterById } from '@vantelle/canvas-engine/filters/photo-filters';
import type { BridgeGroup } from '../bridge-groups.ts';
import { PRESET_FILTERS, UNDER_ALL } from '../adjustments.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';
import { filterable, setFilters } from '../picture-filtering.ts';

/** The ready-made filter of the chosen photo. */
export interface PhotoFiltering {
  /** Puts a photo filter on at a strength from 0 to 1, in place of the one before; null takes it off. */
  setFilterPreset(id: string | null, strength?: number, commit?: boolean): void;
}

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends PhotoFiltering {}
}

declare module '../selection-model.ts' {
  interface SelectionModel {
    /** The photo filter that a picture wears. */
    filter?: { id: string; strength: number } | null;
  }
}

const operations: PhotoFiltering & ThisType<CanvasBridge> = {
  setFilterPreset(id, strength = 1, commit = true) {
    const picture = filterable(this.activeObject());
    if (!picture) return;
    const preset = photoFilterById(id);
    // Without a record, filters of these types came with the design.
    const isOld = ({ type }: { type: string }): boolean => !!picture.qtvFilter && PRESET_FILTERS.has(type);
    const rest = picture.filters.filter((filter) => !isOld(filter));
    const made = preset ? madeOf(preset, strength) : [];
    const at = rest.findLastIndex(({ type }) => UNDER_ALL.has(type)) + 1;
    picture.qtvFilter = preset && { id: preset.id, strength };
    setFilters(this, picture, rest.toSpliced(at, 0, ...made), commit);
  },
};

/** A record from elsewhere may lack its strength. */
const readFilter = (worn: { id: string; strength?: number } | undefined) =>
  worn ? { id: worn.id, strength: worn.strength ?? 1 } : null;

export const photoFiltering: BridgeGroup = {
  install: (bridge) => Object.assign(bridge, operations),
  read: (_bridge, element) => ({ filter: readFilter(filterable(element)?.qtvFilter) }),
};
