// The start, in order: log, browser, application. The browser takes longest, so the application is loaded meanwhile.
import fs from 'node:fs';
import path from 'node:path';
import { startDesktop, userDataFolder } from '@vantelle/desktop';
import { fileType } from '@vantelle/design-format/files/file-types';
import { mayShow } from '@vantelle/vault/assets/stored-files';
import { answerInstead, isToolRun, upToLink, vaultFromArgs } from './start/command-line.ts';
import { keepCompiled } from './start/keep-compiled.ts';
import { SCHEME } from './start/link-scheme.ts';
import { toolFolder } from './start/tool-folder.ts';
import { startLog } from '../base/log.ts';
import { outsideLink } from './window/outside-link.ts';
import {
  APP_ASSETS,
  APP_FOLDER,
  APP_ICON,
  BRIDGE_SCRIPT,
  EDITOR_HTML,
  PAGE_SCRIPT,
  RENDERER_HTML,
} from '../base/paths.ts';
import { textContextMenu } from './window/text-menu.ts';

process.argv = upToLink(process.argv);
const answer = answerInstead(process.argv.slice(2));
if (answer) {
  console.log(answer.text);
  process.exit(answer.code);
}

/** Names the folder of the person's settings and library: these would seem lost if it followed the package's name. */
const PACKAGE_NAME = '@ostrelle/desktop';
/** `packaged` stands in the copies that people install. */
const { version, packaged = false } = JSON.parse(
  fs.readFileSync(path.join(APP_FOLDER, '..', 'package.json'), 'utf8'),
) as { version: string; packaged?: boolean };

/** Started by a switch: nobody watches. */
const isTool = isToolRun();
const userData = isTool ? toolFolder() : userDataFolder(PACKAGE_NAME);
if (!isTool) keepCompiled(userData, import.meta.filename);
const log = startLog(path.join(userData, 'logs', 'vantelle.log'), version);
const library = vaultFromArgs({ args: process.argv.slice(2), packaged, userData });
const desktop = await startDesktop({
  name: 'Vantelle',
  packageName: PACKAGE_NAME,
  userData,
  linkScheme: SCHEME,
  icon: APP_ICON,
  toolRun: isTool,
  packaged,
  // The setup for Windows waits until the application has ended.
  replaceable:
    packaged && process.platform !== 'win32' ? [path.dirname(EDITOR_HTML), path.dirname(RENDERER_HTML)] : [],
  assets: APP_ASSETS,
  library,
  mayLoad: (place) => mayShow(library, place),
  fileType,
  pageScript: fs.readFileSync(PAGE_SCRIPT, 'utf8'),
  bridgeScript: fs.readFileSync(BRIDGE_SCRIPT, 'utf8'),
  mayLeave: outsideLink,
  textMenu: textContextMenu,
}).catch((failure: Error) => {
  console.error(failure.message);
  process.exit(1);
});
// The running application has taken over.
if (!desktop) process.exit();
const drive = isTool ? (await import('../harness/tool-run.ts')).toolRun(desktop) : undefined;
const { openApplication } = await import('./application.ts');
await openApplication(desktop, { library, version, log, drive });
