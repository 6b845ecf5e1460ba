// Pictures of what opens beside a design: every format of the export menu, and every panel of the side bar.
import type { HostContext } from '../base/context.ts';
import { pause } from './editor-window.ts';
import { Hand } from './hand.ts';
import { openLibraryDesign } from './library-design.ts';
import { pictureWindow } from './window-pictures.ts';

/** For panels that slide in, and previews that begin a moment after the choice. */
const SETTLED_MS = 400;
const PREVIEW = 'pellu-export-menu pellu-sheet-preview figure';

/** Runs in the page: the names of the controls that match. */
const namesOf = (selector: string): string[] =>
  [...document.querySelectorAll<HTMLElement>(selector)].map((one) => one.innerText.trim().split('\n')[0]!);

/** Presses each of these controls and pictures the window; answers whether nothing went wrong. */
async function pictureEach(host: HostContext, controls: string, kind: string): Promise<boolean> {
  const hand = new Hand(host.mainWindow!);
  const names = await host.mainWindow!.evaluate<string[]>(`(${namesOf})(${JSON.stringify(controls)})`);
  let ok = names.length > 0;
  for (const name of names) {
    try {
      await hand.press(name, controls);
      await pause(SETTLED_MS);
      await hand.see(`!document.querySelector('${PREVIEW}[aria-busy=true]')`, 'The preview');
      console.log(`  ok   ${name}: ${await pictureWindow(host, `${kind}-${name}`)}`);
    } catch (failure) {
      console.log(`  FAIL ${name}: ${(failure as Error).message}`);
      ok = false;
    }
  }
  console.log(`RESULT: ${ok ? 'PASS' : 'FAIL'}`);
  return ok;
}

/** Presses every format of the export menu and pictures what it offers, with the printed sheet. */
export async function pressRun(host: HostContext): Promise<boolean> {
  await openLibraryDesign(host);
  const hand = new Hand(host.mainWindow!);
  await hand.press('Export');
  await hand.see(`!!document.querySelector('pellu-format-list button')`, 'The formats');
  return pictureEach(host, 'pellu-format-list [role=radio]', 'press');
}

/** Opens every panel of the side bar and pictures it. */
export async function sheetRun(host: HostContext): Promise<boolean> {
  await openLibraryDesign(host);
  return pictureEach(host, 'pellu-side-bar .rail button', 'sheet');
}
