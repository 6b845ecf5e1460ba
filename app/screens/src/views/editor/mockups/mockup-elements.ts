import { inject, Injectable } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import type { FabricImage } from '@vantelle/canvas-engine/scene';
import { heldStill, newMockupElement } from '@vantelle/design-format/mockup/element';
import type { ListedMockup, MockupElementData } from '@vantelle/design-format/mockup/types';
import { ipcMessage } from '@vantelle/host-bridge';
import { bytesOf, MockupDrawer, MockupStudio, Subjects } from '../../mockups/index.ts';
import { WindowState } from '../../../services/window/window-state.ts';
import { OpenPage } from '../page/open-page.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { NewElements, type PagePoint } from '../page/new-elements.ts';
import { PagePictures, loadPicture } from '../page/pictures/pictures.ts';
import { DesignPictures } from './design-pictures.ts';
import { changedData, mockupData, type MockupChange } from './mockup-data.ts';
import { MockupPreview } from './mockup-preview.ts';

export const DRAWING = 'Drawing the mockup…';

const UNKNOWN = 'That mockup is not in this copy of Vantelle.';

const nameOf = ({ name }: ListedMockup): string => `Mockup · ${name}`;

/** Puts mockups on the page, and draws them again when what they show changes. One work is done after the other. */
@Injectable({ providedIn: 'root' })
export class MockupElements {
  readonly #page = inject(OpenPage);
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #newElements = inject(NewElements);
  readonly #pagePictures = inject(PagePictures);
  readonly #studio = inject(MockupStudio);
  readonly #drawer = inject(MockupDrawer);
  readonly #subjects = inject(Subjects);
  readonly #designs = inject(DesignPictures);
  readonly #preview = inject(MockupPreview);
  readonly #window = inject(WindowState);
  #last: Promise<unknown> | null = null;

  /** Settles when all work has ended that was begun until now; null while there is none. */
  get underWay(): Promise<unknown> | null {
    return this.#last;
  }

  /**
   * Does work for the open page when all before it is done, unless another page has come by then. What fails is told to
   * the person, and answers null.
   */
  run<Result>(words: string, work: () => Promise<Result>): Promise<Result | null> {
    const done = this.#page
      .whenHere(Promise.resolve(this.#last), () => this.#studio.during(words, work))
      .then((result) => result ?? null)
      .catch((failure) => {
        this.#window.say(`${words.replace(/…$/, '')} failed: ${ipcMessage(failure)}`, 'error');
        return null;
      })
      .finally(() => {
        if (this.#last === done) this.#last = null;
      });
    this.#last = done;
    return done;
  }

  /** Adds a new mockup to the open page, in its middle or about a point, and chooses it. */
  async add(
    mockup: ListedMockup,
    data = newMockupElement(mockup),
    at?: PagePoint | null,
    isWanted = () => true,
  ): Promise<void> {
    const address = await this.#page.whenHere(this.#store(mockup, data), (stored) => stored);
    if (!address || !isWanted()) return;
    const added = await this.#page.onNewElement(
      () => this.#newElements.addImage(address, nameOf(mockup), 'image/jpeg', at),
      (element) => element.set({ qtvMockup: data }),
    );
    if (added && !this.#page.isEditingText()) this.#page.choose([added]);
  }

  /**
   * Draws a mockup of the page with a change, as one step, unless the person takes it back before it is drawn; false when
   * that can't be done.
   */
  async change(
    id: string,
    change: MockupChange | (() => Promise<MockupChange>),
    words = DRAWING,
  ): Promise<boolean> {
    const arrives = this.#page.onItsWay(() => this.#preview.end());
    const done = await this.run(words, async () =>
      this.redraw(id, typeof change === 'function' ? await change() : change, (put) => {
        if (arrives()) put();
      }),
    );
    arrives();
    if (!done) this.#preview.end();
    return done ?? false;
  }

  /** Draws it for work that is under way. `put` may make the change a part of another step, or leave it out. */
  async redraw(id: string, change: MockupChange, put = (work: () => void) => work()): Promise<boolean> {
    const now = mockupData(this.#page.find(id));
    if (!now) return false;
    const data = changedData(now, change);
    const mockup = await this.mockupOf(data.mockup);
    if (!mockup) {
      this.#window.say(UNKNOWN, 'error');
      return false;
    }
    if (!mockup.recolor) data.color = '#ffffff';
    const drawing = this.#store(mockup, data).then(loadPicture);
    const isPut = await this.#page.whenHere(drawing, (picture) => {
      const element = this.#page.find(id);
      if (!picture || !element) return false;
      // Undo and redo don't wait for a drawing.
      if (JSON.stringify(mockupData(element)) !== JSON.stringify(now)) return this.redraw(id, change, put);
      put(() => this.#put(element, picture, mockup, data));
      return true;
    });
    return isPut ?? false;
  }

  /** Holds the photo still, so that a drag moves its design, or lets it go. */
  hold(id: string, isHeld: boolean): void {
    const element = this.#page.find(id);
    const data = mockupData(element);
    if (!element || !data || !!data.pinned === isHeld) return;
    this.#page.change(element, () =>
      element.set({ ...heldStill(isHeld), qtvMockup: { ...data, pinned: isHeld } }),
    );
  }

  async mockupOf(id: string): Promise<ListedMockup | undefined> {
    await this.#studio.load();
    return this.#studio.mockups().find((mockup) => mockup.id === id);
  }

  /** Draws what a mockup shows, as a file of the open design. */
  async picture(data: MockupElementData): Promise<string> {
    const mockup = await this.mockupOf(data.mockup);
    if (!mockup) throw new Error(UNKNOWN);
    return this.#store(mockup, data);
  }

  /** Shows a change while it is being made; `change` or `endPreview` follows. */
  preview(id: string, change: MockupChange): void {
    const element = this.#page.find(id);
    const data = mockupData(element);
    const next = data && changedData(data, change);
    const mockup = this.#studio.mockups().find((one) => one.id === next?.mockup);
    if (element && next && mockup)
      this.#preview.show(element as FabricImage, next, (width) => this.#draw(mockup, next, width));
  }

  endPreview(): void {
    this.#preview.end();
  }

  #put(element: SceneObject, picture: FabricImage, mockup: ListedMockup, data: MockupElementData): void {
    this.#preview.end();
    const isOther = mockupData(element)?.mockup !== mockup.id;
    const facts = { qtvMockup: { ...data }, ...(isOther && { qtvName: nameOf(mockup) }) };
    this.#page.onElement(element, () => this.#pagePictures.redrawMockup(element, picture, facts));
  }

  /** A drawing as large as the photo, as a file of the open design. */
  async #store(mockup: ListedMockup, data: MockupElementData): Promise<string> {
    const design = this.#page.store.document()?.id;
    const { addAssetBytes } = this.#platform;
    if (!design || !addAssetBytes) throw new Error('No design is open.');
    const bytes = await bytesOf(await this.#draw(mockup, data), 'jpg');
    if (!bytes) throw new Error('the mockup could not be drawn');
    const made = { purpose: 'mockup' } as const;
    return (await addAssetBytes(design, bytes, 'jpg', `${mockup.name}.jpg`, made)).url;
  }

  async #draw(mockup: ListedMockup, data: MockupElementData, width?: number): Promise<HTMLCanvasElement> {
    const { subject, cutOut } = data;
    const shown = cutOut && subject ? subject : data.design;
    const whole = shown === null ? null : await this.#designs.at(shown);
    const design = whole && cutOut && !subject ? await this.#subjects.of(whole) : whole;
    const color = mockup.recolor ? data.color : undefined;
    return this.#drawer.drawWith(mockup, { design, color, place: data.place }, width);
  }
}
