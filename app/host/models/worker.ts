// A process of its own that runs the trained networks: a run keeps every core busy for seconds, and when the runtime
// crashes it takes only this process with it. Its argument is the file of the background remover.
import fs from 'node:fs/promises';
import { InferenceSession, Tensor } from 'onnxruntime-node';
import { widened, withMargin, withoutMargin } from './margin.ts';
import { SIDE, STYLE_LENGTH, type Answer, type Painted, type Removed, type Request } from './messages.ts';

/** What the background remover was trained with, for red, green and blue. */
const MEANS = [0.485, 0.456, 0.406];
const DEVIATIONS = [0.229, 0.224, 0.225];

const loaded = new Map<string, Promise<InferenceSession>>();

/** Reads a model once. One that can't be read is tried again the next time. */
function modelOf(file: string): Promise<InferenceSession> {
  const known = loaded.get(file);
  if (known) return known;
  const session = fs.readFile(file).then((bytes) =>
    InferenceSession.create(bytes, {
      graphOptimizationLevel: 'all',
      enableCpuMemArena: false,
      enableMemPattern: false,
      logSeverityLevel: 3,
    }),
  );
  loaded.set(file, session);
  session.catch(() => loaded.delete(file));
  return session;
}

async function run(model: InferenceSession, ...inputs: Tensor[]): Promise<Float32Array> {
  const outputs = await model.run(
    Object.fromEntries(inputs.map((input, i) => [model.inputNames[i]!, input])),
  );
  return outputs[model.outputNames[0]!]!.data as Float32Array;
}

async function removeBackground(rgb: Uint8Array): Promise<Omit<Removed, 'ms'>> {
  const model = await modelOf(process.argv[2]!);
  const pixels = SIDE * SIDE;
  const planes = new Float32Array(3 * pixels);
  for (let channel = 0; channel < 3; channel++) {
    for (let i = 0; i < pixels; i++) {
      planes[channel * pixels + i] =
        ((rgb[i * 3 + channel] ?? 0) / 255 - MEANS[channel]!) / DEVIATIONS[channel]!;
    }
  }
  const scores = await run(model, new Tensor('float32', planes, [1, 3, SIDE, SIDE]));
  return {
    mask: Uint8Array.from({ length: pixels }, (_, i) => Math.round(255 / (1 + Math.exp(-scores[i]!)))),
  };
}

async function paint({
  rgb,
  model: file,
  width,
  height,
  style,
}: Extract<Request, { kind: 'paint' }>): Promise<Omit<Painted, 'ms'>> {
  const model = await modelOf(file);
  if (rgb?.length !== width * height * 3 || style?.length !== STYLE_LENGTH)
    throw new Error('bad picture or style');
  const colours = await run(
    model,
    new Tensor('float32', withMargin(rgb, width, height), [1, widened(height), widened(width), 3]),
    new Tensor('float32', Float32Array.from(style), [1, 1, 1, STYLE_LENGTH]),
  );
  return { rgb: withoutMargin(colours, width, height) };
}

process.on('message', async (request: Request) => {
  const started = performance.now();
  const answer: Answer = await (
    request.kind === 'paint' ? paint(request) : removeBackground(request.rgb)
  ).then(
    (result) => ({ id: request.id, ...result, ms: Math.round(performance.now() - started) }),
    (failure: Error) => ({ id: request.id, error: failure.message }),
  );
  process.send!(answer);
});
