// The script of the page behind a link. It runs before the editor, and is all that the editor finds there in place of a host.
import type { ResolvedDocument } from '@vantelle/design-format';
import { awaitEditor } from './browser-page.ts';
import { askCode, questions, showOpening } from './cover.ts';
import { ServiceRefusal, sharedDesign, unlock } from './service.ts';
import { SharedWork } from './shared-work.ts';

/** A link ends in the share's id. */
const shareId = /\/s\/([\w-]+)\/?$/.exec(location.pathname)?.[1] ?? '';
const work = new SharedWork(sharedDesign(shareId), questions);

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

const open = (): Promise<ResolvedDocument> =>
  work.open().catch(async (failure: unknown) => {
    if (!isLocked(failure)) throw failure;
    await letIn();
    return work.open();
  });

awaitEditor(work, open(), {
  host: {
    earlier: {
      list: () => work.versions.list(),
      open: (version) => work.openEarlier(version),
    },
  },
});
