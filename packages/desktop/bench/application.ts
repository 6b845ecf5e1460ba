// The measured application: one window, which says on the standard output when it answers.
import { readFileSync } from 'node:fs';
import path from 'node:path';
import { fileType } from '@vantelle/design-format/files/file-types';
import { startDesktop } from '../src/index.ts';

const [folder, scriptFolder] = process.argv.slice(2) as [string, string];
const desktop = (await startDesktop({
  name: 'Vantelle',
  packageName: '@bench/desktop',
  linkScheme: 'vantelle-bench',
  toolRun: false,
  assets: folder,
  library: folder,
  mayLoad: () => true,
  fileType,
  pageScript: readFileSync(path.join(scriptFolder, 'page.js'), 'utf8'),
  bridgeScript: readFileSync(path.join(scriptFolder, 'bridge.js'), 'utf8'),
  mayLeave: () => false,
  textMenu: () => null,
}))!;
// The three handlers part the costs: `echo` is a bare round trip, `count` takes many bytes and
// returns one number, and `make` does the reverse.
desktop.handle('echo', (value) => value);
desktop.handle('count', (value) => (value as Uint8Array).length);
desktop.handle('make', (size) => new Uint8Array(Number(size)));
desktop.onLastClosed(() => void desktop.quit());
const page = path.join(folder, 'index.html');
const window = await desktop.openWindow({ page, title: 'Vantelle', width: 1200, height: 800 });
// One call has to go from the page to the host and back before "ready" is printed, so that line
// means a working connection and not just an open window.
await window.evaluate("pellu.invoke('echo', 1)");
console.log('ready');
// Answers carry no id, so whoever asks should wait for one before sending the next. `process.send`
// exists only when a parent started this with a message channel.
process.on('message', async (expression) => process.send!(await window.evaluate(String(expression))));
