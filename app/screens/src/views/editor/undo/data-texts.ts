/** Texts worth keeping once: pictures that stand inside a page as data. */
const LONG_DATA = /"(data:[^"]{2000,})"/g;
/** A key stands between line feeds, which JSON without indentation never holds: no page can hold one of its own. */
const KEPT = /\n(\d+)\n/g;

/** Keeps long data texts aside, so that a hundred snapshots of a page hold each picture once. */
export class DataTexts {
  readonly #texts = new Map<string, string>();
  readonly #keys = new Map<string, string>();
  #last = 0;
  /** Characters of all texts together. */
  size = 0;

  shorten(page: string): string {
    // Most pages have none, and looking for long ones takes a while on those that hold long drawings.
    if (!page.includes('"data:')) return page;
    return page.replace(LONG_DATA, (_match, data: string) => {
      const key = this.#keys.get(data) ?? this.#keep(data);
      return `\n${key}\n`;
    });
  }

  restore(page: string): string {
    if (!this.size) return page;
    return page.replace(KEPT, (_match, key: string) => `"${this.#texts.get(key) ?? ''}"`);
  }

  /** Forgets the texts that none of these shortened pages holds. */
  keepFor(pages: readonly string[]): void {
    const used = new Set(pages.flatMap((page) => Array.from(page.matchAll(KEPT), ([, key]) => key)));
    for (const [key, data] of this.#texts) {
      if (used.has(key)) continue;
      this.#texts.delete(key);
      this.#keys.delete(data);
      this.size -= data.length;
    }
  }

  #keep(data: string): string {
    const key = String(++this.#last);
    this.#texts.set(key, data);
    this.#keys.set(data, key);
    this.size += data.length;
    return key;
  }
}
