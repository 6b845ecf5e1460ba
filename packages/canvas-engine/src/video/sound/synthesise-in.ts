import type { SoundRecipe } from '@vantelle/design-format/video/index';
import type { Synthesise } from '../generated-sound.ts';
import type { SoundPart } from '../sound.ts';

/** A part of a sound that a page asks its worker for; the samples are the answer. */
export interface SoundRequest {
  recipe: SoundRecipe;
  seconds: number;
  part: SoundPart;
}

type Samples = Float32Array<ArrayBuffer>;

export interface HiredSynthesiser {
  synthesise: Synthesise;
  /** Lets the worker go, once it has made what was asked for. */
  dismiss(): void;
}

/** Makes generated sounds in a worker, which is hired for the first one. */
export function synthesiseIn(hire: () => Worker): HiredSynthesiser {
  let worker: Worker | undefined;
  let isDismissed = false;
  /** Those who wait, in the order in which they asked. */
  const waiting: PromiseWithResolvers<Samples>[] = [];
  const letGo = (): void => {
    worker?.terminate();
    worker = undefined;
  };
  const start = (): Worker => {
    const hired = hire();
    hired.onmessage = ({ data }: MessageEvent<Samples>) => {
      waiting.shift()?.resolve(data);
      if (isDismissed && !waiting.length) letGo();
    };
    hired.onerror = ({ message }) => {
      letGo();
      for (const { reject } of waiting.splice(0)) reject(new Error(message));
    };
    return hired;
  };
  return {
    synthesise(recipe, seconds, part) {
      const answer = Promise.withResolvers<Samples>();
      waiting.push(answer);
      worker ??= start();
      worker.postMessage({ recipe, seconds, part } satisfies SoundRequest);
      return answer.promise;
    },
    dismiss() {
      isDismissed = true;
      if (!waiting.length) letGo();
    },
  };
}
