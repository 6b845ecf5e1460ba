import type { SceneObject } from './contracts.ts';
import type { ElementRecord } from './element-record.ts';
import { Fonts } from './texts/fonts.ts';
import { FabricImage, type Group, type StaticCanvas } from './scene.ts';
import { refuseHuge } from './player/huge-clip.ts';
import { seek } from './player/seek.ts';
import { runningVideos } from './pictures/running-videos.ts';
import { isPlain } from './pictures/telling-moment.ts';
import { makeElements } from './lib/unreadable-element.ts';

/** Milliseconds that a drawing waits for a video. */
const VIDEO_LIMIT = 10_000;

/** The moment that a video shows before it is played, in seconds: the very first frame is often black. */
export const FIRST_MOMENT = 0.1;

/** Some browsers report a frame a moment before it can be drawn. */
const SETTLE_TIME = 100;

export interface VideoRequest {
  id?: string;
  /** With the moment to show as its time fragment. */
  url: string;
  width?: number;
  height?: number;
  /** Seconds. */
  currentTime?: number;
}

/** A page's content, as it is stored and as undo keeps it. */
export interface SceneRecord {
  objects: ElementRecord[];
  background?: string | null;
  backgroundImage?: unknown;
  [key: string]: unknown;
}

/** Loads pages, their videos and animated pictures included. */
export class CanvasHelper {
  /** The videos that have loaded, by address and moment. Every picture of that moment shares the element. */
  static videoElemObjects = new Map<string, HTMLVideoElement>();

  /** Screens show clips that begin with next to nothing, as before a fade, by a later moment; files don't. */
  static showsTellingMoments = false;

  /**
   * Replaces what a canvas shows by these records, in their order. Done when the videos show their moment; one that can't
   * be had leaves its element empty. With `isReplaceSpriteSrc`, animated GIFs come as sprites that can be played.
   */
  static async loadFromJSONWithVideos(
    canvas: StaticCanvas,
    scene: SceneRecord,
    isReplaceSpriteSrc = false,
  ): Promise<true> {
    // A copy, or the objects would share records within records with the caller.
    const copy: SceneRecord = JSON.parse(JSON.stringify(scene));
    // Size and zoom are the canvas's own; setting them as values would not size it.
    for (const key of ['width', 'height', 'zoom']) delete copy[key];
    if (isReplaceSpriteSrc) copy.objects = copy.objects.map(asSprite);
    await canvas.loadFromJSON({ ...copy, backgroundImage: asPicture(copy.backgroundImage) });
    canvas.renderAll();
    if (await CanvasHelper.showVideos(canvas)) canvas.renderAll();
    return true;
  }

  /** Done when all videos on a canvas show their moment, or one that tells more; false when it has none. */
  static async showVideos(
    canvas: StaticCanvas,
    isTelling = CanvasHelper.showsTellingMoments,
  ): Promise<boolean> {
    const videos = canvas.getObjects().flatMap(videosIn);
    await Promise.all(videos.map((video) => showVideo(video, isTelling)));
    return videos.length > 0;
  }

  /** Live objects of these records, on no canvas yet, with their fonts and videos. */
  static async makeObjects(records: readonly ElementRecord[]): Promise<SceneObject[]> {
    await Fonts.awaitFontsLoaded(records);
    const objects = await makeElements<SceneObject>(records);
    await Promise.all(objects.flatMap(videosIn).map((video) => showVideo(video)));
    return objects;
  }

  /** The video of a file as it shows before it is played. */
  static getFirstFrame(
    src: string,
    request: Omit<VideoRequest, 'url' | 'currentTime'>,
  ): Promise<HTMLVideoElement> {
    const url = `${src}#t=${FIRST_MOMENT}`;
    return shownVideo({ ...request, url, currentTime: FIRST_MOMENT });
  }

  /** A paused video at the moment that is asked for; after ten seconds it comes as it is. */
  static getVideoElement(request: VideoRequest): Promise<HTMLVideoElement> {
    const kept = CanvasHelper.videoElemObjects.get(request.url);
    return kept ? showMoment(kept, request.currentTime ?? 0) : loadVideo(request);
  }
}

/** Older pages keep of their background picture only what it takes to place it. */
const asPicture = (background: unknown): unknown =>
  background && typeof background === 'object' && !('type' in background)
    ? { ...background, type: 'image' }
    : background;

/** GIF records, in groups too, as records of the class that plays them. */
export function asSprite(record: ElementRecord): ElementRecord {
  // A sprite has no tiles: a repeated one stays the pattern of its first frame.
  if (record.qtvMineType === 'image/gif' && record.type !== 'imagePattern') {
    // Where it has its frames, a video that the record names as well is not waited for.
    const videoSrc = record.spriteSrc ? undefined : record.videoSrc;
    return { ...record, type: 'sprite', videoSrc };
  }
  return record.objects ? { ...record, objects: record.objects.map(asSprite) } : record;
}

const videosIn = (object: SceneObject): FabricImage[] => {
  // A record that has the key without a file is that of a picture, which would lose its own.
  if (object instanceof FabricImage) return object.videoSrc ? [object] : [];
  return object.isType('group') ? (object as Group).getObjects().flatMap(videosIn) : [];
};

async function showVideo(picture: FabricImage, isTelling = CanvasHelper.showsTellingMoments): Promise<void> {
  const { id, videoSrc, width, height } = picture;
  const currentTime = Number(picture.qtvCurrentTime) || 0;
  const request = { id, url: `${videoSrc}#t=${currentTime}`, width, height, currentTime };
  picture.setElement(await shownVideo(request, isTelling), { width, height });
  picture.set({ dirty: true });
}

interface Moment extends VideoRequest {
  currentTime: number;
}

const shownVideo = (
  request: Moment,
  isTelling = CanvasHelper.showsTellingMoments,
): Promise<HTMLVideoElement> => (isTelling ? tellingVideo(request) : CanvasHelper.getVideoElement(request));

/** How many seconds later videos are looked at that show next to nothing, as before a fade. */
const LATER = [1, 2, 4, 8];

/** How many seconds after its moment a video has something to see. */
const telling = new Map<string, Promise<number>>();

/** A video at its moment, or at a later one that tells more. */
async function tellingVideo(request: Moment): Promise<HTMLVideoElement> {
  const show = (later: number): Promise<HTMLVideoElement> =>
    CanvasHelper.getVideoElement({ ...request, currentTime: request.currentTime + later });
  const search = async (): Promise<number> => {
    const video = await show(0);
    let shown = 0;
    for (const later of LATER) {
      const isThere = request.currentTime + later < video.duration;
      if (!isThere || !isPlain(video)) break;
      await show(later);
      shown = later;
    }
    return shown;
  };
  if (!telling.has(request.url)) telling.set(request.url, search());
  return show(await telling.get(request.url)!);
}

/** Resolves with the first of these events, or after the limit. */
function firstOf(limit: number, ...events: [EventTarget, string][]): Promise<string> {
  const { promise, resolve } = Promise.withResolvers<string>();
  const timer = setTimeout(resolve, limit, 'timeout');
  const hear = ({ type }: Event) => resolve(type);
  for (const [target, name] of events) target.addEventListener(name, hear, { once: true });
  return promise.finally(() => {
    clearTimeout(timer);
    for (const [target, name] of events) target.removeEventListener(name, hear);
  });
}

/** A video that was played before stands elsewhere: its moment can be drawn only after the seek. */
async function showMoment(video: HTMLVideoElement, moment: number): Promise<HTMLVideoElement> {
  if (runningVideos.has(video)) return video;
  video.pause();
  if (video.currentTime !== moment) await seek(video, moment, VIDEO_LIMIT);
  return video;
}

/** Videos that are on their way: two pictures of one moment ask for it once. */
const loading = new Map<string, Promise<HTMLVideoElement>>();

function loadVideo(request: VideoRequest): Promise<HTMLVideoElement> {
  const pending = loading.get(request.url);
  if (pending) return pending;
  const video = makeVideo(request);
  const load = untilShown(video, request.currentTime ?? 0).then((shown) => {
    video.pause();
    // The scene library goes by the element's own size.
    if (!video.width) Object.assign(video, { width: video.videoWidth, height: video.videoHeight });
    if (shown) CanvasHelper.videoElemObjects.set(request.url, video);
    else console.warn('video did not load, drawing without it:', request.url);
    return video;
  });
  loading.set(request.url, load);
  return load.finally(() => loading.delete(request.url));
}

function makeVideo({ id = '', url, width = 0, height = 0 }: VideoRequest): HTMLVideoElement {
  const video = document.createElement('video');
  Object.assign(video, { id, width, height, muted: true, loop: true, controls: false });
  video.autoplay = !/firefox/i.test(navigator.userAgent);
  for (const name of ['playsinline', 'webkit-playsinline']) video.setAttribute(name, name);
  Object.assign(video, { preload: 'metadata', crossOrigin: 'anonymous' });
  const source = document.createElement('source');
  Object.assign(source, { src: url, type: 'video/mp4' });
  refuseHuge(video);
  video.append(source);
  return video;
}

/** True when the video shows its moment, false when it can't be had within the limit. */
async function untilShown(video: HTMLVideoElement, moment: number): Promise<boolean> {
  const source = video.querySelector('source')!;
  const failures: [EventTarget, string][] = [
    [source, 'error'],
    [video, 'error'],
  ];
  const started = performance.now();
  if ((await firstOf(VIDEO_LIMIT, [video, 'loadeddata'], ...failures)) !== 'loadeddata') return false;
  // It would play on from there until its picture has come.
  video.pause();
  if (video.currentTime >= moment) {
    await new Promise((resolve) => setTimeout(resolve, SETTLE_TIME));
    return true;
  }
  return seek(video, moment, VIDEO_LIMIT - (performance.now() - started));
}
