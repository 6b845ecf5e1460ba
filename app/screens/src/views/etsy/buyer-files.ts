import { computed, inject, Injectable, linkedSignal } from '@angular/core';
import { DIGITAL_FILES } from '@vantelle/selling/listing/limits';
import type { PackageOptions } from '@vantelle/selling/listing/package-options';
import type { FilesPrepared, StagedFiles } from '@vantelle/host-bridge';
import { WrittenFiles } from '../../services/window/written-files.ts';
import { counted } from '../../controls/words-and-numbers/counted.ts';
import { areAsChosen } from './files/chosen-files.ts';
import { Listing } from './listing.ts';

/** What buyers download: which files are made, which of them are sold, and links to those that Etsy can't deliver. */
@Injectable()
export class BuyerFiles {
  readonly #listing = inject(Listing);
  readonly #written = inject(WrittenFiles);
  readonly #made = linkedSignal<StagedFiles | null>(() => this.#listing.opened()?.files ?? null);
  #hasMade = false;

  readonly made = this.#made.asReadonly();
  /** Whether the files are those of a design or a choice of before. */
  readonly #isStale = linkedSignal(() => {
    const opened = this.#listing.opened();
    return !!opened?.files && (opened.stale.files || !areAsChosen(opened.draft.packageOptions, opened.files));
  });
  readonly isStale = this.#isStale.asReadonly();
  /** The links as they are typed, by the file's name. */
  readonly links = computed(() => this.#listing.draft().driveLinks);
  readonly #leftOut = computed(
    () => new Set(this.#listing.draft().files.flatMap(({ name, include }) => (include ? [] : [name]))),
  );
  readonly rows = computed(() => {
    const links = new Map(this.made()?.files.map(({ name, link = '' }) => [name, link]));
    return (this.made()?.report.files ?? []).map((file) => {
      return { ...file, link: links.get(file.name) ?? '', isSold: !this.#leftOut().has(file.name) };
    });
  });
  readonly sold = computed(() => this.rows().filter(({ isSold }) => isSold));
  /** Files that Etsy refuses for their size, and those that go by a link. */
  readonly linkable = computed(() =>
    this.rows().filter(({ bytes, link }) => link || bytes > DIGITAL_FILES.maxBytes),
  );
  /** Whether another link stands for a file, or none, than was typed. */
  readonly hasNewLinks = computed(() =>
    this.linkable().some(({ name, link }) => (this.links()[name] ?? '').trim() !== link),
  );
  /** Whether Etsy takes the files as they are chosen. */
  readonly areFine = computed(() => {
    const { length } = this.sold();
    return length > 0 && length <= DIGITAL_FILES.maxFiles && this.sold().every(({ ok }) => ok);
  });

  /** Makes what is missing or older than the design, once by itself: a failure isn't repeated unasked. */
  arrive(): void {
    if (this.#hasMade || this.#listing.busy() || (this.made() && !this.isStale())) return;
    this.#hasMade = true;
    this.#listing.runByItself(() => this.make(!this.made()));
  }

  /** Makes all files anew. `asNew` gives all of them to buyers; else the seller's choice among them stays. */
  make(asNew = true): Promise<void> {
    return this.#listing.run('files', () => this.#make(asNew));
  }

  /** Makes the files anew within a job that needs them, where the choice of files has changed since. */
  async settle(): Promise<boolean> {
    return !this.isStale() || this.#make(false);
  }

  async #make(asNew: boolean): Promise<boolean> {
    const { packageOptions } = this.#listing.draft();
    const done = await this.#listing.ask((etsy, id) =>
      etsy.prepareFiles(id, asNew ? packageOptions : undefined),
    );
    if (!done) return false;
    this.#take(done);
    this.#isStale.set(this.#listing.draft().packageOptions !== packageOptions);
    return true;
  }

  #take({ files, report, notes, draftFiles }: FilesPrepared): void {
    this.#made.set({ files, report, notes });
    this.#listing.patch({ files: draftFiles });
  }

  choose(option: keyof PackageOptions, isOn: boolean): void {
    this.#listing.patch({ packageOptions: { ...this.#listing.draft().packageOptions, [option]: isOn } });
    if (this.made()) this.#isStale.set(true);
  }

  sell(name: string, include: boolean): void {
    const files = this.#listing.draft().files.map((row) => (row.name === name ? { ...row, include } : row));
    this.#listing.patch({ files });
  }

  /** Saves a copy of a file, and leads the seller to it. */
  async keep(name: string): Promise<void> {
    const done = await this.#listing.ask((etsy, id) => etsy.keepFile(id, name));
    if (done) await this.#written.show(done.file);
  }

  setLink(name: string, link: string): void {
    this.#listing.patch({ driveLinks: { ...this.links(), [name]: link } });
  }

  /** Lets the typed links stand for their files. */
  saveLinks(): Promise<void> {
    return this.#listing.run('links', async () => {
      const typed = this.linkable().map(({ name }) => [name, this.links()[name] ?? '']);
      const done = await this.#listing.ask((etsy, id) => etsy.saveLinks(id, Object.fromEntries(typed)));
      if (!done) return;
      this.#take(done);
      const { linked } = done;
      this.#listing.message.set(
        linked
          ? `Download_Links.pdf made: ${counted(linked, 'file')} on Google Drive instead of in the package.`
          : 'Links removed.',
      );
    });
  }
}
