/** How far two places are from each other, or its square. */
type Gap<Place> = (one: Place, other: Place) => number;

/** Which of the centres is nearest to a place. */
export function nearestOf<Place>(centres: readonly Place[], place: Place, gap: Gap<Place>): number {
  let [nearest, least] = [0, Infinity];
  for (let at = 0; at < centres.length; at++) {
    const away = gap(centres[at]!, place);
    if (away < least) [nearest, least] = [at, away];
  }
  return nearest;
}

/** Samples by the centre that is nearest to each: the middle of each group, and how many are in it. */
export function groupsRound<Place extends readonly number[]>(
  centres: readonly Place[],
  samples: readonly Place[],
  gap: Gap<Place>,
): { mean: Place; size: number }[] {
  const groups = centres.map((centre) => ({ sums: centre.map(() => 0), size: 0 }));
  for (const sample of samples) {
    const group = groups[nearestOf(centres, sample, gap)]!;
    for (let at = 0; at < sample.length; at++) group.sums[at]! += sample[at]!;
    group.size++;
  }
  return groups.map(({ sums, size }, at) => ({
    mean: size ? (sums.map((sum) => sum / size) as readonly number[] as Place) : centres[at]!,
    size,
  }));
}
