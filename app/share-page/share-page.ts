// The script of the page behind a link. It runs before the editor, and is all that the editor finds there in place of a host.
import type { ResolvedDocument } from '@vantelle/design-format';
import type { PlatformBridge, ShareHost } from '@vantelle/host-bridge';
import { askCode, askForChanges, hideCover, showOpening, showTrouble } from './cover.ts';
import { drawingFrame } from './drawing-frame.ts';
import { ServiceRefusal, unlock } from './service.ts';
import { sharedBridge } from './shared-bridge.ts';
import { SharedWork } from './shared-work.ts';
import { canFilm } from './video.ts';

declare global {
  interface Window {
    pellu?: PlatformBridge;
    pelluShare?: ShareHost;
  }
}

/** A link ends in the share's id. */
const shareId = /\/s\/([\w-]+)\/?$/.exec(location.pathname)?.[1] ?? '';
const work = new SharedWork(shareId);

const isLocked = (failure: unknown): boolean =>
  failure instanceof ServiceRefusal && failure.code === 'locked';

/** Asks for the code until one fits. */
async function letIn(): Promise<void> {
  for (let problem = ''; ;) {
    const code = await askCode(problem);
    showOpening();
    try {
      await unlock(shareId, code);
      return;
    } catch (failure) {
      problem = (failure as Error).message;
    }
  }
}

async function open(): Promise<ResolvedDocument> {
  const opened = () => work.open({ keepsOldChanges: askForChanges });
  return opened().catch(async (failure: unknown) => {
    if (!isLocked(failure)) throw failure;
    await letIn();
    return opened();
  });
}

const design = open();
design.then(followOtherTabs, () => {}); // the editor asks for it, and tells

/** Tabs of one link would save over each other: who comes back to one finds there what they have done in another. */
function followOtherTabs(): void {
  const look = async (): Promise<void> => {
    if (!document.hidden && (await work.hasNews())) location.reload();
  };
  addEventListener('focus', look);
  document.addEventListener('visibilitychange', look);
}

/** The editor's names of the link's formats. */
const FORMATS = { png: 'png', jpg: 'jpeg', pdf: 'pdf', mp4: 'video' };
const lacksVideo = (): boolean => !canFilm() && work.shared?.formats.includes('mp4') === true;

window.pelluShare = {
  designId: shareId,
  formats: () => {
    const named = work.shared?.formats.map((format) => FORMATS[format]) ?? [];
    return lacksVideo() ? named.filter((format) => format !== 'video') : named;
  },
  makeReady: () => void drawingFrame().catch(() => {}), // the download itself tells
  lacks: () =>
    lacksVideo()
      ? 'This browser can’t make videos. Take pictures of the pages, or open the link in a newer browser.'
      : '',
  keeps: () => work.isKept,
  original: () => work.original(),
  opened: hideCover,
  failed: (message) => void showTrouble(message),
};
window.pellu = sharedBridge(work, design);
