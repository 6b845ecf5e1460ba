import {
  checkProject,
  clipEnd,
  isVisual,
  type TextClip,
  type VideoProject,
  type VisualClip,
} from '@vantelle/design-format/video/index';
import { contrast, READABLE } from './colours.ts';
import { coloursOf } from './recipes.ts';

const showsWith = (text: TextClip, { start, duration }: VisualClip): boolean =>
  start < clipEnd(text) && start + duration > text.start;

/** Whether a clip lies behind the middle of a text. */
function isBehind(text: TextClip, { x, y, width, height }: VisualClip): boolean {
  const across = text.x + text.width / 2;
  const down = text.y + text.height / 2;
  return x <= across && across <= x + width && y <= down && down <= y + height;
}

/** What the words of a text lie on: its own plate, a shape, or all that moves behind it. */
function groundsOf({ tracks, media }: VideoProject, text: TextClip): string[] {
  if (text.background) return [text.background.color];
  const clips = tracks.flatMap((track) => track.clips).filter(isVisual);
  for (const clip of clips.filter((each) => showsWith(text, each) && isBehind(text, each))) {
    if (clip.kind === 'shape' && clip.fill) return [clip.fill];
    if ('media' in clip) return coloursOf(media.find(({ id }) => id === clip.media)?.recipe);
  }
  return [];
}

function unreadable(project: VideoProject, text: TextClip): string[] {
  const bad = groundsOf(project, text).filter((ground) => contrast(text.color, ground) < READABLE);
  return bad.map((ground) => `"${text.text}" can’t be read: ${text.color} on ${ground}.`);
}

/** Everything that keeps a template out of the library. */
export function problemsOf(project: VideoProject): string[] {
  const clips = project.tracks.flatMap((track) => track.clips);
  return [
    ...checkProject(project).map(({ where, problem }) => `${where}: ${problem}.`),
    ...clips.flatMap((clip) => (clip.kind === 'text' ? unreadable(project, clip) : [])),
  ];
}
