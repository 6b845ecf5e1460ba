import type { ResolvedDocument } from '@vantelle/design-format';
import type { PlatformBridge } from '@vantelle/host-bridge';
import type { SharedWork } from './shared-work.ts';

const NO_VERSION =
  'Saved on this device, but there is no room for another version in the history. Download the design to be safe.';

/** Adds a history to what the editor can do here: earlier states of the design, kept in this browser. */
export function withVersions(bridge: PlatformBridge, work: SharedWork): PlatformBridge {
  const { versions } = work;
  let restored: Promise<ResolvedDocument> | undefined;
  /** Answers whether the history is as it should be. */
  const keepOne = (): Promise<boolean> =>
    versions.addByItself().then(
      () => true,
      () => false,
    );
  return {
    ...bridge,
    async saveDesign(id, document) {
      // What they left the last time is kept before the first change; the first change of all only afterwards.
      const isFine = await keepOne();
      const result = await bridge.saveDesign!(id, document);
      const isWhole = isFine && (await keepOne());
      return { ...result, ...(!work.notKept && !isWhole && { historyWarning: NO_VERSION }) };
    },
    loadDesign: (id) => restored ?? bridge.loadDesign!(id),
    listDesignVersions: () => versions.list(),
    saveDesignVersion: (label) => versions.add(label),
    async restoreDesignVersion(id) {
      const left = await versions.restore(id);
      restored = work.reopened();
      return left;
    },
  };
}
