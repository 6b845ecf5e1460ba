import type { SharedFont } from '@vantelle/design-format/share/share-design';
import type { KeptChanges, KeptDesign, Stored } from './kept-changes.ts';
import { mergeChanges } from '@vantelle/design-format/documents/merge-changes';

/** So often another tab may come first before this one gives up. */
const MOST_TRIES = 20;

/** Both lists, each font once. */
function joinedFonts(fonts: readonly SharedFont[], others: readonly SharedFont[]): SharedFont[] {
  const known = new Set(fonts.map(({ id }) => id));
  return [...fonts, ...others.filter(({ id }) => !known.has(id))];
}

/**
 * What this tab makes of a design that other tabs may change as well. It is stored together with what they have made,
 * which this tab can show as soon as it wants to.
 */
export class JoinedChanges {
  readonly #kept: KeptChanges;
  readonly #keepsThisTab: () => Promise<boolean>;
  readonly #setAside: (design: KeptDesign) => Promise<unknown>;
  /** What the tab showed when both were last put together. */
  #mine: KeptDesign = { revision: 0, fonts: [], text: '' };
  #stored = this.#mine;
  #tried?: Stored;

  /**
   * `keepsThisTab` asks whose changes stay where both tabs have changed the same thing; `setAside` keeps what can't be stored,
   * since another tab has begun anew with a newer version.
   */
  constructor(
    kept: KeptChanges,
    keepsThisTab: () => Promise<boolean>,
    setAside: (design: KeptDesign) => Promise<unknown>,
  ) {
    this.#kept = kept;
    this.#keepsThisTab = keepsThisTab;
    this.#setAside = setAside;
  }

  /** The tab shows this now, and it is what is stored, or would be. */
  begin(design: KeptDesign): void {
    this.#mine = this.#stored = design;
    this.#tried = undefined;
  }

  /** What is stored but doesn't show in this tab; null when there is nothing. */
  news(): KeptDesign | null {
    return this.#stored.text === this.#mine.text ? null : this.#stored;
  }

  /** Reads what another tab has stored. */
  async look(): Promise<void> {
    if (await this.#kept.hasNews()) this.#takeIn(await this.#kept.read());
  }

  /** Stores the design as this tab has it now. */
  async store(mine: KeptDesign): Promise<void> {
    for (let tries = 0; tries < MOST_TRIES; tries++) {
      if (!this.#stored.text) {
        // This tab is about to show the newer one.
        await this.#setAside(mine);
        return;
      }
      const joined = this.news() ? await this.#join(mine) : mine;
      this.#tried = { mine, joined };
      if (await this.#kept.write(joined)) {
        this.begin(mine);
        this.#stored = joined;
        return;
      }
      this.#takeIn(await this.#kept.read());
    }
    throw new Error('Other tabs keep changing the design.');
  }

  /** The page ends with this design, which there is no time to store. */
  leave(design: KeptDesign): void {
    this.#kept.leave({ before: this.#mine, tried: this.#tried, design });
  }

  /** Stores what ended pages have left. */
  async storeLeft(): Promise<void> {
    for (const [name, { before, tried, design }] of this.#kept.left()) {
      const kept = await this.#kept.read();
      this.begin(tried && kept?.text === tried.joined.text ? tried.mine : before);
      this.#takeIn(kept);
      await this.store(design);
      this.#kept.forgetLeft(name);
    }
  }

  #takeIn(kept: KeptDesign | null): void {
    const isNews = kept && (kept.text !== '' || kept.revision > this.#mine.revision);
    this.#stored = isNews ? kept : this.#mine;
  }

  async #join(mine: KeptDesign): Promise<KeptDesign> {
    const [before, theirs, now] = [this.#mine, this.#stored, mine].map(
      ({ text }) => JSON.parse(text) as unknown,
    );
    const joined = mergeChanges(before, theirs, now);
    const isMine = !joined.clashes || (await this.#keepsThisTab());
    const { design } = isMine ? joined : mergeChanges(before, theirs, now, false);
    return {
      revision: Math.max(this.#stored.revision, mine.revision),
      fonts: joinedFonts(this.#stored.fonts, mine.fonts),
      text: JSON.stringify(design),
    };
  }
}
