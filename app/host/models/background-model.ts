/*
 * Puts requests for a worker process in a queue, hands them over one at a time and turns the
 * replies into results. Both public calls check their picture first, then share that queue; a
 * request goes out under a new id and settles when a reply with that id comes or its worker exits.
 * The worker starts with the first request that needs it and goes after an idle time or on `stop`,
 * and a later request starts another. Failures come back as `{ error }` values, not as rejections.
 */
import fs from 'node:fs';
import path from 'node:path';
import type { Desktop, WorkerProcess } from '@vantelle/desktop';
import type { PaintedPicture, RemovedBackground } from '@vantelle/host-bridge';
import { SIDE, type Answer, type Painted, type Removed, type Request } from './messages.ts';

/** After this long without work the worker goes, and its memory with it. */
const IDLE = 120_000;
const MOST_PIXELS = SIDE * SIDE;

/**
 * Spread over the union one member at a time; a plain `Omit` on the whole union would keep only
 * the keys that all its members share.
 */
type Work = Request extends infer R ? (R extends Request ? Omit<R, 'id'> : never) : never;
type Reply = Removed | Painted | { error?: string };

/**
 * An empty error text, or a reply of the other kind, also ends as 'no answer'.
 */
const failureIn = (reply: Reply): { error: string } => ({
  error: ('error' in reply && reply.error) || 'no answer',
});

export interface Painting {
  model: string;
  rgb: Uint8Array;
  width: number;
  height: number;
  style: readonly number[];
}

/**
 * An empty file counts as absent, and so does one that `statSync` throws on.
 */
const hasContent = (file: string): boolean => {
  try {
    return fs.statSync(file).size > 0;
  } catch {
    return false;
  }
};

/** Runs the trained networks one request at a time, in a process that starts when it is needed. */
export class BackgroundModel {
  readonly size = SIDE;
  readonly #file: string;
  #worker: WorkerProcess | null = null;
  #idle: NodeJS.Timeout | undefined;
  #lastId = 0;
  /**
   * The last job in line. It never rejects, because a job catches its own failures; a rejection
   * here would skip every request after it.
   */
  #queue: Promise<unknown> = Promise.resolve();
  readonly #script: string;
  readonly #startWorker: Desktop['startWorker'];
  /**
   * Each request remembers its worker, so that a late exit ends only that worker's requests and
   * not those of its successor.
   */
  readonly #waiting = new Map<number, { worker: WorkerProcess; answer: (reply: Reply) => void }>();

  constructor(assets: string, script: string, startWorker: Desktop['startWorker']) {
    this.#file = path.join(assets, 'models/birefnet-lite-fp16.onnx');
    this.#script = script;
    this.#startWorker = startWorker;
  }

  installed = (): boolean => hasContent(this.#file);

  /** Nobody waits for the worker's end. */
  stop = (): void => {
    clearTimeout(this.#idle);
    const worker = this.#worker;
    // Forgotten before it is killed, so a request that comes before the exit is reported starts a
    // new worker. Requests still waiting are answered by the exit handler.
    this.#worker = null;
    worker?.kill();
  };

  async removeBackground(rgb: Uint8Array): Promise<RemovedBackground | { error: string }> {
    if (!this.installed()) return { error: 'not-installed' };
    if (rgb.length !== 3 * MOST_PIXELS) return { error: `expected ${SIDE}×${SIDE} RGB` };
    const answer = await this.#inTurn({ rgb });
    return 'mask' in answer ? { mask: answer.mask, size: SIDE, ms: answer.ms } : failureIn(answer);
  }

  async paint({ model, rgb, width, height, style }: Painting): Promise<PaintedPicture | { error: string }> {
    const pixels = width * height;
    // Only the area is limited, so a picture may be wider than `SIDE` if it is low enough. The
    // sides are checked one by one because two negative ones would give a positive area.
    const fits = width > 0 && height > 0 && pixels <= MOST_PIXELS && rgb.length === 3 * pixels;
    if (!fits) return { error: `expected an RGB picture of at most ${SIDE} × ${SIDE} pixels` };
    const answer = await this.#inTurn({ kind: 'paint', model, rgb, width, height, style });
    return 'rgb' in answer ? { rgb: answer.rgb, ms: answer.ms } : failureIn(answer);
  }

  #inTurn(work: Work): Promise<Reply> {
    const job = this.#queue.then(async () => {
      // The idle time must not run out during a request, or `stop` would kill the worker at its
      // work.
      clearTimeout(this.#idle);
      try {
        return await this.#ask(work);
      } catch (failure) {
        return { error: (failure as Error).message };
      } finally {
        this.#idle = setTimeout(this.stop, IDLE);
        // A waiting timer alone doesn't keep the process alive.
        this.#idle.unref();
      }
    });
    this.#queue = job;
    return job;
  }

  #ask(work: Work): Promise<Reply> {
    const id = ++this.#lastId;
    const worker = (this.#worker ??= this.#start());
    return new Promise((answer) => {
      this.#waiting.set(id, { worker, answer });
      worker.post({ ...work, id });
    });
  }

  #start(): WorkerProcess {
    const worker = this.#startWorker(this.#script, this.#file);
    worker.onMessage((message) => {
      const { id, ...answer } = message as Answer;
      this.#end(id, answer);
    });
    worker.onExit((code) => {
      if (this.#worker === worker) this.#worker = null;
      // Copied into a list first, since `#end` deletes from the map.
      const left = [...this.#waiting].filter(([, asked]) => asked.worker === worker);
      for (const [id] of left) this.#end(id, { error: `the background remover stopped (${code})` });
    });
    return worker;
  }

  /**
   * An id that no longer waits is passed over, so a second reply changes nothing.
   */
  #end(id: number, reply: Reply): void {
    this.#waiting.get(id)?.answer(reply);
    this.#waiting.delete(id);
  }
}
