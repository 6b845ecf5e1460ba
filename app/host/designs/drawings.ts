import { setImmediate } from 'node:timers/promises';
import { kindOf } from '@vantelle/design-format';
import type { VideoClip, VideoProject } from '@vantelle/design-format/video/index';
import type { HostContext } from '../../base/context.ts';
import { drawnDesign } from '../../base/documents/drawn-design.ts';
import { filmWithFiles, isGone } from '../../base/documents/film-document.ts';
import { drawThumbnail } from '../../exports/covers.ts';
import type { ExportPage } from '../../exports/pages/export-page.ts';

type Drawing = (page: ExportPage) => Promise<unknown>;

/** Moments of a video in its order. Whatever shows together at any time does so at one of them. */
export function fullMoments({ tracks }: VideoProject): number[] {
  const changes = tracks
    .flatMap(({ clips }) => clips)
    .flatMap(({ start, duration }) => [
      { at: start, isEnd: false },
      { at: start + duration, isEnd: true },
    ])
    .toSorted((one, other) => one.at - other.at || Number(other.isEnd) - Number(one.isEnd));
  // Halfway between the last start and the first end, what comes in or goes out can be seen.
  return changes.flatMap(({ at, isEnd }, index) => {
    const next = changes[index + 1];
    return !isEnd && next?.isEnd ? [Math.floor((at + next.at) / 2)] : [];
  });
}

/** The video with nothing but what shows at a moment: the whole of a long one would have to be sent for each. */
function showingAt(project: VideoProject, ticks: number): VideoProject {
  const gone = new Set(project.media.filter(isGone).map(({ id }) => id));
  const isShown = (clip: VideoClip): boolean =>
    clip.start <= ticks && ticks <= clip.start + clip.duration && !('media' in clip && gone.has(clip.media));
  const tracks = project.tracks.map((track) => ({ ...track, clips: track.clips.filter(isShown) }));
  const used = new Set(
    tracks.flatMap(({ clips }) => clips.flatMap((clip) => ('media' in clip ? clip.media : []))),
  );
  return { ...project, tracks, media: project.media.filter(({ id }) => used.has(id)) };
}

/** The longer side of a video on its stage, in pixels. */
const STAGE = 1024;

function drawingsOfFilm({ timeline: project, fontUrls }: ReturnType<typeof filmWithFiles>): Drawing[] {
  const scale = Math.min(1, STAGE / Math.max(project.width, project.height));
  const [width, height] = [project.width, project.height].map((side) => Math.ceil(scale * side)) as [
    number,
    number,
  ];
  return fullMoments(project).map(
    (ticks) => (page) =>
      page.call('videoProjectFrame', { project: showingAt(project, ticks), fontUrls, ticks, width, height }),
  );
}

/** What a window shows of a design, one by one: its pages, or the moments of a video. */
export async function drawingsOf(host: HostContext, id: string): Promise<Drawing[]> {
  const stored = host.vault.get(id);
  // Reading a long one takes a while, and so does each of the next steps.
  await setImmediate();
  const document = stored && drawnDesign(host.vault, id, stored.document);
  if (!document) return [];
  await setImmediate();
  if (kindOf(document) === 'video') return drawingsOfFilm(filmWithFiles(host, document));
  return document.pages.map((_, index) => (page) => drawThumbnail(page, document, index));
}
