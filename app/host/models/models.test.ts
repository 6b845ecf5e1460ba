/*
 * Runs real worker processes on tiny networks whose results can be worked out by hand. The tests
 * share one temporary folder and one service, and models are written into that folder as they are
 * needed. `PB` and `WEIGHTS` describe a small painting network in its published form; they serve
 * the painting test, the refusals and the pack that a local server hands out. The expected pixels
 * come from the same arithmetic written out in plain code.
 */
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { createHash } from 'node:crypto';
import { startWorker } from '@vantelle/desktop/system/worker-process';
import { afterAll, expect, onTestFinished, test, vi } from 'vitest';
import { serveHere } from '../../testing/local-server.ts';
import { BackgroundModel } from './background-model.ts';
import { convert } from './graph/convert.ts';
import { modelProto } from './graph/onnx.ts';
import { node, values, weightFile } from './graph/published-graph.fixture.ts';
import { SIDE } from './messages.ts';
import { ModelPacks } from './model-packs.ts';
import { modelHandlers } from './models.ts';

const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'models-test-'));
/**
 * Keeps hold of the processes that the service starts, so that a test can kill the newest one.
 */
const started: ReturnType<typeof startWorker>[] = [];
const service = new BackgroundModel(
  folder,
  path.join(import.meta.dirname, 'worker.ts'),
  (script, argument) => {
    const worker = startWorker(script, argument);
    started.push(worker);
    return worker;
  },
);
// The service stops first, so that its worker no longer uses the folder when it goes.
afterAll(() => {
  service.stop();
  fs.rmSync(folder, { recursive: true });
});

// Half the size and back to it, as the real one does, so that odd sizes come out a pixel larger; then a style's shift.
const PB = Buffer.concat([
  node('picture', 'Placeholder', [], { shape: values.shape(-1, -1, -1, 3) }),
  node('style', 'Placeholder', [], { shape: values.shape(1, 1, 1, 100) }),
  node('edges', 'Const', [], { value: values.whole(0, 0, 0, 1, 0, 1, 0, 0) }),
  node('weights', 'Const'),
  node('pad', 'Pad', ['picture', 'edges']),
  node('halved', 'Conv2D', ['pad', 'weights'], {
    strides: values.list(1, 2, 2, 1),
    padding: values.word('VALID'),
  }),
  ...['scale', 'offset', 'mean', 'variance', 'shift'].map((name) => node(name, 'Const')),
  node('normal', 'FusedBatchNorm', ['halved', 'scale', 'offset', 'mean', 'variance'], {
    epsilon: values.float(0),
    is_training: values.no,
  }),
  node('shape', 'Shape', ['normal']),
  node('two', 'Const', [], { value: values.whole(2) }),
  ...['rows', 'columns'].flatMap((name) => [
    node(`${name}-now`, 'StridedSlice', ['shape']),
    node(name, 'Mul', ['two', `${name}-now`]),
  ]),
  node('size', 'Pack', ['rows', 'columns']),
  node('doubled', 'ResizeNearestNeighbor', ['normal', 'size']),
  node('styled', 'Conv2D', ['style', 'shift'], {
    strides: values.list(1, 1, 1, 1),
    padding: values.word('SAME'),
  }),
  node('sum', 'Add', ['doubled', 'styled']),
  node('result', 'Sigmoid', ['sum']),
]);

/** Takes the upper left pixel of four, with red and blue exchanged. */
const FILTER = Array.from({ length: 2 * 2 * 3 * 3 }, (_, i) => {
  // The weights lie as rows, columns, channels in, channels out, so the last index runs fastest.
  // For i = 2 that gives out 2, from 0 and place 0: red goes to blue with weight 1. Likewise i = 4
  // keeps green and i = 6 takes blue to red; the other 33 weights are 0.
  const out = i % 3;
  const from = Math.floor(i / 3) % 3;
  const place = Math.floor(i / 9);
  return place === 0 && out === 2 - from ? 1 : 0;
});
/**
 * The keys are the names of the `Const` nodes in `PB` that carry no value of their own. In `shift`
 * the first three of 300 weights are 1, so the first number of a style is added to all three
 * channels and the other 99 count for nothing.
 */
const WEIGHTS = weightFile({
  weights: { shape: [2, 2, 3, 3], values: FILTER },
  scale: { shape: [3], values: [4, 4, 4] },
  offset: { shape: [3], values: [1, 1, 1] },
  mean: { shape: [3], values: [0.5, 0.5, 0.5] },
  variance: { shape: [3], values: [4, 4, 4] },
  shift: { shape: [1, 1, 100, 3], values: Array.from({ length: 300 }, (_, i) => (i < 3 ? 1 : 0)) },
});

/**
 * The network's sum for one value: less the mean 0.5, divided by 2, the root of the variance,
 * times the scale 4, plus the offset 1 and the style's shift, then the sigmoid. With a shift of
 * -0.5, 255 gives 1.5 and so 208, and 0 gives -0.5 and so 96.
 */
const painted = (value: number, shift: number): number =>
  Math.round(255 / (1 + Math.exp(-(((value / 255 - 0.5) * 4) / 2 + 1 + shift))));

test('a published network paints as it was drawn up, at the size of the picture', async () => {
  const model = path.join(folder, 'painter.onnx');
  // Odd sides on purpose: with margins a row has 69 columns, which the network pads to 70, halves
  // to 35 and doubles to 70. `withoutMargin` steps by 69, so an output left at 70 would skew the
  // rows.
  const width = 5;
  const height = 3;
  // The 45 values run from 0 to 220 without a repeat, so a pixel or channel taken from the wrong
  // place shows.
  const rgb = Uint8Array.from({ length: width * height * 3 }, (_, i) => (i * 5) % 256);
  // The nines would push the result far off if any number but the first had an effect.
  const style = Array.from({ length: 100 }, (_, i) => (i ? 9 : -0.5));
  const paint = () => service.paint({ model, rgb, width, height, style });

  // The worker forgets a model that it couldn't read, which is why the same path works once the
  // file is there.
  expect(await paint()).toEqual({ error: expect.stringContaining('no such file') });
  fs.writeFileSync(model, convert({ pb: PB, ...WEIGHTS, outputName: 'result:0' }));
  const expected = Array.from({ length: width * height * 3 }, (_, i) => {
    const channel = i % 3;
    const x = Math.floor(i / 3) % width;
    const y = Math.floor(i / 3 / width);
    // Each block of 2 × 2 shows its upper left pixel. The margin of 32 is even, so blocks begin at
    // even rows and columns of the picture too. For i = 21, x is 2 and y is 1: the source is row
    // 0, column 2, blue, which is byte 8 with the value 40.
    return painted(rgb[((y - (y % 2)) * width + x - (x % 2)) * 3 + 2 - channel]!, -0.5);
  });
  const answer = (await paint()) as { rgb: Uint8Array };
  // A difference of 1 is allowed, as the network calculates in 32-bit floats and this test in
  // 64-bit ones.
  expect(Array.from(answer.rgb, (value, i) => Math.abs(value - expected[i]!) <= 1)).not.toContain(false);

  expect(await service.paint({ model, rgb, width, height, style: [1] })).toEqual({
    error: 'bad picture or style',
  });
  // An empty side, a size that needs 60 bytes where there are 45, and a side one pixel over the
  // limit.
  for (const [wide, high] of [
    [0, 3],
    [5, 4],
    [1025, 1024],
  ] as const) {
    expect(await service.paint({ model, rgb, width: wide, height: high, style })).toEqual({
      error: 'expected an RGB picture of at most 1024 × 1024 pixels',
    });
  }
});

test('a picture is painted up to its edges', async () => {
  const inputs = [
    node('picture', 'Placeholder', [], { shape: values.shape(-1, -1, -1, 3) }),
    node('style', 'Placeholder', [], { shape: values.shape(1, 1, 1, 100) }),
  ];
  const plain = { strides: values.list(1, 1, 1, 1), padding: values.word('SAME') };
  // A blur over 5 × 5 pixels whose `SAME` padding takes what lies outside for 0. Without margins a
  // corner of the 40 × 1 picture would see 3 of its 25 cells and come out as 24 instead of 200.
  const blurred = Buffer.concat([
    ...inputs,
    ...['near', 'nothing'].map((name) => node(name, 'Const')),
    node('blurred', 'Conv2D', ['picture', 'near'], plain),
    node('styled', 'Conv2D', ['style', 'nothing'], plain),
    node('result', 'Add', ['blurred', 'styled']),
  ]);
  // Each channel averages itself: the 25 weights add up to 1, so an even colour has to stay as it
  // is.
  const near = Array.from({ length: 5 * 5 * 3 * 3 }, (_, i) =>
    i % 3 === Math.floor(i / 3) % 3 ? 1 / 25 : 0,
  );
  // The style adds zero, but the network keeps its second input, because the worker hands over two
  // tensors by position.
  const weights = weightFile({
    near: { shape: [5, 5, 3, 3], values: near },
    nothing: { shape: [1, 1, 100, 3], values: Array.from({ length: 300 }, () => 0) },
  });
  const model = path.join(folder, 'blurring.onnx');
  fs.writeFileSync(model, convert({ pb: blurred, ...weights, outputName: 'result' }));
  const style = Array.from({ length: 100 }, () => 0);
  // Both have a side shorter than the margin of 32, so mirroring once isn't enough. With a height
  // of 1 all 65 rows repeat row 0.
  for (const [width, height] of [
    [40, 1],
    [7, 50],
  ] as const) {
    const rgb = new Uint8Array(width * height * 3).fill(200);
    expect(await service.paint({ model, rgb, width, height, style })).toMatchObject({ rgb });
  }
});

test('a network that we could only guess at is refused', () => {
  // Nodes can simply be appended, since a graph is a run of fields with no count in front. The
  // output is `last`, which `PB` itself lacks.
  const refusal =
    (...more: Uint8Array[]) =>
    () =>
      convert({ pb: Buffer.concat([PB, ...more]), ...WEIGHTS, outputName: 'last' });
  expect(refusal()).toThrow('missing last');
  expect(refusal(node('last', 'Tanh', ['result']))).toThrow("Tanh isn't supported");
  // The caret marks an input that is waited for but brings no data; even such a one must exist.
  expect(refusal(node('last', 'Relu', ['result', '^gone']))).toThrow('missing gone');
  const resized = node('last', 'ResizeNearestNeighbor', ['result', 'odd']);
  // The size is packed from a constant rather than from a side of the picture, which the
  // conversion doesn't accept.
  expect(refusal(node('odd', 'Pack', ['mean', 'rows']), resized)).toThrow('size from Const');
  // A lone key of field 9 with wire type 3. `fieldsOf` throws on the type before it looks for any
  // content.
  expect(refusal(Uint8Array.of((9 << 3) | 3))).toThrow('wire type 3');
});

test('the background remover answers each in turn, also after it was killed', async () => {
  const rgb = new Uint8Array(3 * SIDE * SIDE).fill(255);
  expect(await service.removeBackground(rgb)).toEqual({ error: 'not-installed' });

  // Its scores are the brightness of a pixel: above 0 is subject.
  const average = { op: 'ReduceMean', inputs: ['in'], output: 'out', attributes: { axes: [1], keepdims: 1 } };
  // The service was given `folder` and finds the model at this path below it; until now it wasn't
  // there, hence the first answer.
  const file = path.join(folder, 'models/birefnet-lite-fp16.onnx');
  fs.mkdirSync(path.dirname(file));
  fs.writeFileSync(
    file,
    modelProto({
      nodes: [average],
      constants: [],
      inputs: [{ name: 'in', dims: [1, 3, SIDE, SIDE] }],
      output: { name: 'out', dims: [1, 1, SIDE, SIDE] },
    }),
  );
  // One byte short of the full picture.
  expect(await service.removeBackground(rgb.subarray(1))).toEqual({ error: 'expected 1024×1024 RGB' });

  // The first pixel turns black and the others stay white, so the mask must hold two different
  // values.
  rgb.fill(0, 0, 3);
  const [first, second] = await Promise.all([service.removeBackground(rgb), service.removeBackground(rgb)]);
  const { mask } = first as { mask: Uint8Array };
  // Black becomes about -2.12, -2.04 and -1.80 after the worker's normalising, on average -1.99,
  // and the sigmoid makes 31 of it. White averages 2.44, which gives 235.
  expect([mask.length, mask[0], mask[1]]).toEqual([SIDE * SIDE, 31, 235]);
  expect(second).toMatchObject({ mask, size: SIDE });

  const running = service.removeBackground(rgb);
  await vi.waitFor(() => expect(started.length).toBeGreaterThan(0));
  // The request is still open here. It has to end with an error that names the signal instead of
  // waiting forever, and the request after it needs a new process.
  started.at(-1)!.kill();
  expect(await running).toEqual({ error: 'the background remover stopped (SIGKILL)' });
  expect(await service.removeBackground(rgb)).toMatchObject({ size: SIDE });
});

test('a pack is installed only from the files that were published', async () => {
  const files: Record<string, Uint8Array> = {
    'tensorflowjs_model.pb': PB,
    'weights_manifest.json': Buffer.from(JSON.stringify(WEIGHTS.manifest)),
    ...WEIGHTS.shards,
  };
  // The server answers from this copy, which the failures tamper with; `files` stays as published
  // and supplies the sizes and hashes.
  const served = { ...files };
  const asked: string[] = [];
  const { base, close } = await serveHere(({ url }, answer) => {
    asked.push(url!.slice(1));
    const file = served[url!.slice(1)];
    answer.writeHead(file ? 200 : 404).end(file);
  });
  onTestFinished(close);
  const pack = {
    id: 'painterly',
    name: 'Painterly styles',
    what: '',
    licence: '',
    version: 1,
    base: `${base}/`,
    files: Object.entries(files).map(([name, bytes]) => ({
      name,
      bytes: bytes.length,
      sha256: createHash('sha256').update(bytes).digest('hex'),
    })),
    outputName: 'result',
    model: 'transformer.onnx',
  };
  const packs = new ModelPacks(path.join(folder, 'packs'), [pack]);
  // Swaps one file, tries the install and puts the file back, so that each failure has a single
  // cause.
  const failure = async (name: string, bytes: Uint8Array | undefined) => {
    served[name] = bytes!;
    const answer = await packs.install('painterly');
    served[name] = files[name]!;
    return answer;
  };
  expect(await failure('weights_manifest.json', undefined)).toEqual({
    error: 'weights_manifest.json: the server answered 404',
  });
  // Without its first byte the file fails on its length.
  expect(await failure('tensorflowjs_model.pb', PB.subarray(1))).toEqual({
    error: `tensorflowjs_model.pb: ${PB.length - 1} bytes, expected ${PB.length}`,
  });
  // Zeros of the right length pass the check of the size; the hash is what tells them apart.
  expect(await failure('weights', new Uint8Array(files.weights!.length))).toEqual({
    error: 'weights: the file is not the one expected',
  });
  // All three attempts failed before the first write, so not even the folder was made.
  expect(fs.existsSync(path.join(folder, 'packs'))).toBe(false);

  asked.length = 0;
  // Both calls share one install: further down, `asked` holds each file once, in the order of the
  // table. `list` and `remove` are called before anything is awaited, while the install is certain
  // to be running.
  const installing = Promise.all([packs.install('painterly'), packs.install('painterly')]);
  expect(packs.list()).toMatchObject([{ installed: false, installing: true }]);
  expect(packs.remove('painterly')).toEqual({ error: 'still installing' });
  expect(await installing).toEqual([{ ok: true }, { ok: true }]);
  expect(asked).toEqual(Object.keys(files));
  expect(packs.list()).toMatchObject([{ installed: true, installing: false }]);
  expect(fs.statSync(packs.modelFile('painterly')!).size).toBeGreaterThan(0);
  expect(packs.modelFile('constructor')).toBeNull();

  const handlers = modelHandlers(service, packs);
  // Twelve bytes are a picture of 2 × 2 pixels with three channels.
  const paint = (style: string) => handlers['image:paint'](new Uint8Array(12), 2, 2, style);
  // This also checks the table of styles, as the worker refuses one that doesn't have 100 numbers.
  for (const style of ['crayon', 'doodle', 'pencil', 'painting', 'watercolour'])
    expect(await paint(style)).toMatchObject({ rgb: { length: 12 } });
  expect(await paint('Watercolour')).toEqual({ error: 'unknown style' });

  expect(packs.remove('painterly')).toEqual({ ok: true });
  expect(packs.installed('painterly')).toBe(false);
  // The worker may still have the network in memory, but the handler looks for the file first.
  expect(await paint('watercolour')).toEqual({ error: 'not-installed' });
});
