import {
  clamp,
  contentBox,
  frameFrom,
  freshImage,
  isFrame,
  unitOf,
  type Cell,
  type CollageMedia,
  type CollageProject,
} from '@vantelle/design-format/collage/index';
import { idIn } from './photo-places.ts';

/** The narrowest and the widest frame that a photo gets, in heights: a panorama would press its row flat. */
const NARROWEST = 0.55;
const WIDEST = 2.4;

const sum = (numbers: readonly number[]): number => numbers.reduce((all, one) => all + one, 0);

/** Deals photos to so many rows of about the same length, in their order. */
function dealt(aspects: readonly number[], count: number): number[][] {
  const rows: number[][] = Array.from({ length: count }, () => []);
  const all = sum(aspects);
  let before = 0;
  for (const aspect of aspects) {
    rows[Math.min(count - 1, Math.floor(((before + aspect / 2) / all) * count))]!.push(aspect);
    before += aspect;
  }
  return rows.filter((row) => row.length > 0);
}

/** How tall rows as wide as the wall are, in widths of it. */
const heightsOf = (rows: readonly number[][]): number[] => rows.map((row) => 1 / sum(row));

/** Cells that fill a wall row by row, each about as wide and tall as its photo, so that little of it is cut off. */
export function wallCells(photos: readonly { width: number; height: number }[], wall: number): Cell[] {
  const aspects = photos.map(({ width, height }) => clamp(width / height, NARROWEST, WIDEST));
  // How far the rows would have to be stretched to fill the wall.
  const stretch = (rows: readonly number[][]): number => Math.abs(Math.log(sum(heightsOf(rows)) * wall));
  const [rows] = photos
    .map((_, place) => dealt(aspects, place + 1))
    .toSorted((one, other) => stretch(one) - stretch(other));
  const heights = heightsOf(rows ?? []);
  let y = 0;
  return (rows ?? []).flatMap((row, place) => {
    const h = heights[place]! / sum(heights);
    const top = y;
    let x = 0;
    y += h;
    return row.map((aspect) => {
      const w = aspect / sum(row);
      x += w;
      return { x: x - w, y: top, w, h };
    });
  });
}

/** Gives every one of these photos a frame of its own, in place of those that are there. */
export function withWall(
  project: CollageProject,
  photos: readonly CollageMedia[],
  newId: () => string,
): CollageProject {
  const { width, height } = contentBox(project);
  const frames = wallCells(photos, width / height).map((cell) => ({ cell }));
  const hung = frames.map((frame, place) => ({
    ...frameFrom(project, frame, newId(), unitOf(project)),
    image: freshImage(idIn(project, photos[place]!)),
  }));
  return {
    ...project,
    layout: { id: 'custom', name: 'Custom layout', frames },
    items: [...hung, ...project.items.filter((item) => !isFrame(item))],
  };
}
