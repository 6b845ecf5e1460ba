import type { SceneRecord } from '@vantelle/canvas-engine/canvas-helper';
import { isEqual, sharing } from '../undo/design-parts.ts';
import type { PageContent } from '../../../services/open-work/design-store.ts';

/** Longer paths are left as they are: nobody changes one in place. */
const LONG_PATH = 1000;

/** What becomes of a value that is written as JSON and read again, in a third of the time. */
export function plainCopy(value: unknown): unknown {
  if (typeof value === 'number') return Number.isFinite(value) ? value + 0 : null;
  if (typeof value === 'function' || typeof value === 'symbol') return undefined;
  if (typeof value !== 'object' || value === null) return value;
  if ('toJSON' in value && typeof value.toJSON === 'function') return plainCopy(value.toJSON());
  if (Array.isArray(value)) return value.map((each) => plainCopy(each) ?? null);
  const copy: Record<string, unknown> = {};
  for (const key of Object.keys(value)) {
    const own = value[key as keyof typeof value] as unknown;
    const isLongPath = key === 'path' && Array.isArray(own) && own.length > LONG_PATH;
    const plain = isLongPath ? own : plainCopy(own);
    if (plain !== undefined) copy[key] = plain;
  }
  return copy;
}

function contentOf({ objects, background, backgroundImage }: SceneRecord): PageContent {
  return {
    elements: objects,
    background: background || null,
    backgroundImage: (backgroundImage as PageContent['backgroundImage']) ?? null,
  };
}

/** What the canvas shows, as the design stores it. */
export const storedContent = (scene: SceneRecord): PageContent => contentOf(plainCopy(scene) as SceneRecord);

/** The same with the records of the page as it was before, wherever nothing has changed: most needn't be copied. */
export function contentSince(before: PageContent, scene: SceneRecord): PageContent {
  const known = new Map(before.elements.map((element) => [element['id'], element]));
  const { elements, background, backgroundImage } = contentOf(scene);
  const records = elements.map((element) => keptRecord(element, known.get(element['id'])));
  const isSame =
    records.length === before.elements.length &&
    records.every((element, place) => element === before.elements[place]);
  return {
    elements: isSame ? before.elements : records,
    background,
    backgroundImage: backgroundImage && keptRecord(backgroundImage, before.backgroundImage),
  };
}

function keptRecord<Record extends object>(now: Record, before: Record | null | undefined): Record {
  return before && isEqual(before, now) ? before : sharing(plainCopy(now) as Record, before);
}
