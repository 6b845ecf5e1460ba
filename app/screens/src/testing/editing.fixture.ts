import { TestBed } from '@angular/core/testing';
import type { DesignDocument, ElementRecord, ResolvedDocument } from '@vantelle/design-format';
import type { PlatformBridge, SentDocument } from '@vantelle/host-bridge';
import { onTestFinished } from 'vitest';
import { LazyEditor } from '../services/window/lazy-editor.ts';
import { board, design } from './board.fixture.ts';
import type { OpenDocument } from '../services/open-work/design-store.ts';
import { EditorPrefs } from '../services/preferences/editor-prefs.ts';
import { PLATFORM_BRIDGE } from '../services/host/platform.ts';
import { DesignSaving } from '../views/editor/open-designs/design-saving.ts';
import { DesignTabs } from '../views/editor/open-designs/design-tabs.ts';

const readSent = (sent: SentDocument): OpenDocument =>
  sent instanceof Uint8Array ? JSON.parse(new TextDecoder().decode(sent)) : copyOf(sent);

const copyOf = <Value>(value: Value): Value => structuredClone(value);

/** A library in memory that answers like the host. */
export class FakeLibrary {
  readonly designs = new Map<string, OpenDocument>();
  readonly recovery = new Map<string, DesignDocument>();
  readonly calls: string[] = [];
  /** What the person answers to questions about unsaved changes. */
  answers: ('save' | 'discard' | 'cancel')[] = [];
  /** Runs while a save is under way. */
  duringSave: () => unknown = () => {};

  add(id: string, ...pages: ElementRecord[][]): void {
    this.designs.set(id, { ...design(...pages), id, name: `Design ${id}` });
  }

  readonly bridge: PlatformBridge = {
    offerRecovery: async (id) => (this.recovery.get(id) ?? null) as ResolvedDocument | null,
    loadDesign: async (id) => {
      this.calls.push(`load ${id}`);
      const found = this.designs.get(id);
      if (!found) throw new Error(`design ${id} not found`);
      return copyOf(found) as ResolvedDocument;
    },
    saveDesign: async (id, document) => {
      const sent = readSent(document);
      await this.duringSave();
      this.calls.push(`save ${id}`);
      if (!this.designs.has(id)) return { saved: false, bytes: 0 };
      // As the real one does, which lists the fonts that it finds.
      this.designs.set(id, { ...sent, fonts: { ...sent.fonts }, formatVersion: 1 });
      return { saved: true, bytes: 1536 };
    },
    saveDesignAs: async (_id, document, options) => {
      const id = `new${this.designs.size}`;
      const name = options?.name ?? 'Copy';
      this.designs.set(id, { ...copyOf(document), id, name });
      return { id, name };
    },
    renameDesign: async (id, name) => {
      this.designs.get(id)!.name = name;
      return true;
    },
    dropMissingAssets: async () => ({ dropped: 1, cleared: 0 }),
    writeRecovery: async (id, document) => {
      this.calls.push(`keep ${id}`);
      this.recovery.set(id, readSent(document));
      return true;
    },
    clearRecovery: async (id) => {
      this.recovery.delete(id);
      return null;
    },
    askUnsaved: async (name) => {
      this.calls.push(`ask ${name}`);
      return this.answers.shift() ?? 'cancel';
    },
  };

  /** The ids of the elements on each stored page. */
  pages(id: string): unknown[][] {
    return this.designs.get(id)!.pages.map(({ elements }) => elements.map((element) => element['id']));
  }
}

/** The services for open designs, with a real board. `draw` does what the canvas host does when another page has been opened. */
export async function editing(library: FakeLibrary) {
  TestBed.overrideProvider(PLATFORM_BRIDGE, { useValue: library.bridge });
  const { openPage, store, show } = await board([]);
  const tabs = TestBed.inject(DesignTabs);
  TestBed.inject(LazyEditor).load = async () => DesignTabs;
  const saving = TestBed.inject(DesignSaving);
  const prefs = TestBed.inject(EditorPrefs);
  prefs.setAutosave(false);
  onTestFinished(() => prefs.setAutosave(true));
  const open = async (id: string, page?: number): Promise<void> => {
    await tabs.openDesign(id, page);
    await show();
  };
  /** An edit of the element, as a panel would make it. */
  const paint = (id: string, fill: string): void => {
    const element = openPage.find(id)!;
    element.set({ fill });
    openPage.changed([element]);
  };
  const fillOf = (design: string, page = 0, element = 0): unknown =>
    library.designs.get(design)!.pages[page]!.elements[element]!['fill'];
  return { openPage, store, tabs, saving, prefs, draw: show, open, paint, fillOf };
}
