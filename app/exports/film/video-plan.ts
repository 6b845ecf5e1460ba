import {
  canBe,
  kindOf,
  MAX_PAGE_SECONDS,
  USUAL_VIDEO_SIDE,
  videoSize,
  videoTiming,
  type KindWith,
  type ResolvedDocument,
  type Size,
} from '@vantelle/design-format';
import { readCollage, videoSeconds } from '@vantelle/design-format/collage/index';
import { FRAME_RATES, readProject, toSeconds } from '@vantelle/design-format/video/index';
import type { FormatOptions } from '@vantelle/host-bridge';
import type { VideoForm } from '../../export-page/film/encoder.ts';
import type { Stretch } from '../../export-page/film/film.ts';

/** Without a size, a video has the design's own, and enough for a post. */
export type VideoWishes = Partial<FormatOptions<'video'>>;

export interface VideoPlan {
  form: Omit<VideoForm, 'codec'>;
  seconds: number;
  frames: number;
  /** Parts that can be filmed side by side. */
  stretches: Stretch[];
}

/** The longest film, a song that is waited for included. */
const MAX_FILM_SECONDS = 900;

/**
 * Each stretch begins with a whole picture, which takes more of the file than the changes after it; short ones let more
 * pages film side by side, and tell sooner how far the film is.
 */
const STRETCH_SECONDS = 1;

/** Bits a second: enough that nobody sees the compression. */
const bitrateOf = ({ width, height }: Size, fps: number): number =>
  Math.round(Math.min(40e6, Math.max(2e6, width * height * fps * 0.12)));

/** What a document's film is by itself. */
interface FilmFacts {
  size: Size;
  seconds: number;
  /** Frames a second, where the document says so. */
  fps?: number;
  /** Seconds of a stretch, where longer ones take less work. */
  stretch?: number;
}

function designFacts(doc: ResolvedDocument, { wholeSong = false }: VideoWishes): FilmFacts {
  const { seconds, held } = videoTiming(doc, { wholeSong });
  const played = Math.round((seconds - held) * 100) / 100;
  if (played > MAX_PAGE_SECONDS)
    throw new Error(`The pages last ${played} s, and a video may last 5 minutes. Shorten some of them.`);
  if (seconds > MAX_FILM_SECONDS)
    throw new Error('With the whole song the video would be longer than 15 minutes. Export it without.');
  return { size: doc, seconds };
}

/** Opening a clip in the middle takes as long as drawing many frames. Whole pictures come every two seconds in it. */
const FOOTAGE_STRETCH_SECONDS = 4;

function projectFacts({ timeline }: ResolvedDocument, { fps }: VideoWishes): FilmFacts {
  const project = readProject(timeline);
  const { tracks, duration, exportSettings } = project;
  if (!(duration > 0)) throw new Error('The video has no length yet. Put something into it first.');
  const hasFootage = tracks.some(({ clips }) => clips.some(({ kind }) => kind === 'video'));
  return {
    size: project,
    seconds: toSeconds(duration),
    fps: fps ?? FRAME_RATES.find((rate) => rate === exportSettings?.fps) ?? 30,
    stretch: hasFootage ? FOOTAGE_STRETCH_SECONDS : STRETCH_SECONDS,
  };
}

/** Each page that films a stretch cuts the collage's pages in it into pictures, which takes as long as many frames. */
const COLLAGE_STRETCH_SECONDS = 4;

function collageFacts({ collage }: ResolvedDocument): FilmFacts {
  const project = readCollage(collage);
  return { size: project, seconds: videoSeconds(project), stretch: COLLAGE_STRETCH_SECONDS };
}

/** Length and size of each kind of document that can be filmed; `FILM_KINDS` knows how it is drawn. */
const FILM_FACTS: Record<KindWith<'film'>, (doc: ResolvedDocument, wishes: VideoWishes) => FilmFacts> = {
  design: designFacts,
  video: projectFacts,
  collage: collageFacts,
};

const factsOf = (doc: ResolvedDocument, wishes: VideoWishes): FilmFacts => {
  const kind = kindOf(doc);
  if (!canBe(kind, 'film')) throw new Error(`A ${kindOf(doc)} can’t be written as a video yet.`);
  return FILM_FACTS[kind](doc, wishes);
};

/** What a document's video will be; refuses one that would be too long. */
export function planVideo(doc: ResolvedDocument, wishes: VideoWishes): VideoPlan {
  const { size: own, seconds, fps = wishes.fps ?? 30, stretch = STRETCH_SECONDS } = factsOf(doc, wishes);
  const usual = Math.max(USUAL_VIDEO_SIDE, Math.min(own.width, own.height));
  const size = videoSize(own, wishes.shortSide ?? usual);
  // A hundredth of a frame is none: 0.1 s three times is a little more than 0.3 s.
  const frames = Math.max(1, Math.ceil(seconds * fps - 0.01));
  const length = stretch * fps;
  const stretches = Array.from({ length: Math.ceil(frames / length) }, (_, index) => ({
    from: index * length,
    until: Math.min(frames, (index + 1) * length),
  }));
  return { form: { ...size, fps, bitrate: bitrateOf(size, fps) }, seconds, frames, stretches };
}
