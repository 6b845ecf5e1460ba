import type { ExportPageOperations as Operations } from '../export-page/renderer.ts';
import { onSite } from './site.ts';

let frame: Promise<Operations> | undefined;

/** The export page, in a frame that nobody sees: what people take home is drawn as the application draws its files. */
export const drawingFrame = (): Promise<Operations> =>
  (frame ??= open().catch((failure: unknown) => {
    frame = undefined; // the next wish tries again
    throw failure;
  }));

/** What the application's own browser has, and those of last year lack. */
function fillGaps({ Uint8Array: Bytes }: typeof globalThis): void {
  Bytes.fromBase64 ??= (text) => Bytes.from(atob(text), (letter) => letter.charCodeAt(0));
}

type ExportPage = typeof globalThis & Operations;

/** The page that was loaded into a frame; undefined for any other, such as what browsers show without a connection. */
function exportPageIn({ contentWindow }: HTMLIFrameElement): ExportPage | undefined {
  try {
    const page = contentWindow as unknown as ExportPage;
    return typeof page.renderDesign === 'function' ? page : undefined;
  } catch {
    return undefined;
  }
}

function open(): Promise<Operations> {
  const element = document.createElement('iframe');
  // One that isn't laid out gets no frames to draw in.
  element.style.cssText =
    'position:fixed;left:0;top:0;width:1px;height:1px;border:0;opacity:0;pointer-events:none';
  element.tabIndex = -1;
  element.ariaHidden = 'true';
  element.src = onSite('renderer/index.html');
  document.body.append(element);
  return new Promise((resolve, reject) => {
    element.addEventListener('load', () => {
      const page = exportPageIn(element);
      if (page) {
        fillGaps(page);
        return resolve(page);
      }
      element.remove();
      reject(
        new Error(
          'The part that makes files could not be loaded. Check the internet connection and try again.',
        ),
      );
    });
  });
}
