/** How many steps back are kept. */
export const HISTORY_LIMIT = 200;

/** The steps of a project that is edited in a studio. Its records never change: an edit makes new ones. */
export interface ProjectHistory<Project> {
  /** Oldest first. */
  past: readonly Project[];
  present: Project;
  /** What was taken back, the next to come first. */
  future: readonly Project[];
}

export const startHistory = <Project>(present: Project): ProjectHistory<Project> => ({
  past: [],
  present,
  future: [],
});

/** One more step. */
export const commit = <Project>(
  { past, present }: ProjectHistory<Project>,
  next: Project,
): ProjectHistory<Project> => ({
  past: [...past, present].slice(-HISTORY_LIMIT),
  present: next,
  future: [],
});

/** Puts another project in the place of the present one, without a step. */
export const amend = <Project>(
  history: ProjectHistory<Project>,
  present: Project,
): ProjectHistory<Project> => ({ ...history, present });

/** One step back; the same history at its beginning. */
export function stepBack<Project>(history: ProjectHistory<Project>): ProjectHistory<Project> {
  const { past, present, future } = history;
  return past.length
    ? { past: past.slice(0, -1), present: past.at(-1)!, future: [present, ...future] }
    : history;
}

/** One step forward again; the same history at its end. */
export function stepForward<Project>(history: ProjectHistory<Project>): ProjectHistory<Project> {
  const { past, present, future } = history;
  return future.length ? { past: [...past, present], present: future[0]!, future: future.slice(1) } : history;
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;

/** Whether two values say the same. Steps share most of their records, so that is soon known. */
export function isSame(one: unknown, other: unknown): boolean {
  if (Object.is(one, other)) return true;
  if (!isRecord(one) || !isRecord(other) || Array.isArray(one) !== Array.isArray(other)) return false;
  const keys = Object.keys(one);
  return (
    keys.length === Object.keys(other).length &&
    keys.every((key) => Object.hasOwn(other, key) && isSame(one[key], other[key]))
  );
}

const withoutRepeats = <Project>(steps: readonly Project[]): Project[] =>
  steps.filter((step, place) => place === 0 || !isSame(step, steps[place - 1]));

/** Changes the project in every step, so that undo doesn't bring back what was. Steps that no longer differ become one. */
export function inEveryStep<Project>(
  { past, present, future }: ProjectHistory<Project>,
  change: (project: Project) => Project,
): ProjectHistory<Project> {
  const now = change(present);
  return {
    past: withoutRepeats([...past.map(change), now]).slice(0, -1),
    present: now,
    future: withoutRepeats([now, ...future.map(change)]).slice(1),
  };
}
