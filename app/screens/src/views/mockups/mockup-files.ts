/*
 * Turns a list of mockups into saved pictures or into the pages of a new design. Both paths first
 * take one snapshot through #shown and pass it down to each drawing, so later choices in the
 * studio don't mix into work under way. The mockups are drawn one after the other and turned into
 * bytes, and a single call at the end hands over the whole: saveMockups for files, createDesign
 * for pages. Failures while drawing or saving become words to the person, not a rejected promise.
 */
import { inject, Injectable } from '@angular/core';
import { mongoObjectId } from '@vantelle/canvas-engine/element-record';
import type { Page, Size } from '@vantelle/design-format';
import { mockupPageSize } from '@vantelle/design-format/mockup/catalogue';
import { heldStill, newMockupElement } from '@vantelle/design-format/mockup/element';
import type { ListedMockup } from '@vantelle/design-format/mockup/types';
import { ipcMessage, type DrawnMockups } from '@vantelle/host-bridge';
import { WindowState } from '../../services/window/window-state.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { mockupDesignName } from './design-names.ts';
import { MockupDrawer } from './mockup-drawer.ts';
import { MockupStudio, type MockupSource } from './mockup-studio.ts';
import { bytesOf, edgeColour } from './pictures.ts';
import { storeSource, type StoredSource } from './store-source.ts';

/** What all mockups of one file or design show, whatever is chosen while they are drawn. */
interface Shown {
  source: MockupSource | null;
  version: ReturnType<MockupDrawer['version']>;
  cutOut: boolean;
}

/**
 * Splits at both kinds of slash, so Windows paths work too: '/home/front.png' gives 'front.png'. A
 * path without a slash comes back whole.
 */
const fileName = (path: string): string => path.split(/[\\/]/).at(-1)!;

/** Makes files and designs of mockups that show the chosen design. */
@Injectable({ providedIn: 'root' })
export class MockupFiles {
  readonly #studio = inject(MockupStudio);
  readonly #drawer = inject(MockupDrawer);
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #window = inject(WindowState);

  /** Saves the mockups where the person wants them: a picture, or several in one ZIP file. */
  async download(mockups: readonly ListedMockup[], format: 'png' | 'jpg'): Promise<void> {
    const { saveMockups } = this.#platform;
    if (!mockups.length || !saveMockups) return;
    // Waits for a design that is still on its way. Null ends the download without words from here,
    // as the studio itself says when a chosen design could not be drawn.
    const shown = await this.#shown();
    if (!shown) return;
    const { source } = shown;
    const doing = mockups.length > 1 ? `Drawing ${mockups.length} mockups…` : 'Drawing the mockup…';
    try {
      const files = await this.#studio.during(doing, () => this.#draw(mockups, format, shown));
      const name = source ? `${source.name} - mockups` : 'Mockups';
      const saved = await saveMockups({ format, files, name });
      if (!saved) return;
      const where = fileName(saved.file);
      const words = saved.count > 1 ? `${saved.count} mockups saved in ${where}.` : `Saved ${where}.`;
      this.#studio.say(words, saved.file);
    } catch (failure) {
      this.#studio.say(`The download failed: ${ipcMessage(failure)}`);
    }
  }

  /** Makes a design with a page for each mockup. It comes into being with all of them; null when that fails. */
  async makeDesign(mockups: readonly ListedMockup[]): Promise<{ id: string; name: string } | null> {
    const { createDesign, addAssetBytes } = this.#platform;
    // #page calls addAssetBytes without a check of its own and relies on this one.
    if (!mockups.length || !createDesign || !addAssetBytes) return null;
    const shown = await this.#shown();
    if (!shown) return null;
    // The first mockup sets the size of all pages; #page fits the others into it.
    const size = mockupPageSize(mockups[0]!);
    const words = mockups.length > 1 ? `Making ${mockups.length} pages…` : 'Making the page…';
    try {
      return await this.#studio.during(words, async () => {
        const name = mockupDesignName(mockups, size);
        const pages = await this.#pages(mockups, size, shown);
        // Comes after all pages are drawn and stored, so a mockup that fails can't leave a design
        // with only some of its pages.
        const { id } = await createDesign({ name, ...size, unit: 'px', dpi: 72, screen: size, pages });
        return { id, name };
      });
    } catch (failure) {
      this.#tell(`The design could not be made: ${ipcMessage(failure)}`);
      return null;
    }
  }

  /** Null when the chosen design can't be drawn. */
  async #shown(): Promise<Shown | null> {
    // Read before the wait below: a colour picked while freshen() is still drawing doesn't count
    // for this work.
    const color = this.#studio.color();
    const shown = await this.#studio.freshen();
    if (!shown) return null;
    const { source, cut } = shown;
    // The picture without background goes before the whole one; a null design stands for blank
    // products.
    return { source, version: { design: cut ?? source?.original ?? null, color }, cutOut: cut !== null };
  }

  /** Whoever has left the mockups meanwhile hears of a failure, too. */
  #tell(trouble: string): void {
    if (this.#window.view() === 'mockups') this.#studio.say(trouble);
    else this.#window.say(trouble, 'error');
  }

  async #pages(mockups: readonly ListedMockup[], size: Size, shown: Shown): Promise<Page[]> {
    // The source is stored once, before the loop, and all pages refer to the same result. Without
    // a source this stays null.
    const stored = shown.source && (await storeSource(this.#platform, null, shown.source, shown.cutOut));
    const pages: Page[] = [];
    for (const mockup of mockups) {
      const page = await this.#page(mockup, size, stored, shown);
      // Replaces the fixed number 1 from #page. The length before the push is 0, 1, 2, so the
      // pages become 1, 2, 3.
      pages.push({ ...page, page_num: pages.length + 1 });
    }
    return pages;
  }

  async #draw(mockups: readonly ListedMockup[], format: 'png' | 'jpg', shown: Shown) {
    const { source, version, cutOut } = shown;
    const { designId: design, mark } = source ?? {};
    const files: DrawnMockups['files'] = [];
    for (const mockup of mockups) {
      const name = source ? `${source.name} - ${mockup.name}` : mockup.name;
      const bytes = await this.#bytes(mockup, await this.#drawer.draw(mockup, undefined, version), format);
      const look = { mockup: mockup.id, color: version.color, cutOut, format };
      // A source needs both a designId and a mark to be named as the origin. For a picture from a
      // file the spread adds nothing, and the entry goes without made.
      files.push({ name, bytes, ...(design && mark && { made: { from: { design, mark }, mockup: look } }) });
    }
    return files;
  }

  async #bytes({ name }: ListedMockup, drawn: HTMLCanvasElement, format: 'png' | 'jpg'): Promise<Uint8Array> {
    const bytes = await bytesOf(drawn, format);
    // One mockup without bytes stops the whole batch; the message with its name reaches the catch
    // in download or makeDesign.
    if (!bytes) throw new Error(`${name} could not be drawn`);
    return bytes;
  }

  async #page(
    mockup: ListedMockup,
    page: Size,
    stored: StoredSource | null,
    { source, version, cutOut }: Shown,
  ): Promise<Page> {
    const drawn = await this.#drawer.draw(mockup, undefined, version);
    const bytes = await this.#bytes(mockup, drawn, 'jpg');
    const { url } = await this.#platform.addAssetBytes!(null, bytes, 'jpg', `${mockup.name}.jpg`, {
      purpose: 'mockup',
    });
    const own = mockupPageSize(mockup, Math.max(page.width, page.height));
    // The smaller ratio lets the whole picture fit. For a page of 1200 × 800 and an own size of
    // 1200 × 1200 the ratios are 1 and 0.67, so the picture becomes 800 × 800 and sits at left
    // 200, top 0.
    const scale = Math.min(page.width / own.width, page.height / own.height);
    const width = Math.round(own.width * scale);
    const height = Math.round(own.height * scale);
    // False as soon as one side leaves a strip free; the page then takes the picture's edge colour
    // as its background in place of white.
    const fills = width >= page.width && height >= page.height;
    // width and height are the pixels of the drawing, and the scales bring them to their size on
    // the page: 1600 drawn pixels shown 800 wide give a scaleX of 0.5. Inside qtvMockup the later
    // keys win over those of newMockupElement, so their order matters.
    const picture = {
      type: 'image',
      id: mongoObjectId(),
      qtvElementType: 'image',
      crossOrigin: 'anonymous',
      src: url,
      qtvName: `Mockup · ${mockup.name}`,
      qtvMineType: 'image/jpeg',
      qtvMockup: {
        ...newMockupElement(mockup, stored?.design, source?.name),
        ...(stored?.from && { from: stored.from }),
        ...(stored?.subject && { subject: stored.subject }),
        color: mockup.recolor ? version.color : '#ffffff',
        cutOut: stored !== null && cutOut,
        pinned: true,
      },
      ...heldStill(true),
      left: (page.width - width) / 2,
      top: (page.height - height) / 2,
      width: drawn.width,
      height: drawn.height,
      scaleX: width / drawn.width,
      scaleY: height / drawn.height,
    };
    const background = fills ? '#ffffff' : edgeColour(drawn);
    return { page_num: 1, elements: [picture], background, backgroundImage: null };
  }
}
