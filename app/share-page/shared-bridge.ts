/*
 * Builds the bridge through which the editor works on a shared design, mostly by passing calls on
 * to one `SharedWork`. Saving and recovery both end in `work.keep`, while an export goes through a
 * single `RunningDownload`, which also serves stopping and progress.
 */
import type { ResolvedDocument } from '@vantelle/design-format';
import type { PlatformBridge, SentDocument } from '@vantelle/host-bridge';
import { takeHome } from './downloads.ts';
import { ownPictures } from './own-pictures.ts';
import { RunningDownload } from './running-download.ts';
import type { SharedWork } from './shared-work.ts';

const textOf = (document: SentDocument): string =>
  document instanceof Uint8Array ? new TextDecoder().decode(document) : JSON.stringify(document);

/**
 * What the editor can do behind a link: edit one design, keep it in this browser and take it home. Nothing else is
 * here, and the controls for it aren't either.
 */
export function sharedBridge(work: SharedWork, opening: Promise<ResolvedDocument>): PlatformBridge {
  const running = new RunningDownload();
  const keep = async (_id: string, document: SentDocument): Promise<number> => {
    const text = textOf(document);
    // Waiting here means that a failure to keep the text rejects the save, so `saved: true` is
    // answered only after `work.keep` has succeeded.
    await work.keep(text);
    return text.length;
  };
  return {
    currentSession: async () => ({
      userId: 'guest',
      displayName: '',
      plan: '',
      provider: 'local-profile',
    }),
    loadDesign: () => opening,
    saveDesign: async (id, document) => ({ saved: true, bytes: await keep(id, document) }),
    writeRecovery: async (id, document) => (await keep(id, document)) > 0,
    exportFile: (_id, request) =>
      running.run(async (run) => {
        // When `whole` answers with nothing, the run ends with that and no file is made.
        const design = await work.whole(request, run.signal);
        return design && takeHome(design, request, run);
      }),
    stopExport: async () => running.stop(),
    onExportProgress: (listener) => running.hear(listener),
    listFonts: async () => {
      // The fonts are asked for only once the design has opened; if opening fails, this fails with
      // it.
      await opening;
      return work.fonts();
    },
    ...ownPictures(work.files),
  };
}
