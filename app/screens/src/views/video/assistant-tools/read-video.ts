import { clipEnd, seconds, type VideoProject } from '@vantelle/design-format/video/index';
import { numeric } from '@vantelle/design-format';
import type { ToolAnswer } from '@vantelle/host-bridge';
import { textIn } from '../../../services/tool-calls/arguments.ts';
import { clamp } from '../../../controls/words-and-numbers/rounding.ts';
import { FontChoices } from '../../../shared/studio/font-choices.ts';
import { VideoPlay } from '../state/video-play.ts';
import { inSeconds } from './clip-facts.ts';
import type { VideoCall } from './video-call.ts';

const MOST_FONTS = 200;

/** Pixels on the longer side of a preview. */
const LEAST = 256;
const USUAL = 960;
const MOST = 1600;

const NOTE =
  "Times are in seconds from the start of the video; boxes in video pixels from the top-left corner. Tracks are listed top (front) first. Use a clip's id with the video_ tools. Comes in (in), Emphasis and Goes out (out) never overlap; list_animations gives the animations a clip can have.";

export async function readVideo(video: VideoCall): Promise<ToolAnswer> {
  // Without the names of its fonts it can be read all the same.
  await video
    .get(FontChoices)
    .load()
    .catch(() => {});
  const { project } = video;
  const { name, width, height, aspectRatio, fps, duration, background } = project;
  return {
    kind: 'video',
    name,
    size: { width, height, unit: 'px', aspectRatio },
    fps,
    duration: inSeconds(duration),
    playhead: inSeconds(video.get(VideoPlay).playhead()),
    background,
    tracks: project.tracks.map((track) => ({
      id: track.id,
      kind: track.kind,
      name: track.name,
      locked: track.locked,
      hidden: track.hidden,
      clips: track.clips.map((clip) => video.facts({ clip, track })),
    })),
    note: NOTE,
  };
}

export async function listFonts({ args, get }: VideoCall): Promise<ToolAnswer> {
  const fonts = get(FontChoices);
  await fonts.load();
  const search = (textIn(args, 'search') ?? '').trim().toLowerCase();
  const names = [...new Set(fonts.choices().map(({ name }) => name))].filter((name) =>
    name.toLowerCase().includes(search),
  );
  return {
    fonts: names.slice(0, MOST_FONTS),
    count: names.length,
    note: 'Only these fonts can be used in a video.',
  };
}

/** What a person would want to be mended, in whole words. */
function problemsIn(video: VideoCall, { tracks, duration }: VideoProject): string[] {
  const problems = tracks.flatMap(({ clips }) =>
    clips.flatMap((clip) => [
      ...(clipEnd(clip) > duration ? [`clip ${clip.id} runs past the end of the video`] : []),
      ...(clip.kind === 'text' && video.overflows(clip)
        ? [`text ${clip.id} ("${clip.text.slice(0, 40)}") is taller than its box`]
        : []),
      ...(clip.kind === 'text' && video.leavesPicture(clip)
        ? [`text ${clip.id} ("${clip.text.slice(0, 40)}") can't be seen whole`]
        : []),
    ]),
  );
  return problems.length ? problems : ['none found'];
}

export async function preview(video: VideoCall): Promise<ToolAnswer> {
  const { project, args, studio, get } = video;
  const asked =
    args.at === undefined || args.at === null ? get(VideoPlay).playhead() : seconds(numeric(args.at) ?? 0);
  const at = clamp(asked, 0, project.duration - 1);
  const longest = clamp(Math.round(numeric(args.size) || USUAL), LEAST, MOST);
  const scale = longest / Math.max(project.width, project.height);
  const canvas = document.createElement('canvas');
  canvas.width = Math.max(1, Math.round(project.width * scale));
  canvas.height = Math.max(1, Math.round(project.height * scale));
  try {
    await studio.engine()!.draw(canvas, project, at);
  } catch (failure) {
    throw new Error(
      `The frame could not be drawn: ${failure instanceof Error ? failure.message : String(failure)}`,
      { cause: failure },
    );
  }
  const { width, height } = canvas;
  return {
    image: canvas.toDataURL('image/png'),
    at: inSeconds(at),
    width,
    height,
    problems: problemsIn(video, project),
  };
}
