import type { ResolvedDocument } from '@vantelle/design-format';
import type { PlatformBridge, ShareHost } from '@vantelle/host-bridge';
import { hideCover, showTrouble } from './cover.ts';
import { drawingFrame } from './drawing-frame.ts';
import { sharedBridge } from './shared-bridge.ts';
import type { SharedWork } from './shared-work.ts';
import { canFilm } from './video.ts';

declare global {
  interface Window {
    pellu?: PlatformBridge;
    pelluShare?: ShareHost;
  }
}

/** The editor's names of the formats in which a design may be taken home. */
const FORMATS = { png: 'png', jpg: 'jpeg', pdf: 'pdf', mp4: 'video' };

const NO_EDITOR = 'The editor could not be loaded. Check the internet connection and try again.';

const STILL_KEPT =
  'What you have made of it is still in this browser, and shows again as soon as the design does.';

/** What one of the pages has beside what all have. */
interface OwnParts {
  host?: Partial<ShareHost>;
  /** Adds operations of its own. */
  bridge?(plain: PlatformBridge): PlatformBridge;
}

/** Puts in place what the editor finds here instead of a host. Its own scripts come next in the page. */
export function awaitEditor(
  work: SharedWork,
  opening: Promise<ResolvedDocument>,
  { host, bridge = (plain) => plain }: OwnParts = {},
): void {
  const lacksVideo = (): boolean => !canFilm() && work.shared?.formats.includes('mp4') === true;
  window.pelluShare = {
    designId: work.id,
    formats: () => {
      const named = work.shared?.formats.map((format) => FORMATS[format]) ?? [];
      return lacksVideo() ? named.filter((format) => format !== 'video') : named;
    },
    makeReady: () => void drawingFrame().catch(() => {}), // the download itself tells
    lacks: () =>
      lacksVideo()
        ? 'This browser can’t make videos. Take pictures of the pages, or open the link in a newer browser.'
        : '',
    notKept: () => work.notKept,
    original: () => work.original(),
    follow: (editor) => work.follow(editor),
    opened: hideCover,
    failed: async (message) =>
      showTrouble((await work.holdsChanges()) ? `${message} ${STILL_KEPT}` : message),
    ...host,
  };
  window.pellu = bridge(sharedBridge(work, opening));
  opening.catch(() => {}); // the editor asks for it, and tells
  // Only those who listen on the way down hear of a script that doesn't come.
  const hear = ({ target }: Event): void => {
    if (target instanceof HTMLScriptElement) void showTrouble(NO_EDITOR);
  };
  addEventListener('error', hear, true);
}
