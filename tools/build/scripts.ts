import path from 'node:path';
import type { BuildOptions } from 'esbuild';
import { latePackages } from './late-packages.ts';
import { stockKey } from './stock-key.ts';

const root = path.resolve(import.meta.dirname, '..', '..');

/** Packages with parts that can't be compiled in; they are installed beside the application. */
export const OUTSIDE = ['sharp', 'onnxruntime-node', '@resvg/resvg-wasm', '@napi-rs/keyring'];

const shared: BuildOptions = {
  absWorkingDir: root,
  bundle: true,
  metafile: true,
  logLevel: 'warning',
  define: { 'process.env.NODE_ENV': '"production"' },
};

/** It stays readable, because its stack traces go into the log that people send. */
const host = (folder: string, debug: boolean): BuildOptions => ({
  ...shared,
  entryPoints: {
    main: 'app/host/main.ts',
    'model-worker': 'app/host/models/worker.ts',
    'drawing-worker': 'app/host/drawings/worker.ts',
    'recipe-worker': 'app/host/recipes/worker.ts',
  },
  outdir: folder,
  splitting: true,
  sourcemap: debug && 'linked',
  format: 'esm',
  platform: 'node',
  target: 'node24',
  external: OUTSIDE,
  plugins: [latePackages],
  define: { ...shared.define, __PELLU_PIXABAY_KEY__: JSON.stringify(stockKey()) },
  banner: {
    js: "import { createRequire as requireFrom } from 'node:module'; const require = requireFrom(import.meta.url);",
  },
});

const pageScript = (debug: boolean): BuildOptions => ({
  ...shared,
  format: 'iife',
  target: 'chrome120',
  platform: 'browser',
  minify: !debug,
});

const everyPage = (folder: string, debug: boolean): BuildOptions => ({
  ...pageScript(debug),
  // These run in every page, where a map's address would be one more request.
  sourcemap: debug && 'inline',
  entryPoints: { bridge: 'app/bridge/bridge.ts', page: 'packages/desktop/src/page/index.ts' },
  outdir: folder,
});

const exportPage = (folder: string, debug: boolean): BuildOptions => ({
  ...pageScript(debug),
  sourcemap: debug && 'linked',
  entryPoints: { renderer: 'app/export-page/renderer.ts' },
  outdir: path.join(folder, 'renderer'),
});

/** The pages behind a link and for free templates, which a site serves with the editor and the export page. */
const sharePage = (folder: string, debug: boolean): BuildOptions => ({
  ...pageScript(debug),
  sourcemap: debug && 'linked',
  entryPoints: {
    'share-page': 'app/share-page/share-page.ts',
    'template-page': 'app/share-page/template-page.ts',
  },
  alias: { 'node:zlib': './app/share-page/unpacking.ts' },
  outdir: path.join(folder, 'share'),
});

/** What that page loads with the first video, and of this only what the browser lacks. */
const sharedFilm = (folder: string, debug: boolean): BuildOptions => ({
  ...pageScript(debug),
  sourcemap: debug && 'linked',
  format: 'esm',
  splitting: true,
  chunkNames: 'chunk-[hash]',
  entryPoints: { film: 'app/share-page/film.ts' },
  outdir: path.join(folder, 'share'),
});

/** It runs in the Node that Claude Desktop brings, alone in its folder. */
const claudeProxy = (folder: string): BuildOptions => ({
  ...shared,
  entryPoints: { 'claude-proxy': 'app/host/ai/connectors/claude-proxy.ts' },
  outdir: folder,
  format: 'cjs',
  platform: 'node',
  target: 'node18',
});

/** Everything but the screens; `debug` keeps the pages' scripts readable. */
export const scripts = (folder: string, debug: boolean): BuildOptions[] =>
  [host, claudeProxy, everyPage, exportPage, sharePage, sharedFilm].map((part) => part(folder, debug));
