// What published packages leave out about licences: whose they are, and what they carry of others.

/** Who has the rights in packages that bring no text of their licence. */
export const HOLDERS: Readonly<Record<string, string>> = {
  '@resvg/resvg-wasm': 'Copyright (c) 2021-present yisibl',
  brotli: 'Copyright (c) Devon Govett\nCopyright 2013 Google Inc.',
  dfa: 'Copyright (c) Devon Govett',
  'onnxruntime-common': 'Copyright (c) Microsoft Corporation',
  'onnxruntime-node': 'Copyright (c) Microsoft Corporation',
  saxes:
    'Copyright (c) Contributors\nCopyright (c) Isaac Z. Schlueter and Contributors\nCopyright Mathias Bynens',
};

/** Packages that hold the packages they depend on in files of their own. */
export const BUNDLES = new Set(['tar']);

/** A licence by its name in `licences`, and for those that ask for it, whose it is. */
export type Right = readonly [licence: string, holder?: string];

const REIZNER = 'Copyright (c) 2020 Yevhenii Reizner';
const DROPBOX = 'Copyright (c) 2016 Dropbox, Inc.';

/** The parts in Rust that the drawer of SVG files is made of. Those that leave the choice are taken under the Apache License. */
export const RUST_PARTS: Readonly<Record<string, Right>> = {
  adler32: ['Zlib', 'Copyright (c) 2015-2020 Remi Rampin, 1995-2013 Jean-loup Gailly and Mark Adler'],
  'alloc-no-stdlib': ['BSD-3-Clause', DROPBOX],
  arrayvec: ['Apache-2.0'],
  base64: ['Apache-2.0'],
  bitvec: ['MIT', 'Copyright (c) 2018 myrrlyn (Alexander Payne)'],
  'brotli-decompressor': ['BSD-3-Clause', DROPBOX],
  bytemuck: ['Apache-2.0'],
  bytes: ['MIT', 'Copyright (c) 2015 Carl Lerche'],
  'data-url': ['Apache-2.0'],
  deflate: ['Apache-2.0'],
  flate2: ['Apache-2.0'],
  fontdb: ['MIT', REIZNER],
  gif: ['Apache-2.0'],
  hashbrown: ['Apache-2.0'],
  imagesize: ['MIT', 'Copyright (c) 2020-2022 Maid Dog'],
  'jpeg-decoder': ['Apache-2.0'],
  kurbo: ['Apache-2.0'],
  miniz_oxide: ['Apache-2.0'],
  pathfinder_content: ['Apache-2.0'],
  png: ['Apache-2.0'],
  rctree: ['MIT', 'Copyright (c) 2018 Simon Sapin, Yevhenii Reizner'],
  roxmltree: ['Apache-2.0'],
  rustybuzz: ['MIT', `Copyright (c) HarfBuzz developers\n${REIZNER}`],
  serde_json: ['Apache-2.0'],
  simplecss: ['Apache-2.0'],
  slotmap: ['Zlib', 'Copyright (c) 2018 Orson Peters'],
  smallvec: ['Apache-2.0'],
  svgtypes: ['Apache-2.0'],
  'tiny-skia': ['BSD-3-Clause', `Copyright (c) 2011 Google Inc.\n${REIZNER}`],
  'tiny-skia-path': ['BSD-3-Clause', `Copyright (c) 2011 Google Inc.\n${REIZNER}`],
  tinyvec: ['Apache-2.0'],
  'ttf-parser': ['Apache-2.0'],
  'unicode-bidi': ['Apache-2.0'],
  'unicode-general-category': ['Apache-2.0'],
  weezl: ['Apache-2.0'],
  xmlparser: ['Apache-2.0'],
  xmlwriter: ['MIT', 'Copyright (c) 2019 Yevhenii Reizner'],
};
