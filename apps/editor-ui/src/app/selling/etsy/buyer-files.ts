import { computed, inject, Injectable, linkedSignal } from '@angular/core';
import { DIGITAL_FILES } from '@vantelle/design-format/listing/limits';
import type { PackageOptions } from '@vantelle/design-format/listing/package-options';
import type { FilesPrepared, StagedFiles } from '@vantelle/host-bridge';
import { counted } from '../../ui/counted.ts';
import { areAsChosen } from './files/chosen-files.ts';
import { Listing } from './listing.ts';

/** The typed links without blanks round them, and without empty ones. */
const tidyLinks = (links: Record<string, string>): Record<string, string> =>
  Object.fromEntries(
    Object.entries(links)
      .map(([name, link]) => [name, link.trim()] as const)
      .filter(([, link]) => link),
  );

const isSame = (one: Record<string, string>, other: Record<string, string>): boolean =>
  Object.keys(one).length === Object.keys(other).length &&
  Object.entries(one).every(([name, link]) => other[name] === link);

/** What buyers download: which files are made, which of them are sold, and links to those that Etsy can't deliver. */
@Injectable()
export class BuyerFiles {
  readonly #listing = inject(Listing);
  readonly #made = linkedSignal<StagedFiles | null>(() => this.#listing.opened()?.files ?? null);
  #hasMade = false;

  readonly made = this.#made.asReadonly();
  /** Whether the files are those of a design or a choice of before. */
  readonly #isStale = linkedSignal(() => {
    const opened = this.#listing.opened();
    return !!opened?.files && (opened.stale.files || !areAsChosen(opened.draft.packageOptions, opened.files));
  });
  readonly isStale = this.#isStale.asReadonly();
  readonly links = linkedSignal(() => this.#listing.opened()?.draft.driveLinks ?? {});
  readonly hasNewLinks = computed(() => !isSame(tidyLinks(this.links()), this.#listing.draft().driveLinks));
  readonly #leftOut = computed(
    () => new Set(this.#listing.draft().files.flatMap(({ name, include }) => (include ? [] : [name]))),
  );
  readonly rows = computed(() =>
    (this.made()?.report.files ?? []).map((file) => ({ ...file, isSold: !this.#leftOut().has(file.name) })),
  );
  readonly sold = computed(() => this.rows().filter(({ isSold }) => isSold));
  readonly tooBig = computed(() => this.rows().filter(({ bytes }) => bytes > DIGITAL_FILES.maxBytes));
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

  setLink(name: string, link: string): void {
    this.links.update((links) => ({ ...links, [name]: link }));
  }

  /** Lets the typed links stand for their files. */
  saveLinks(): Promise<void> {
    return this.#listing.run('links', async () => {
      const links = tidyLinks(this.links());
      const done = await this.#listing.ask((etsy, id) => etsy.saveLinks(id, links));
      if (!done) return;
      this.#take(done);
      this.#listing.patch({ driveLinks: links });
      const { linked } = done;
      this.#listing.message.set(
        linked
          ? `Download_Links.pdf made: ${counted(linked, 'file')} on Google Drive instead of in the package.`
          : 'Links removed.',
      );
    });
  }
}
