// Opens a design of a library in the built editor, says what it draws, and pictures the window; with --press each format of
// the export menu, with --sheet each panel; with --guides it drags guides about:
// npx node tools/editor-host.ts <library folder> [design id] [--press | --sheet | --guides]
import fs from 'node:fs';
import path from 'node:path';
import { parseArgs } from 'node:util';
import { BUILT, startBuilt } from './start-built.ts';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { press: { type: 'boolean' }, sheet: { type: 'boolean' }, guides: { type: 'boolean' } },
});
const [library, design] = positionals;
if (!library || !fs.existsSync(library)) {
  console.error(
    'usage: npx node tools/editor-host.ts <library folder> [design id] [--press | --sheet | --guides]',
  );
  process.exit(1);
}
if (!fs.existsSync(BUILT)) {
  console.error('build the editor first: npm run build');
  process.exit(1);
}
const run = values.press ? '--press' : values.sheet ? '--sheet' : '--probe';
const guides = values.guides ? ['--probe-ui49-guides'] : [];
const given = design ? [`--design=${design}`] : [];
process.exitCode = await startBuilt([run, ...guides, `--vault=${path.resolve(library)}`, ...given]);
