// npm run build: everything that the application runs, into app/dist or, with --out, another folder of app.
import { spawn } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import { parseArgs } from 'node:util';
import { build, type BuildOptions } from 'esbuild';

const root = path.resolve(import.meta.dirname, '..');
const { release, out } = parseArgs({
  options: { release: { type: 'boolean' }, out: { type: 'string', default: path.join(root, 'app/dist') } },
}).values;
const dist = path.resolve(out);

const shared: BuildOptions = {
  absWorkingDir: root,
  bundle: true,
  minify: release,
  sourcemap: release ? false : 'linked',
  logLevel: 'warning',
  define: { 'process.env.NODE_ENV': '"production"' },
};
const pageScript: BuildOptions = { ...shared, format: 'iife', target: 'chrome120', platform: 'browser' };

/** Packages with parts that can't be compiled in; they are installed beside the application. */
const OUTSIDE = ['sharp'];

const host = (): Promise<unknown> =>
  build({
    ...shared,
    entryPoints: { main: 'app/src/main.ts' },
    outdir: dist,
    format: 'esm',
    platform: 'node',
    target: 'node24',
    external: OUTSIDE,
    banner: {
      js: "import { createRequire as requireFrom } from 'node:module'; const require = requireFrom(import.meta.url);",
    },
  });

const pageScripts = (): Promise<unknown> =>
  build({
    ...pageScript,
    // These run in every page, where a map's address would be one more request.
    sourcemap: release ? false : 'inline',
    entryPoints: { bridge: 'app/src/bridge/bridge.ts', page: 'packages/desktop/src/page/index.ts' },
    outdir: dist,
  });

async function renderer(): Promise<void> {
  await build({
    ...pageScript,
    entryPoints: { renderer: 'app/src/renderer/renderer.ts' },
    outdir: path.join(dist, 'renderer'),
  });
  fs.copyFileSync(path.join(root, 'app/src/renderer/index.html'), path.join(dist, 'renderer', 'index.html'));
}

/** The screens, by Angular's own builder. It puts them into a folder of its own making below the one that it is given. */
async function editor(): Promise<void> {
  const built = path.join(dist, 'screens');
  await buildScreens(built);
  fs.renameSync(path.join(built, 'browser'), path.join(dist, 'editor'));
  fs.rmSync(built, { recursive: true });
}

const buildScreens = (folder: string): Promise<void> =>
  new Promise((resolve, reject) => {
    const configuration = release ? 'production' : 'development';
    const given = ['--configuration', configuration, '--output-path', folder];
    const building = spawn('npx', ['--no-install', 'ng', 'build', ...given], {
      cwd: path.join(root, 'apps', 'editor-ui'),
      stdio: ['ignore', 'pipe', 'inherit'],
      shell: process.platform === 'win32',
      env: { ...process.env, NG_CLI_ANALYTICS: 'false' },
    });
    let output = '';
    building.stdout.on('data', (part) => (output += part));
    building.on('error', reject);
    building.on('exit', (code) => {
      if (code === 0) return resolve();
      console.error(output);
      reject(new Error('The editor could not be built.'));
    });
  });

const assets = (): void =>
  fs.cpSync(path.join(root, 'app', 'assets'), path.join(dist, 'assets'), { recursive: true });

const started = performance.now();
fs.rmSync(dist, { recursive: true, force: true });
fs.mkdirSync(dist, { recursive: true });
assets();
await Promise.all([host(), pageScripts(), renderer(), editor()]);
console.log(`built in ${((performance.now() - started) / 1000).toFixed(1)} s`);
