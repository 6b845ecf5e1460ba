import type { HostContext } from '../base/context.ts';
import { pause } from './editor-window.ts';
import { openLibraryDesign } from './library-design.ts';
import { pictureWindow } from './window-pictures.ts';

/** For fonts and pictures, which come after the page's elements. */
const SETTLED_MS = 1500;

interface Shown {
  root: boolean;
  canvases: number;
  header: string;
  objects: number;
  error: string;
}

/** Runs in the editor's page. */
function readEditor(): Shown {
  const words = (selector: string): string =>
    (document.querySelector(selector)?.textContent ?? '').replace(/\s+/g, ' ').trim();
  return {
    root: document.querySelector('pellu-root') !== null,
    canvases: document.querySelectorAll('canvas').length,
    header: words('pellu-editor-header'),
    objects: window.quorrinCanvas?.getObjects().length ?? -1,
    error: words('pellu-notices [role=alert]'),
  };
}

/** Opens a design of the library in the editor, pictures the window and says what it shows; answers whether it is drawn. */
export async function probeRun(host: HostContext): Promise<boolean> {
  const shown = await openLibraryDesign(host)
    .then(() => pause(SETTLED_MS))
    .catch((failure: Error) => console.log(`  ${failure.message}`))
    .then(() => host.mainWindow!.evaluate<Shown>(`(${readEditor})()`));
  console.log(`  root mounted : ${shown.root}`);
  console.log(`  canvases     : ${shown.canvases}`);
  console.log(`  header       : ${shown.header}`);
  console.log(`  objects drawn: ${shown.objects}`);
  if (shown.error) console.log(`  ERROR        : ${shown.error}`);
  console.log(`  screenshot   : ${await pictureWindow(host, 'editor-ui')}`);
  const { blockedRequests } = host.desktop;
  console.log(`OFFLINE: ${blockedRequests ? `${blockedRequests} blocked` : 'PASS'}`);
  const ok = shown.objects > 0 && !shown.error;
  console.log(`RESULT: ${ok ? 'PASS' : 'FAIL'}`);
  return ok;
}
