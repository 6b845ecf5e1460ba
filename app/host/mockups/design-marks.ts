import { createHash } from 'node:crypto';
import { withExamples, type DesignDocument } from '@vantelle/design-format';
import { pageProjects, readCollage } from '@vantelle/design-format/collage/index';
import type { MockupOrigin } from '@vantelle/design-format/mockup/types';
import type { Vault } from '@vantelle/vault';
import { MadePictures } from './made-pictures.ts';
import { shownFiles, type ShownFile } from './shown-files.ts';

/** A page of a design, counted from 1, or the whole design as its film shows it. */
export type Part = Omit<MockupOrigin, 'mark'>;

/** What of a document shows on a page or in its film; undefined when there is no such page. */
function lookOf(document: DesignDocument, { page = 1, film }: Pick<Part, 'page' | 'film'>): unknown {
  const { width, height, pages, collage, timeline, music } = document;
  // Names don't show.
  if (film)
    return {
      width,
      height,
      pages,
      music,
      timeline: timeline && { ...timeline, name: '' },
      collage: collage && { ...collage, name: '' },
    };
  if (!collage) return pages[page - 1] && { width, height, page: pages[page - 1] };
  const shown = pageProjects(readCollage(collage))[page - 1];
  // Its name and its other pages don't show there.
  return shown && { ...shown[1], name: '', pages: [] };
}

const markOf = (look: unknown): string =>
  createHash('sha256').update(JSON.stringify(look)).digest('hex').slice(0, 16);

/** The mark of what a document itself says of a page or its film, whatever has become of the designs that show there. */
export function ownMark(document: DesignDocument, part: Pick<Part, 'page' | 'film'>): string | null {
  const look = lookOf(document, part);
  return look ? markOf(look) : null;
}

/**
 * The marks of the library's designs as they are now. A mark covers all that is seen: it is another one once the page was
 * changed, or a design of which it shows a picture, a mockup or a film, or what shows in those. Whatever was made of a
 * design and keeps its mark can tell whether it is old. One is good for as long as nothing is saved.
 */
export class DesignMarks {
  readonly #vault: Vault;
  readonly #made: MadePictures;
  readonly #marks = new Map<string, string | null>();
  readonly #shown = new Map<string, readonly ShownFile[]>();

  constructor(vault: Vault) {
    this.#vault = vault;
    this.#made = new MadePictures(vault.root);
  }

  /** Null when the page is gone or can't be read. */
  of(part: Part): string | null {
    const key = keyOf(part);
    const known = this.#marks.get(key);
    if (known !== undefined) return known;
    const own = this.#read(part);
    // Designs that show each other end here.
    this.#marks.set(key, own);
    const news = own && this.newsIn(part);
    // Pictures that show another design as it was have the mark without this: they are old from the start.
    if (news) this.#marks.set(key, `${own}+${news}`);
    return this.#marks.get(key)!;
  }

  /** A mark of the designs that show there and were changed since; empty while all show as they are. */
  newsIn(part: Part): string {
    const old = this.oldFiles(part);
    return old.length ? markOf(old.map(({ made }) => this.of(made.from))) : '';
  }

  /** Whether something that was made of a design shows it as it was before. What is gone hasn't changed. */
  isOld(from: MockupOrigin): boolean {
    const now = this.of(from);
    return now !== null && now !== from.mark;
  }

  /** The files on a page, or in a film, that show other designs as they were before. */
  oldFiles(part: Part): ShownFile[] {
    this.of(part);
    return (this.#shown.get(keyOf(part)) ?? []).filter(({ made }) => this.isOld(made.from));
  }

  /** All designs that show there, by their ids. */
  designsIn(part: Part, known = new Set<string>()): Set<string> {
    if (known.has(part.design)) return known;
    known.add(part.design);
    this.of(part);
    for (const { made } of this.#shown.get(keyOf(part)) ?? []) this.designsIn(made.from, known);
    return known;
  }

  #read(part: Part): string | null {
    try {
      const stored = this.#vault.get(part.design);
      const look = stored && lookOf(withExamples(stored.document), part);
      if (!look) return null;
      this.#shown.set(keyOf(part), shownFiles(look, this.#made));
      return markOf(look);
    } catch {
      return null;
    }
  }
}

const keyOf = ({ design, page = 1, film }: Part): string => `${design} ${film ? 'film' : page}`;
