import { clipEnd, type FoundClip, type Ticks, type VideoProject } from '@vantelle/design-format/video/index';

/**
 * The clips that somebody means who splits at a tick: the chosen ones there, else those on the same tracks, where the other
 * half of a clip may be chosen that was split before; else all. A chosen one that only touches the tick was split there.
 */
export function clipsToSplit(
  { tracks }: VideoProject,
  chosen: readonly FoundClip[],
  at: Ticks,
): readonly FoundClip[] {
  const under = tracks.flatMap((track) =>
    track.clips.filter((clip) => clip.start < at && at < clipEnd(clip)).map((clip) => ({ track, clip })),
  );
  const own = under.filter(({ clip }) => chosen.some((one) => one.clip.id === clip.id));
  if (own.length) return own;
  const beside = under.filter(({ track }) => chosen.some((one) => one.track.id === track.id));
  const isSplit = chosen.some(({ clip }) => clip.start === at || clipEnd(clip) === at);
  return beside.length || isSplit ? beside : under;
}
