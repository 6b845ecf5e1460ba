import { createHash } from 'node:crypto';
import type { DesignDocument } from '@vantelle/design-format';
import { newManifest } from '../designs/create-design.ts';
import type { Vault } from '../vault.ts';

/** What tells one state of a design from another; null for a design that is gone. */
export type DesignState = { name: string; words: string } | null;

/** A change of one design, told before it begins, so that whoever kills the process knows what it was about to become. */
export interface Change {
  kind: 'import' | 'save' | 'rename' | 'remove';
  id: string;
  next: DesignState;
}

const IDS = Array.from({ length: 6 }, (_, index) => `pellu_design${index}`);
const KINDS = ['import', 'import', 'save', 'save', 'rename', 'remove'] as const;

const anyOf = <Item>(items: readonly Item[]): Item => items[Math.floor(Math.random() * items.length)]!;

/** A few pictures that the designs share, so that deleting one design could take another's files along. */
const PICTURES = new Map(
  Array.from({ length: 5 }, (_, index) => {
    const bytes = new Uint8Array(200_000 + index).fill(index + 1);
    return [`assets/images/${createHash('sha256').update(bytes).digest('hex')}.png`, bytes] as const;
  }),
);

function documentOf({ name, words }: NonNullable<DesignState>): DesignDocument {
  const elements = [0, 1].map(() => ({ type: 'image', src: anyOf([...PICTURES.keys()]), qtvName: words }));
  const page = { page_num: 1, background: null, backgroundImage: null, elements };
  return { name, width: 500, height: 500, unit: 'px', dpi: 300, bleed: false, bleed_value: 0, pages: [page] };
}

/** The next change of a design, whatever state it is in now. */
export function nextChange(states: ReadonlyMap<string, DesignState>, count: number): Change {
  const id = anyOf(IDS);
  const now = states.get(id) ?? null;
  const kind = now ? anyOf(KINDS) : 'import';
  const name = `name${count}`;
  const words = `words${count}`;
  if (kind === 'remove') return { kind, id, next: null };
  if (kind === 'rename') return { kind, id, next: { name, words: now!.words } };
  if (kind === 'save') return { kind, id, next: { name: now!.name, words } };
  return { kind, id, next: { name, words } };
}

/** Makes a change as the application does. */
export async function make(vault: Vault, { kind, id, next }: Change): Promise<void> {
  if (!next) vault.remove(id);
  else if (kind === 'rename') vault.rename(id, next.name);
  else {
    const document = documentOf(next);
    const named = JSON.stringify(document);
    const assets = new Map([...PICTURES].filter(([entry]) => named.includes(entry)));
    if (kind === 'save') {
      // The pictures first, as when they are placed in an open design. One that is deleted then comes back with the save.
      for (const bytes of assets.values()) {
        const { hash } = await vault.addAsset(id, bytes, { ext: 'png' });
        if (Math.random() < 0.3) await vault.removeAsset(hash, { force: true });
      }
      vault.updateDocument(id, document);
    } else {
      const manifest = newManifest(id, document, new Date().toISOString());
      await vault.importPackage({ manifest, document, assets, thumbnails: new Map() });
    }
  }
}
