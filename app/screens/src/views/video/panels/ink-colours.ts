import type { VideoProject } from '@vantelle/design-format/video/index';
import type { ColourGroup } from '../../../controls/colour/colour-groups.ts';

/** With the button for any colour they fill two rows. */
const CASE = [
  ...['#1a1a1a', '#7a7a7a', '#ffffff', '#e0322c', '#f5821f'],
  ...['#f7d046', '#3fa34d', '#1b74e4', '#9b3fc1'],
];
const MOST = 10;

const PLAIN = /^#[\da-f]{6}$/i;

/** The colours of a video's words and drawings, each once. */
export function usedColours({ tracks }: Pick<VideoProject, 'tracks'>): string[] {
  const all = tracks.flatMap(({ clips }) =>
    clips.flatMap((clip) => {
      if (clip.kind === 'text') return clip.color;
      if (clip.kind !== 'shape') return [];
      return [clip.fill, clip.stroke?.color, ...(clip.strokes ?? []).map(({ color }) => color)];
    }),
  );
  const plain = all.filter((colour): colour is string => typeof colour === 'string' && PLAIN.test(colour));
  return [...new Set(plain.map((colour) => colour.toLowerCase()))].slice(0, MOST);
}

/** What the pens are offered: any colour, the usual ones, and those of the video. */
export function inkColours(project: VideoProject | null): ColourGroup[] {
  const used = project ? usedColours(project) : [];
  return [
    { id: 'pens', custom: true, colours: CASE },
    ...(used.length ? [{ id: 'used', title: 'In this video', colours: used }] : []),
  ];
}
