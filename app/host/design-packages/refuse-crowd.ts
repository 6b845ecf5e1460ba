import {
  kindOf,
  list,
  number,
  positive,
  record,
  text,
  type DesignDocument,
  type UnknownRecord,
} from '@vantelle/design-format';
import { pageProjects, readCollage } from '@vantelle/design-format/collage/index';
import { CROWDED, MOST_CROSSINGS, refuseCrowd } from '@vantelle/design-format/video/crowd';
import { readProject } from '@vantelle/design-format/video/index';
import { wayAlong } from '@vantelle/design-format/video/pen-way';

type Crowd = Parameters<typeof refuseCrowd>;

/** What shows of a video, or on each page of a collage. One that can't be read says so when it is opened. */
function crowdsIn(document: DesignDocument): Crowd[] {
  const kind = kindOf(document);
  try {
    if (kind === 'video') {
      const project = readProject(document.timeline);
      return [[project.tracks.flatMap(({ clips }) => clips), project]];
    }
    const pages = kind === 'collage' ? pageProjects(readCollage(document.collage)) : [];
    return pages.map(([, page]) => [page.items.map((item) => ({ ...item, start: 0, duration: 1 })), page]);
  } catch {
    return [];
  }
}

/** So many letters that are set on a page take as long as a line across it. */
const LETTERS = 2;
/** A shadow, an outline or a glow takes as long as so many lines. */
const LAYER = 10;
/** Those of a list are blurred one by one, which takes so much longer where they are as large as the page. */
const BLURRED = 100;
/** How far a blur reaches beyond both sides of an element together. */
const BLUR_REACH = 4;

/** Things that are as wide as they say, apart from letters and lines. Groups are as wide as what they hold. */
const SIZED = /^(?:rect|image|path|textbox|i-?text|text|curvedText|textPath|circle|ellipse)$/i;
const USUAL_LETTER = 40;

/** `part`: how much of the page's longer side a length of the element takes. */
const layersIn = (
  { strokeLayers, shadowLayers }: UnknownRecord,
  length: number,
  part: (length: number) => number,
): number =>
  [...list(strokeLayers), ...list(shadowLayers)].reduce<number>((sum, layer) => {
    if (record(layer).enabled === false) return sum;
    const blur = Math.max(0, number(record(layer).blur));
    return sum + LAYER + (blur && BLURRED * Math.min(1, part(length + BLUR_REACH * blur)));
  }, 0);

/** How often the lines of an element, and of all that it holds, cross a page with this longer side; all else counts by its time. */
function crossings(element: unknown, side: number, within = 1): number {
  const { path, objects, clipPath, shadow, qtvStyles, scaleX = 1, scaleY = 1, ...own } = record(element);
  const scale = within * Math.max(Math.abs(number(scaleX)), Math.abs(number(scaleY)));
  const most = (MOST_CROSSINGS * side) / scale || 0;
  const way = wayAlong(Array.isArray(path) ? path.flat().join(' ') : text(path), most);
  const held = [...list(objects), clipPath, path].filter((one) => one && !Array.isArray(one));
  // Outlines and letters have their size whatever the element says of it.
  const letters = number(own.fontSize, USUAL_LETTER) * text(own.text).length;
  const round = 2 * Math.max(number(own.radius), number(own.rx), number(own.ry));
  const drawn = Math.max(number(own.width), number(own.height), round, letters, way);
  const length = (SIZED.test(text(own.type)) && drawn) || side;
  const layers = (shadow ? LAYER : 0) + layersIn(record(qtvStyles), length, (part) => (part * scale) / side);
  return held.reduce<number>(
    (sum, one) => sum + crossings(one, side, scale),
    1 + text(own.text).length / LETTERS + layers + (way * scale) / side,
  );
}

/**
 * Refuses a stranger's design that would keep the window from answering. Those in the library aren't asked: what people have
 * made themselves opens, however long that takes.
 */
export function refuseCrowdIn(document: DesignDocument): void {
  for (const crowd of crowdsIn(document)) refuseCrowd(...crowd);
  const side = Math.max(positive(document.width) ?? 1, positive(document.height) ?? 1);
  for (const { elements } of document.pages) {
    let together = 0;
    for (const element of list(elements)) {
      together += crossings(element, side);
      // Sizes beyond all numbers make a sum that isn't one.
      if (!(together <= MOST_CROSSINGS)) throw new Error(CROWDED);
    }
  }
}
