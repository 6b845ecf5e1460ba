// npm run build: everything that the application runs, into app/dist or, with --out, another folder of app.
// --debug keeps the pages' scripts readable; --if-changed builds only when a source has changed since the last time.
import { spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import { parseArgs } from 'node:util';
import { build, type BuildOptions } from 'esbuild';

const root = path.resolve(import.meta.dirname, '..');
const { values: choices } = parseArgs({
  options: {
    debug: { type: 'boolean', default: false },
    'if-changed': { type: 'boolean' },
    out: { type: 'string', default: path.join(root, 'app/dist') },
  },
});
const { debug } = choices;
const finished = path.resolve(choices.out);
/** A build that fails leaves the last one as it was. */
const dist = `${finished}-new`;

const shared: BuildOptions = {
  absWorkingDir: root,
  bundle: true,
  logLevel: 'warning',
  define: { 'process.env.NODE_ENV': '"production"' },
};
const pageScript: BuildOptions = {
  ...shared,
  format: 'iife',
  target: 'chrome120',
  platform: 'browser',
  minify: !debug,
};

/** Packages with parts that can't be compiled in; they are installed beside the application. */
const OUTSIDE = ['sharp'];

/** It stays readable, because its stack traces go into the log that people send. */
const host = (): Promise<unknown> =>
  build({
    ...shared,
    entryPoints: { main: 'app/src/main.ts' },
    outdir: dist,
    splitting: true,
    sourcemap: debug && 'linked',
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
    sourcemap: debug && 'inline',
    entryPoints: { bridge: 'app/src/bridge/bridge.ts', page: 'packages/desktop/src/page/index.ts' },
    outdir: dist,
  });

async function renderer(): Promise<void> {
  await build({
    ...pageScript,
    sourcemap: debug && 'linked',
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
    const configuration = debug ? 'development' : 'production';
    const given = ['--configuration', configuration, '--output-path', folder];
    const building = spawn('npx', ['--no-install', 'ng', 'build', ...given], {
      cwd: path.join(root, 'apps', 'editor-ui'),
      stdio: 'pipe',
      shell: process.platform === 'win32',
      env: { ...process.env, NG_CLI_ANALYTICS: 'false' },
    });
    let output = '';
    for (const stream of [building.stdout, building.stderr]) stream.on('data', (part) => (output += part));
    building.on('error', reject);
    building.on('exit', (code) => {
      if (code === 0) return resolve();
      console.error(output);
      reject(
        new Error(output.includes('bundle initial exceeded') ? TOO_MUCH : 'The editor could not be built.'),
      );
    });
  });

const TOO_MUCH = `The window would load too much before the first click: something that it shows at first now imports the editor
or another large part of the program. Load that where it is first used, with LazyEditor, @defer or import(); "The window"
in ARCHITECTURE.md says more.`;

async function assets(): Promise<void> {
  fs.cpSync(path.join(root, 'app', 'assets'), path.join(dist, 'assets'), { recursive: true });
  const { default: sharp } = await import('sharp');
  await sharp(path.join(root, 'apps/editor-ui/src/icon.svg'), { density: 144 })
    .resize(256)
    .toFile(path.join(dist, 'icon.png'));
}

const SOURCES = [
  '{package-lock,tsconfig}.json',
  'tools/build.ts',
  'app/{assets,src}/**/*.*',
  'packages/*/{package.json,src/**/*.*}',
  'apps/editor-ui/{*.json,src/**/*.*}',
];

/** Names, sizes and times of all that a build reads: another text as soon as anything of it has changed. */
function sourcesNow(): string {
  const files = fs.globSync(SOURCES, { cwd: root }).filter((file) => !file.endsWith('.test.ts'));
  const facts = files.toSorted().map((file) => {
    const { size, mtimeMs } = fs.statSync(path.join(root, file));
    return `${file} ${size} ${mtimeMs}`;
  });
  return createHash('sha256').update(facts.join('\n')).digest('hex');
}

const sources = `${sourcesNow()} ${debug}`;
const mark = path.join(finished, 'built-from');
if (choices['if-changed'] && fs.existsSync(mark) && fs.readFileSync(mark, 'utf8') === sources) process.exit();

const started = performance.now();
if (choices['if-changed']) console.log('Building Vantelle …');
fs.rmSync(dist, { recursive: true, force: true });
fs.mkdirSync(dist, { recursive: true });
await Promise.all([assets(), host(), pageScripts(), renderer(), editor()]).catch((failure: Error) => {
  console.error(failure.message);
  process.exit(1);
});
fs.writeFileSync(path.join(dist, 'built-from'), sources);
fs.rmSync(finished, { recursive: true, force: true });
fs.renameSync(dist, finished);
console.log(`built in ${((performance.now() - started) / 1000).toFixed(1)} s`);
