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
