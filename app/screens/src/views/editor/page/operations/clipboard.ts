import { inject, Injectable } from '@angular/core';
import { pageSize, type SceneObject } from '@vantelle/canvas-engine';
import { addCopy, copyOf, enlarge, moveTo } from '@vantelle/canvas-engine/commands/copies';
import type { Textbox } from '@vantelle/canvas-engine/scene';
import type { PixelSize } from '../../../../services/open-work/page-edits.ts';
import { pixelsPerInch } from '../design-size.ts';
import { isTable, withWords } from '../table-cells.ts';
import { pageFamily } from './new-elements.ts';
import { withPairs } from '../paired-pictures.ts';
import { removeElements } from './stacking.ts';
import { CanvasBridge } from '../canvas-bridge.ts';
import { NewElements } from './new-elements.ts';
import { clipPair } from './masks.ts';
import { Placing } from './placing.ts';
import { Words } from './words.ts';

/** How far right of and below its source a copy lands, in page pixels. */
const STEP = 40;

/** How many pixels of the page an inch of paper has; null where nothing is for paper. */
function inchOn({ store }: CanvasBridge): number | null {
  const design = store.document();
  return design?.print ? pixelsPerInch(design) : null;
}

/** What other programs get of elements that are copied. */
const inWords = (bridge: CanvasBridge, elements: readonly SceneObject[]): string =>
  elements.map((element) => (element as { text?: string }).text ?? bridge.labelFor(element)).join('\n');

/** Some systems end lines in a way of their own. */
const tidyWords = (words: string): string => words.replaceAll(/\r\n?/g, '\n').trim();

/** Of words that were copied elsewhere: nobody means to put a whole book on a page. */
const MOST_LETTERS = 10_000;

/** Long texts get letters of a size at which they take half of the page's height. */
function fitToPage(bridge: CanvasBridge): void {
  const box = bridge.activeObject() as Textbox | null;
  const room = pageSize(bridge.canvas!).height / 2;
  if (box?.type !== 'textbox' || box.height <= room) return;
  bridge.change(box, () => {
    const centre = box.getCenterPoint();
    // Smaller letters need fewer lines too.
    box.set({ fontSize: Math.max(1, Math.floor(box.fontSize * Math.sqrt(room / box.height))) });
    box.setPositionByOrigin(centre, 'center', 'center');
  });
}

/** Whether a person finds it: a quarter of it lies on the page, or it covers a quarter of the page. */
function isOnPage(bridge: CanvasBridge, element: SceneObject): boolean {
  const page = pageSize(bridge.canvas!);
  const { left, top, width, height } = element.getBoundingRect();
  const seen = (start: number, length: number, whole: number): number => {
    const size = Math.max(1, length);
    return Math.max(0, Math.min(start + size, whole) - Math.max(start, 0)) / Math.min(size, whole);
  };
  return seen(left, width, page.width) * seen(top, height, page.height) >= 0.25;
}

/** How much of the page a copy may take that comes from a larger one and has no room here. */
const LARGEST = 0.9;

/** Makes a copy from a larger page as small as this one needs it; whether it had to. */
function shrinkToPage({ canvas }: CanvasBridge, copy: SceneObject, from: PixelSize): boolean {
  const page = pageSize(canvas!);
  const isFromLarger = from.width > page.width + 1 || from.height > page.height + 1;
  const { width, height } = copy.getBoundingRect();
  if (!isFromLarger || (width <= page.width && height <= page.height)) return false;
  enlarge(copy, LARGEST * Math.min(page.width / width, page.height / height));
  return true;
}

/** Has these elements chosen for as long as something is written down about them. */
export function whileChosen<Result>(
  bridge: CanvasBridge,
  elements: readonly SceneObject[],
  write: (chosen: SceneObject) => Result,
): Result {
  const chosen = bridge.eachTarget();
  if (elements.length === chosen.length) return write(bridge.activeObject()!);
  bridge.chooseElements(elements);
  const result = write(bridge.activeObject()!);
  bridge.chooseElements(chosen);
  return result;
}

/** Copies what is chosen; a photo in a frame comes with its frame. */
const copyChosen = (bridge: CanvasBridge): Promise<SceneObject> =>
  whileChosen(bridge, withPairs(bridge, bridge.eachTarget()), copyOf);

/** Of a photo and its frame, copied by themselves, the photo is chosen; of a table with its words, the table. */
function chooseOfWhole(bridge: CanvasBridge): void {
  const chosen = bridge.eachTarget();
  const table = chosen.find(isTable);
  const whole = table && withWords([table], bridge.pageElements());
  if (whole && whole.length > 1 && whole.length === chosen.length) return bridge.chooseElements([table]);
  const [first, second, ...more] = chosen;
  const pair = first && second && !more.length && clipPair(bridge, first);
  if (pair && [pair.image, pair.mask].includes(second)) bridge.chooseElements([pair.image]);
}

/** Puts a copy on the page, a step away from its source or in the middle, and chooses it. */
function place(
  bridge: CanvasBridge,
  copy: SceneObject,
  source: { left: number; top: number },
  isCentred = false,
): void {
  const canvas = bridge.canvas!;
  canvas.discardActiveObject();
  addCopy(canvas, copy, { left: source.left + STEP, top: source.top + STEP });
  canvas.setActiveObject(copy);
  bridge.refreshLayers();
  if (!isCentred && isOnPage(bridge, copy)) bridge.changeLayers();
  else bridge.use(Placing).alignToPage('center_both');
  chooseOfWhole(bridge);
}

/** Copying elements, within a page and from one to another. */
@Injectable({ providedIn: 'root' })
export class PageClipboard {
  readonly #bridge = inject(CanvasBridge);
  readonly #newElements = inject(NewElements);
  readonly #words = inject(Words);
  /** How many pixels an inch of paper had where the copy was made. */
  #copiedAt: number | null = null;
  /** The page's size there. */
  #copiedFrom: PixelSize = { width: 0, height: 0 };
  /** A copy that is still being made: whoever pastes waits for it. */
  #copying: Promise<void> = Promise.resolve();
  /** What the system's clipboard got with the last copy. */
  #told = '';

  async copy(): Promise<void> {
    if (!this.#bridge.activeObject()) return;
    this.#told = inWords(this.#bridge, this.#bridge.eachTarget());
    // The newest copy wins when something is pasted: an older picture on the system's clipboard must not.
    void navigator.clipboard?.writeText(this.#told).catch(() => {});
    const [inch, from] = [inchOn(this.#bridge), pageSize(this.#bridge.canvas!)];
    this.#copying = copyChosen(this.#bridge).then((copy) => {
      window.qtvCopyObject = copy;
      [this.#copiedAt, this.#copiedFrom] = [inch, from];
    });
    await this.#copying;
  }

  async cut(): Promise<void> {
    const chosen = withPairs(this.#bridge, this.#bridge.eachTarget());
    await this.#bridge.whenHere(this.copy(), () => {
      const there = this.#bridge.pageElements().filter((element) => chosen.includes(element));
      if (!there.length) return;
      this.#bridge.changeLayers(() => {
        this.#bridge.canvas!.discardActiveObject();
        removeElements(this.#bridge, there);
      });
    });
  }

  canPaste(): boolean {
    return window.qtvCopyObject !== undefined;
  }

  /** Whether these words of the system's clipboard were copied elsewhere, after what was copied here. */
  areNewWords(words: string): boolean {
    return tidyWords(words) !== '' && tidyWords(words) !== tidyWords(this.#told);
  }

  /** Puts words on the page that were copied elsewhere; into a new text, as if they were typed. */
  async pasteWords(words: string): Promise<void> {
    if (this.#words.expectsWords()) {
      this.#words.startTyping();
      return this.#words.insertText(tidyWords(words).slice(0, MOST_LETTERS));
    }
    const family = await pageFamily(this.#bridge);
    await this.#bridge.asOneStep(() => {
      const added = this.#newElements.addText(tidyWords(words).slice(0, MOST_LETTERS), family);
      return this.#bridge.whenHere(added, () => fitToPage(this.#bridge));
    });
  }

  /** Puts what was copied last on the page; done when it stands there. */
  async paste(): Promise<void> {
    const copy = async (): Promise<SceneObject | undefined> => {
      await this.#copying.catch(() => {});
      return window.qtvCopyObject && copyOf(window.qtvCopyObject);
    };
    await this.#bridge.whenHere(copy(), (made) => {
      const buffer = window.qtvCopyObject;
      if (!made || !buffer) return;
      // On paper it keeps its size, however many pixels the other design has.
      const inch = inchOn(this.#bridge);
      if (this.#copiedAt && inch) {
        const times = inch / this.#copiedAt;
        for (const one of [made, buffer]) enlarge(one, times);
        const { width, height } = this.#copiedFrom;
        this.#copiedFrom = { width: width * times, height: height * times };
        this.#copiedAt = inch;
      }
      const isSmaller = shrinkToPage(this.#bridge, made, this.#copiedFrom);
      place(this.#bridge, made, buffer, isSmaller);
      // The next one lands further on.
      moveTo(buffer, made);
    });
  }

  /** Copies what is chosen without touching what was copied before. */
  async duplicate(): Promise<void> {
    if (!this.#bridge.activeObject()) return;
    await this.#bridge.whenHere(copyChosen(this.#bridge), (copy) =>
      place(this.#bridge, copy, { left: copy.left, top: copy.top }),
    );
  }
}
