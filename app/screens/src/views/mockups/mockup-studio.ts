import { computed, inject, Injectable, signal } from '@angular/core';
import type { ListedMockup } from '@vantelle/design-format/mockup/types';
import { strangeFormat, unreadableFile } from '@vantelle/design-format/files/unreadable-file';
import { ipcMessage } from '@vantelle/host-bridge';
import { OpenWorks } from '../../services/open-work/open-works.ts';
import { EditorPrefs } from '../../services/preferences/editor-prefs.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import type { ChosenDesign } from './design-chooser.dialog.ts';
import { plainName } from './design-names.ts';
import { fit, loadPicture, pictureIn } from './pictures.ts';
import { Subjects } from './subjects.ts';

/** The design that is shown on the products. */
export interface MockupSource {
  name: string;
  original: HTMLCanvasElement;
  /** The design of the library that it was drawn from. */
  designId?: string;
  /** What that design was like then. */
  mark?: string;
  /** The file of the library that it is. */
  hash?: string;
  /** The page that was open in the editor. */
  page?: boolean;
}

/** A design or none, with its picture without the background while that is asked for. */
export interface ShownSource {
  source: MockupSource | null;
  cut: HTMLCanvasElement | null;
}

/** The longest side of a chosen design's picture, in pixels. */
export const SOURCE_LONG = 2000;
const PICTURES = /\.(png|jpe?g|webp|gif|bmp)$/i;
const SAID_MS = 6000;

/** The mockups, what they show, and which of them are chosen; for every screen that has mockups. */
@Injectable({ providedIn: 'root' })
export class MockupStudio {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #prefs = inject(EditorPrefs);
  readonly #subjects = inject(Subjects);
  readonly #works = inject(OpenWorks);
  readonly offered = Boolean(this.#platform.mockups);

  readonly mockups = signal<readonly ListedMockup[]>([]);
  readonly loading = signal(false);
  readonly failed = signal('');
  readonly #doing = signal<readonly { words: string }[]>([]);
  /** The work that is under way, in a line. */
  readonly busy = computed(() => this.#doing().at(-1)?.words ?? '');
  /** What was said last. */
  readonly note = signal('');
  /** The written file that the note tells of. */
  readonly file = signal<string | null>(null);
  readonly source = signal<MockupSource | null>(null);
  readonly #cut = signal<HTMLCanvasElement | null>(null);
  readonly cutOut = computed(() => this.#cut() !== null);
  /** What the products show; null for blank ones. */
  readonly design = computed(() => this.#cut() ?? this.source()?.original ?? null);
  /** The colour of products that take one; white keeps the photo's own. */
  readonly color = signal('#ffffff');
  readonly selected = signal<readonly string[]>([]);
  readonly selectedList = computed(() =>
    this.selected().flatMap((id) => this.mockups().find((mockup) => mockup.id === id) ?? []),
  );
  #reading: Promise<void> | null = null;
  #said?: ReturnType<typeof setTimeout>;
  /** Counts the choices: a slow one must not take the place of the next. */
  #choices = 0;
  #coming: Promise<ShownSource | null> | null = null;

  /** Settles when the mockups are there or can't be had, whoever asked for them first. */
  load(): Promise<void> {
    if (!this.#platform.mockups || this.mockups().length) return Promise.resolve();
    return (this.#reading ??= this.#readMockups().finally(() => (this.#reading = null)));
  }

  async #readMockups(): Promise<void> {
    this.loading.set(true);
    try {
      this.mockups.set((await this.#platform.mockups!()).mockups);
      this.failed.set('');
    } catch (failure) {
      this.failed.set(`The mockups could not be read: ${ipcMessage(failure)}`);
    } finally {
      this.loading.set(false);
    }
  }

  /** Shows what was chosen in the dialog. */
  use(chosen: ChosenDesign): Promise<void> {
    if ('design' in chosen) return this.useDesign(chosen.design);
    if ('file' in chosen) return this.useFile(chosen.file);
    return this.usePicture(chosen.picture.url, chosen.picture.name, chosen.picture.hash);
  }

  async useFile(file: File): Promise<void> {
    const { name } = file;
    if (!PICTURES.test(name) && !/^image\/(png|jpeg|webp|gif|bmp)$/.test(file.type))
      return this.say(`${name} is not a picture Vantelle can put on a mockup (PNG, JPG, WebP).`);
    await this.#read(name, async () => {
      const bitmap = await createImageBitmap(file);
      const original = fit(bitmap, bitmap, SOURCE_LONG);
      bitmap.close();
      return { name: plainName(name), original };
    });
  }

  usePicture(url: string, name: string, hash?: string): Promise<void> {
    return this.#read(name, async () => {
      const image = await loadPicture(url);
      const size = { width: image.naturalWidth, height: image.naturalHeight };
      return { name: plainName(name), original: fit(image, size, SOURCE_LONG), hash };
    });
  }

  async useDesign(id: string): Promise<void> {
    await this.#drawDesign(id);
  }

  /** What the products show now. */
  shown(): ShownSource {
    return { source: this.source(), cut: this.#cut() };
  }

  /** What they will show once the last choice is drawn, or null if it can't be; nothing while no choice is on its way. */
  get coming(): Promise<ShownSource | null> | null {
    return this.#coming;
  }

  /** The design that was chosen last, drawn again when it was changed since; null when it can't be drawn, which is said. */
  async freshen(): Promise<ShownSource | null> {
    if (this.#coming) return this.#coming;
    const shown = this.shown();
    const design = shown.source?.designId;
    if (!design || !this.#platform.mockupDesignMarks) return shown;
    const choice = this.#choices;
    await this.#works.bringDesignUpToDate(design);
    const [mark] = await this.#platform.mockupDesignMarks([{ design }]).catch(() => []);
    if (!mark || mark === shown.source?.mark) return shown;
    return choice === this.#choices ? this.#drawDesign(design, this.cutOut()) : this.freshen();
  }

  clear(): void {
    this.#choices += 1;
    this.#coming = null;
    this.#show({ source: null, cut: null });
  }

  /** Shows a design once it is made, unless another one was chosen meanwhile. */
  async choose(words: string, failed: string, make: () => Promise<MockupSource | null>): Promise<void> {
    await this.#choose(words, failed, make);
  }

  /** Shows the design without its background, or whole again. */
  async toggleCutOut(): Promise<void> {
    const source = this.source();
    if (!source || this.cutOut()) return this.#cut.set(null);
    const cutting = this.#cutOut(source).then((cut) => {
      if (cut && this.source() === source) this.#cut.set(cut);
      return { source, cut };
    });
    await (this.#coming ? cutting : this.#expect(cutting));
  }

  toggleSelected(id: string): void {
    this.selected.update((all) => (all.includes(id) ? all.filter((one) => one !== id) : [...all, id]));
  }

  isFavourite(id: string): boolean {
    return this.#prefs.isFavourite('mockup', id);
  }

  toggleFavourite(id: string): void {
    this.#prefs.toggleFavourite('mockup', id);
  }

  /** Words about a file that was written stay longer: the way to it stands beside them. */
  say(words: string, file: string | null = null): void {
    this.note.set(words);
    this.file.set(file);
    clearTimeout(this.#said);
    const forget = (): void => (this.note.set(''), this.file.set(null));
    this.#said = setTimeout(forget, file ? 5 * SAID_MS : SAID_MS);
  }

  /** Tells what is being done while it is. */
  async during<Result>(words: string, work: () => Promise<Result>): Promise<Result> {
    const mine = { words };
    this.#doing.update((all) => [...all, mine]);
    return work().finally(() => this.#doing.update((all) => all.filter((one) => one !== mine)));
  }

  #read(name: string, read: () => Promise<MockupSource>): Promise<void> {
    const why = strangeFormat(name) ? `${unreadableFile(name, 'picture')}.` : `${name} could not be read.`;
    return this.choose('Reading the picture…', why, read);
  }

  async #drawDesign(id: string, isCutOut = false): Promise<ShownSource | null> {
    const { mockupDesignPicture } = this.#platform;
    if (!mockupDesignPicture) return null;
    const draw = async (): Promise<MockupSource | null> => {
      await this.#works.bringDesignUpToDate(id);
      const drawn = await mockupDesignPicture({ design: id });
      if (!drawn) return null;
      const original = await pictureIn(drawn.bytes, SOURCE_LONG);
      return { name: drawn.name, original, designId: id, mark: drawn.mark };
    };
    return this.#choose('Drawing the design…', 'That design could not be drawn.', draw, isCutOut);
  }

  #choose(
    words: string,
    failed: string,
    make: () => Promise<MockupSource | null>,
    isCutOut = false,
  ): Promise<ShownSource | null> {
    const choice = (this.#choices += 1);
    const making = this.during(words, () => make().catch(() => null)).then(async (source) => {
      const shown = source && { source, cut: isCutOut ? await this.#cutOut(source) : null };
      if (choice !== this.#choices) return shown;
      if (shown) this.#show(shown);
      else this.say(failed);
      return shown;
    });
    return this.#expect(making);
  }

  #expect(making: Promise<ShownSource | null>): Promise<ShownSource | null> {
    const coming = making.finally(() => {
      if (this.#coming === coming) this.#coming = null;
    });
    return (this.#coming = coming);
  }

  #cutOut({ original, designId }: MockupSource): Promise<HTMLCanvasElement | null> {
    return this.during('Removing the background…', () =>
      this.#subjects.of(original, designId).catch((failure) => (this.say(ipcMessage(failure)), null)),
    );
  }

  #show({ source, cut }: ShownSource): void {
    this.#cut.set(cut);
    this.source.set(source);
  }
}
