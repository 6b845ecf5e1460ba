import { numeric, oneOf, text, videoTiming, type DesignDocument } from '@vantelle/design-format';
import { SHARE_LIMITS } from '@vantelle/design-format/share/limits';
import { PAGE_EFFECTS, type ShareVideo } from '@vantelle/design-format/share/share-engine';
import type { Planning } from './plan-fields.ts';
import { elementId } from './relations.ts';
import { ShareError } from './share-error.ts';

/** An element that plays as it was made, over the page's picture. */
export interface PlannedLayer {
  elementId: string;
  kind: 'clip' | 'gif' | 'picture';
}

export interface PlannedVideo {
  /** Seconds, and the effect of each page. */
  pages: ShareVideo['pages'];
  /** For each page. */
  layers: PlannedLayer[][];
  /** Seconds into the song, and how many of them play. */
  music: { ref: string; name: string; start: number; length: number } | null;
  replaceSound: boolean;
}

const HOUR = 3600;

/** Plans what plays: all that isn't in the hands of customers moves as it was made. */
export function planVideo(
  document: DesignDocument,
  { selection, sources, relations }: Planning,
  /** On each shared page. */
  inHand: readonly ReadonlySet<string>[],
): PlannedVideo {
  const pages = sources.map((source) => document.pages[source]!);
  const { pages: times } = videoTiming({ ...document, pages }, { wholeSong: selection.wholeSong });
  const layers = sources.map((source, index) => {
    const { all, doubled } = relations[source]!;
    // What has no id of its own stays in the page's picture.
    const isFree = (id: string) => id !== '' && !doubled.has(id) && !inHand[index]!.has(id);
    return all
      .map(({ element }) => ({ elementId: elementId(element), kind: kindOfLayer(element) }))
      .filter((layer) => isFree(layer.elementId));
  });
  if (layers.some(({ length }) => length > SHARE_LIMITS.layersPerPage))
    throw new ShareError(
      'too_large',
      `A shared video can have ${SHARE_LIMITS.layersPerPage} elements on a page.`,
    );
  return {
    pages: pages.map(({ effect }, index) => ({
      time: Math.min(600, Math.max(0.2, times[index]!)),
      effect: oneOf(effect, PAGE_EFFECTS, null),
    })),
    layers,
    music: musicOf(document),
    replaceSound: selection.sound.replace,
  };
}

const kindOfLayer = ({ videoSrc, qtvMineType }: { [key: string]: unknown }): PlannedLayer['kind'] =>
  videoSrc ? 'clip' : qtvMineType === 'image/gif' ? 'gif' : 'picture';

function musicOf({ music }: DesignDocument): PlannedVideo['music'] {
  const ref = text(music?.url);
  if (!ref) return null;
  const [start, end] = [music?.start_time, music?.total_time].map((time) =>
    Math.min(HOUR, Math.max(0, numeric(time) ?? 0)),
  ) as [number, number];
  return { ref, name: text(music?.name).slice(0, 120), start, length: Math.max(0, end - start) };
}
