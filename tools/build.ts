// npm run build: everything that the application runs, into app/dist.
import { spawn } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import { build, type BuildOptions } from 'esbuild';

const root = path.resolve(import.meta.dirname, '..');
const dist = path.join(root, 'app', 'dist');
const release = process.argv.includes('--release');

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
    outdir: 'app/dist',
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
    outdir: 'app/dist',
  });

async function renderer(): Promise<void> {
  await build({
    ...pageScript,
    entryPoints: { renderer: 'app/src/renderer/renderer.ts' },
    outdir: 'app/dist/renderer',
  });
  fs.copyFileSync(path.join(root, 'app/src/renderer/index.html'), path.join(dist, 'renderer', 'index.html'));
}

/** The screens, by Angular's own builder; it writes into app/dist/editor. */
const editor = (): Promise<void> =>
  new Promise((resolve, reject) => {
    const configuration = release ? 'production' : 'development';
    const building = spawn('npx', ['--no-install', 'ng', 'build', '--configuration', configuration], {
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
