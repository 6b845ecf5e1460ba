export interface Pack {
  id: string;
  name: string;
  what: string;
  licence: string;
  /** The folder in which its makers publish it. */
  base: string;
  files: readonly { name: string; bytes: number; sha256: string }[];
  /** The node of the published graph whose output is the result. */
  outputName: string;
  /** The file that we make of it. */
  model: string;
  version: number;
}

/** What people can add to the application's own model. */
export const PACKS: readonly Pack[] = [
  {
    id: 'painterly',
    name: 'Painterly styles',
    what: 'Crayon, doodle, coloured pencil, painting and watercolour in Styles.',
    licence: 'Apache-2.0 · Magenta, Google (arbitrary image stylization)',
    base: 'https://storage.googleapis.com/magentadata/js/checkpoints/style/arbitrary/transformer/',
    files: [
      {
        name: 'tensorflowjs_model.pb',
        bytes: 80_584,
        sha256: '289fc262cef7a3da5346d56a99bded22cb479e19f2cc4af8218213438038687e',
      },
      {
        name: 'weights_manifest.json',
        bytes: 10_228,
        sha256: 'a33994cb7a6d474407083f2e01e2108655e95a9b2c81a6527e7b76513182ae5b',
      },
      {
        name: 'group1-shard1of2',
        bytes: 4_194_304,
        sha256: 'd1a7e5511765b5384e7ccdd0765954c1aff127bc6372533da5740347dd3dab6b',
      },
      {
        name: 'group1-shard2of2',
        bytes: 3_621_336,
        sha256: 'b96885a5c98ec24862459003f5576d24bf8d3c1e6c1cf86e3b4d28190b14d015',
      },
    ],
    outputName: 'transformer/expand/conv3/conv/Sigmoid',
    model: 'transformer.onnx',
    version: 1,
  },
];
