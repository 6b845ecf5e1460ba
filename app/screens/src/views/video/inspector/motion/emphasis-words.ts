/*
 * Puts the timing and the strength of an emphasis into sentences for people. The functions only
 * format: times come from a plan or a clip's window, measures from the strength, and none of them
 * changes anything.
 */
import {
  emphasisWindow,
  isKenBurns,
  kenBurnsPan,
  kenBurnsZoom,
  secs,
  swingDegrees,
  type ClipEmphasis,
  type EmphasisPlan,
  type VisualClip,
} from '@vantelle/design-format/video/index';

/** When an emphasis plays, in a sentence. */
export function whenItPlays(plan: EmphasisPlan): string {
  const { start, end, runEnd, cycle, rounds, delay, kenBurns } = plan;
  const from = delay > 0 ? `After a Delay of ${secs(delay)} at rest, from` : 'From';
  if (kenBurns) {
    const until = delay > 0 ? 'until Goes out' : 'between Comes in and Goes out';
    return `${from} ${secs(start)} to ${secs(end)}, once, ${until}`;
  }
  const times = `${rounds} round${rounds === 1 ? '' : 's'} of ${secs(cycle)}`;
  // With a start of 1, `runEnd` 7 and `end` 8, three rounds of 2 fill the run and the last 1 is
  // named as rest.
  const rest = end > runEnd ? `, then at rest for ${secs(end - runEnd)}` : '';
  return `${from} ${secs(start)} to ${secs(runEnd)}: ${times}${rest}`;
}

/** How far an emphasis goes, for those that people know by a measure. */
export function reachOf({ preset, intensity }: ClipEmphasis): string {
  // Keeps one decimal at most: 0.1234 becomes 12.3 %.
  const percent = (share: number): string => `${Math.round(1000 * share) / 10} %`;
  if (preset === 'swing')
    return `Swings ${Math.round(10 * swingDegrees(intensity)) / 10}° either way, and ends where it started`;
  if (preset === 'zoomIn') return `Grows to ${percent(kenBurnsZoom(intensity))} of its size`;
  if (preset === 'zoomOut') return `Begins at ${percent(kenBurnsZoom(intensity))} of its size`;
  // The zooms have returned by now, so what passes this line is worded as a pan.
  if (!isKenBurns(preset)) return '';
  const side = preset === 'panUp' || preset === 'panDown' ? 'height' : 'width';
  return `Moves by ${percent(kenBurnsPan(intensity))} of the video’s ${side}`;
}

/** Why a clip has no time for an emphasis. */
export function noRoom(clip: VisualClip): string {
  // Doesn't test whether the clip is too short; call it only once that is known.
  const { start, end } = emphasisWindow(clip);
  return (
    `Clip too short for its Comes in and Goes out: Comes in ends at ${secs(start)} and Goes out starts at ${secs(end)}, ` +
    'so there is no time left for Emphasis or its Delay. Shorten them or make the clip longer.'
  );
}
