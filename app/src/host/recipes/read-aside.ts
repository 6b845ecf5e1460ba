import type { Desktop } from '@vantelle/desktop';
import { RECIPE_WORKER } from '../paths.ts';
import { workOn, type RecipeOutcome, type RecipeWork } from './recipe-work.ts';

/** Characters of a recipe that is read before anybody notices. */
const SHORT = 1_000_000;

/** Works on a recipe; a long one is read in a process of its own, so that the window is never kept waiting. */
export function readAside(
  { startWorker }: Pick<Desktop, 'startWorker'>,
  work: RecipeWork,
): Promise<RecipeOutcome> {
  if (work.text.length <= SHORT) return Promise.resolve(workOn(work));
  const worker = startWorker(RECIPE_WORKER, '');
  const { promise, resolve, reject } = Promise.withResolvers<RecipeOutcome>();
  worker.onMessage((outcome) => resolve(outcome as RecipeOutcome));
  worker.onExit(() =>
    reject(new Error('This recipe is too large for this computer. Ask the AI for a smaller one.')),
  );
  worker.post(work);
  return promise.finally(() => worker.kill());
}
