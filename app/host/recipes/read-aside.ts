import { setImmediate } from 'node:timers/promises';
import type { Desktop, WorkerProcess } from '@vantelle/desktop';
import { RECIPE_WORKER } from '../../base/paths.ts';
import { workOn, type RecipeOutcome, type RecipeWork } from './recipe-work.ts';
import type { Message } from './worker.ts';

/** Characters of a recipe that is read before anybody notices. */
const SHORT = 100_000;

const TOO_LARGE = 'This recipe is too large for this computer. Ask the AI for a smaller one.';

type Rest = Omit<RecipeWork, 'text'>;

/** Works on a recipe, whose text comes in parts; a long one is read in a process of its own, so that nobody waits for it. */
export function readAside(
  { startWorker }: Pick<Desktop, 'startWorker'>,
  parts: readonly string[],
  rest: Rest,
): Promise<RecipeOutcome> {
  const length = parts.reduce((sum, part) => sum + part.length, 0);
  if (length <= SHORT) return Promise.resolve(workOn({ ...rest, text: parts.join('') }));
  const worker = startWorker(RECIPE_WORKER, '');
  const { promise, resolve, reject } = Promise.withResolvers<RecipeOutcome>();
  worker.onMessage((outcome) => resolve(outcome as RecipeOutcome));
  worker.onExit(() => reject(new Error(TOO_LARGE)));
  void handOver(worker, [...parts, rest]);
  return promise.finally(() => worker.kill());
}

async function handOver(worker: WorkerProcess, messages: readonly Message[]): Promise<void> {
  for (const message of messages) {
    worker.post(message);
    await setImmediate();
  }
}
