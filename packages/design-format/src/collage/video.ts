import type { PictureClip } from '../video/clip-types.ts';
import type { ClipMotion, ClipTransition } from '../video/motion-types.ts';
import { seconds } from '../video/ticks.ts';
import type { Easing, FrameRate, MediaEntry, Ticks, VideoProject, VideoTrack } from '../video/types.ts';
import { VIDEO_SCHEMA } from '../video/values.ts';
import type { LayerPicture, PageLayers } from './page-layers.ts';
import { pagesOf, videoSeconds } from './pages.ts';
import type { CollageProject, PageMotion } from './project-types.ts';
import type { PageEntrance } from './values.ts';

/** Seconds that a thing takes to come in, the longest wait between two of them, and what stays free at a page's end. */
const APPEAR = 0.6;
const LONGEST_STEP = 0.45;
const END = 0.8;

const arrivalOf = ({ transition, seconds: length }: PageMotion): number =>
  transition === 'none' ? 0 : Math.min(0.8, length / 3);

const EASINGS: Partial<Record<PageEntrance, Easing>> = {
  bounce: 'bounce',
  swing: 'linear',
  shake: 'linear',
  flicker: 'linear',
};

/** The side that these come from unless the page says one. */
const SIDES: Partial<Record<PageEntrance, 'up' | 'left'>> = { slide: 'up', wipe: 'left' };

function motionOf(enter: Exclude<PageEntrance, 'none'>, { direction }: PageMotion): ClipMotion {
  const side = SIDES[enter] && (direction ?? SIDES[enter]);
  return {
    preset: enter,
    duration: seconds(APPEAR),
    delay: 0,
    easing: EASINGS[enter] ?? 'easeOut',
    ...(side && { direction: side }),
  };
}

function transitionOf(motion: PageMotion): { transition?: ClipTransition } {
  const { transition: kind, direction } = motion;
  if (kind === 'none') return {};
  return { transition: { kind, duration: seconds(arrivalOf(motion)), ...(direction && { direction }) } };
}

interface PageTimes {
  motion: PageMotion;
  /** The page itself. */
  from: Ticks;
  until: Ticks;
  /** When the first thing comes in, and the seconds from each to the next. */
  first: Ticks;
  step: number;
}

/** When a page and its things show. It arrives over the page before; the very first one over black, before its things do. */
function timesOf(motion: PageMotion, at: number, isFirst: boolean, moving: number): PageTimes {
  const arrival = arrivalOf(motion);
  const lead = isFirst ? arrival : 0;
  const room = Math.max(0, motion.seconds - lead - APPEAR - END);
  return {
    motion,
    from: isFirst ? 0 : seconds(at) - seconds(arrival),
    until: seconds(at + motion.seconds),
    first: seconds(at + lead),
    step: motion.oneByOne && moving > 1 ? Math.min(LONGEST_STEP, room / (moving - 1)) : 0,
  };
}

type MediaIds = ReadonlyMap<string, string>;

const clipOf = (
  id: string,
  { ref, x, y, width, height, blend }: LayerPicture,
  media: MediaIds,
  [start, until]: readonly [Ticks, Ticks],
): PictureClip => ({
  kind: 'image',
  id,
  media: media.get(ref)!,
  start,
  duration: Math.max(1, until - start),
  x,
  y,
  width,
  height,
  rotation: 0,
  opacity: 1,
  ...(blend && { blend }),
  trimIn: 0,
  speed: 1,
  volume: 0,
  fit: 'cover',
});

const trackOf = (id: string, name: string, clip: PictureClip): VideoTrack => ({
  id,
  kind: 'image',
  name,
  locked: false,
  hidden: false,
  muted: false,
  volume: 1,
  clips: [clip],
});

/** The tracks of a page, its front first. */
function pageTracks(
  number: number,
  { base, items }: PageLayers,
  times: PageTimes,
  media: MediaIds,
): VideoTrack[] {
  const { motion, from, until, first, step } = times;
  const arriving = transitionOf(motion);
  let turn = 0;
  const tracks = items.map((picture, index) => {
    const name = `${number}-${index + 1}`;
    const enter = picture.enter ?? motion.enter;
    const start = enter === 'none' ? from : Math.min(until - 1, first + seconds(turn++ * step));
    const clip = clipOf(`cv-p${name}`, picture, media, [start, until]);
    const how = enter === 'none' ? arriving : { in: motionOf(enter, motion) };
    return trackOf(`cv-t${name}`, `Page ${number} · ${index + 1}`, { ...clip, ...how });
  });
  const ground = { ...clipOf(`cv-p${number}`, base, media, [from, until]), ...arriving };
  return [...tracks.toReversed(), trackOf(`cv-t${number}-${items.length + 1}`, `Page ${number}`, ground)];
}

function aspectOf({ width, height }: CollageProject): VideoProject['aspectRatio'] {
  if (width === height) return '1:1';
  return width > height ? '16:9' : '9:16';
}

/** Each picture once, in the order in which the video first shows it. */
function mediaOf(pages: readonly PageLayers[]): MediaEntry[] {
  const pictures = new Map(pages.flatMap(({ base, items }) => [base, ...items]).map((one) => [one.ref, one]));
  return [...pictures.values()].map(({ ref, width, height }, index) => ({
    id: `cv-m${index + 1}`,
    kind: 'image',
    source: 'library',
    ref,
    width: Math.round(width),
    height: Math.round(height),
  }));
}

/** The video that a collage is, out of the pictures that its pages were cut into. */
export function collageVideo(
  collage: CollageProject,
  drawn: readonly PageLayers[],
  { id, fps = 30 }: { id: string; fps?: FrameRate },
): VideoProject {
  const pages = pagesOf(collage);
  if (drawn.length !== pages.length) throw new Error('every page must be drawn');
  const media = mediaOf(drawn);
  const ids = new Map(media.map((entry) => [entry.ref!, entry.id]));
  let at = 0;
  const tracks = pages.map(({ motion }, index) => {
    const layers = drawn[index]!;
    const moving = layers.items.filter(({ enter = motion.enter }) => enter !== 'none').length;
    const times = timesOf(motion, at, index === 0, moving);
    at += motion.seconds;
    return pageTracks(index + 1, layers, times, ids);
  });
  return {
    schema: VIDEO_SCHEMA,
    id,
    name: collage.name,
    width: collage.width,
    height: collage.height,
    aspectRatio: aspectOf(collage),
    background: '#000000',
    fps,
    duration: seconds(videoSeconds(collage)),
    scenes: [],
    tracks: tracks.toReversed().flat(),
    media,
    exportSettings: { height: 1080, fps },
  };
}
