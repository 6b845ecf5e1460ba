import { inject, Injectable } from '@angular/core';
import { pageSize, isText, type SceneObject } from '@vantelle/canvas-engine';
import { type FabricImage, Point, type Textbox, util } from '@vantelle/canvas-engine/scene';
import { DEFAULT_PAGE_SECONDS, MAX_PAGE_SECONDS, parseFontStack } from '@vantelle/design-format';
import { OpenPage } from './open-page.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { FontRegistry } from '../../../services/media/font-registry.ts';
import { isClip, pictureFacts, storedSprite } from './pixels/picture-files.ts';
import { boxOf, isSameBox } from './pixels/picture-place.ts';
import { makePlainShape, type PlainShape } from './plain-shape.ts';

export interface PagePoint {
  x: number;
  y: number;
}

const LEAST_SHAPE = 40;
const LEAST_PARAGRAPH = 40;

/** Takes over the place that was set for this add: while it waits, another may set its own. */
export function takeAddPoint(page: OpenPage): PagePoint | null {
  const point = page.use(NewElements).nextAddAt;
  page.use(NewElements).nextAddAt = null;
  return point;
}

/** The family for texts whose own can't be had. */
export function substituteFamily(fonts: FontRegistry): string {
  const family = fonts.available()[0] ?? 'Helvetica';
  fonts.markAvailable(family);
  return family;
}

/** The family of a font that the library has by this name, or a substitute. */
export async function libraryFamily(page: OpenPage, wanted: string): Promise<string> {
  const platform = page.use(PLATFORM_BRIDGE);
  const fonts = page.use(FontRegistry);
  const library = (await platform.listFonts?.().catch(() => [])) ?? [];
  fonts.setLibrary(library);
  const family = library.find(({ name }) => name === wanted)?.family;
  return family && (await fonts.ensure(family)) ? family : substituteFamily(fonts);
}

/** Of words on a page that has none yet, as the library names it. */
const FONT = 'Inter';

/** The family for new words: that of the page's topmost text. */
export async function pageFamily(page: OpenPage): Promise<string> {
  const text = page.pageElements().findLast(isText) as { fontFamily?: string } | undefined;
  return text?.fontFamily ?? libraryFamily(page, FONT);
}

const centreAt = (element: SceneObject, { x, y }: PagePoint): void => {
  element.setXY(new Point(x, y), 'center', 'center');
  element.setCoords();
};

/** What new elements are measured by. */
export function shorterSide({ canvas }: OpenPage): number {
  const { width, height } = pageSize(canvas!);
  return Math.min(width, height);
}

/** How far right of and below the one before it each further element lies that comes to the same place. */
export const stepBeside = (page: OpenPage): number => Math.round(shorterSide(page) / 12);

/** After so many steps the next row of them begins, further left. */
const STEPS = 4;

/** Moves new elements a step aside for as long as others like them lie exactly there, which they would hide. */
export function stepAside(page: OpenPage, elements: readonly SceneObject[]): void {
  const step = stepBeside(page);
  const others = page.pageElements().filter((other) => !elements.includes(other));
  const isAround = (other: SceneObject, element: SceneObject): boolean =>
    !isText(element) &&
    other.getScaledWidth() >= element.getScaledWidth() + step &&
    other.getScaledHeight() >= element.getScaledHeight() + step;
  const hidesAnother = (element: SceneObject): boolean =>
    others.some(
      (other) =>
        (other.type === element.type || isSameBox(boxOf(other), boxOf(element))) &&
        other.getCenterPoint().distanceFrom(element.getCenterPoint()) < 1 &&
        !isAround(other, element),
    );
  // Words stand below one another.
  const across = elements.every(isText) ? 0 : 1;
  for (let count = 1; elements.every(hidesAnother); count++) {
    const [right, down] = count % STEPS ? [across, 1] : [-1 - across * (STEPS - 1), 1 - STEPS];
    for (const element of elements) {
      element.set({ left: element.left + right * step, top: element.top + down * step });
      element.setCoords();
    }
  }
}

/** Lays a new element into the middle of the page, or beside others like it there. */
export function layInMiddle(page: OpenPage, element: SceneObject): void {
  const { width, height } = pageSize(page.canvas!);
  centreAt(element, { x: width / 2, y: height / 2 });
  stepAside(page, [element]);
}

/** Puts one new element at a place, or in the middle of the page. */
export function placeNew(
  page: OpenPage,
  element: SceneObject,
  at: PagePoint | null = takeAddPoint(page),
): void {
  if (at) centreAt(element, at);
  else layInMiddle(page, element);
  page.use(NewElements).placeTogether([element]);
}

/** Putting new elements on the page. Each becomes the choice, in the middle of the page, as one step. */
@Injectable({ providedIn: 'root' })
export class NewElements {
  readonly #page = inject(OpenPage);
  readonly #fonts = inject(FontRegistry);
  readonly #platform = inject(PLATFORM_BRIDGE);

  /** Where the next element comes to lie instead; whoever sets it clears it after the add, whatever happened. */
  nextAddAt: PagePoint | null = null;

  async addText(text = 'New text', family = ''): Promise<void> {
    const { engine } = this.#page;
    if (!engine) return;
    const at = takeAddPoint(this.#page);
    const make = async (): Promise<SceneObject | undefined> => {
      const isUsable = await this.#fonts.usable(parseFontStack(family)[0] ?? '');
      const fontFamily = isUsable ? family : substituteFamily(this.#fonts);
      return engine.elements().make('textbox', { text, fontFamily, isCenter: true });
    };
    await this.#page.whenHere(make(), (box) => box && placeNew(this.#page, box, at));
  }

  /** Makes the chosen text box a paragraph as wide as a share of the page. */
  makeParagraph(share: number, lineHeight: number): void {
    const box = this.#page.activeObject() as Textbox | null;
    if (box?.type !== 'textbox') return this.#page.commit();
    this.#page.change(box, () => {
      const width = Math.max(LEAST_PARAGRAPH, Math.round(pageSize(this.#page.canvas!).width * share));
      box.set({ width, textAlign: 'left', lineHeight });
      box.initDimensions();
      layInMiddle(this.#page, box);
    });
  }

  /** Places a picture, clip or GIF of the library; rejects with a sentence when it can't be had. */
  async addImage(url: string, name: string, mime: string, point?: PagePoint | null): Promise<void> {
    const { engine, canvas } = this.#page;
    if (!engine || !canvas) return;
    const at = point ?? takeAddPoint(this.#page);
    const page = pageSize(canvas);
    const load = async () => {
      const { width, height, seconds } = await pictureFacts(url, name, mime);
      const sprite = await storedSprite(this.#platform, this.#page.store.document()?.id, {
        address: url,
        name,
        mime,
      });
      const scale = Math.min(1, page.width / 2 / width, page.height / 2 / height);
      const size = { width, height, scaleX: scale, scaleY: scale };
      const options = { src: url, ...size, qtvName: name, qtvMineType: mime, ...sprite };
      const picture = await engine
        .elements()
        .make('image', options)
        .catch(() => undefined);
      if (!picture) throw new Error(`could not load ${name}`);
      return { picture, seconds };
    };
    await this.#page.whenAdded(load(), ({ picture, seconds }) => {
      // What was under way is a step of its own; the page's new length belongs to the clip.
      this.#page.choose([]);
      if (isClip(mime) && seconds > 0) this.fitPageToClip(seconds);
      placeNew(this.#page, picture, at);
    });
  }

  addShape(kind: PlainShape): void {
    if (!this.#page.shownPage) return;
    const side = Math.max(LEAST_SHAPE, Math.round(shorterSide(this.#page) / 5));
    placeNew(this.#page, makePlainShape(kind, { width: side, height: side }));
  }

  /** Puts new elements on top of the page and chooses them together. */
  placeTogether(elements: readonly SceneObject[]): void {
    const canvas = this.#page.canvas!;
    this.#page.choose([]);
    for (const element of elements) {
      const hasAllHandles = element.qtvFullControl === true;
      if (element.type === 'textbox') element.setControlsVisibility({ mt: hasAllHandles, mb: hasAllHandles });
      canvas.add(element);
      element.setCoords();
    }
    // The outline of what will be printed stays above everything.
    const outline = canvas.getItem('printAreaRect');
    if (outline) canvas.bringObjectToFront(outline);
    this.#page.choose(elements);
    this.afterAdd();
  }

  /** Ends every add. */
  afterAdd(): void {
    this.#page.changeLayers(() => {
      const point = takeAddPoint(this.#page);
      const added = this.#page.activeObject();
      if (point && added) centreAt(added, point);
    });
  }

  /** Makes the open page of a video design long enough for a clip that is about to be placed, in the same step. */
  fitPageToClip(seconds: number): void {
    if (!this.#page.store.isVideo()) return;
    const now = this.#page.store.page()?.time || DEFAULT_PAGE_SECONDS;
    // A clip may be a frame longer than it is meant to be.
    const time = Math.min(MAX_PAGE_SECONDS, Math.ceil(seconds - 0.05));
    if (time > now) this.#page.store.setPageMotion({ time });
  }

  /** The length of the page's longest clip. */
  pageClipSeconds(): number {
    const lengths = this.#page
      .pageElements()
      .filter(({ qtvMineType }) => isClip(qtvMineType ?? ''))
      .map((clip) => ((clip as FabricImage).getElement() as HTMLVideoElement).duration);
    return Math.max(0, ...lengths.filter(Number.isFinite));
  }

  /** A place in the window, in page pixels. */
  pagePoint(clientX: number, clientY: number): PagePoint | null {
    const { canvas } = this.#page;
    if (!canvas) return null;
    const { left, top } = canvas.upperCanvasEl.getBoundingClientRect();
    const toPage = util.invertTransform(canvas.viewportTransform);
    const { x, y } = new Point(clientX - left, clientY - top).transform(toPage);
    return { x, y };
  }

  /** Waits for the next element that anybody adds, at most so many milliseconds. */
  async nextAdded(limit = 5000): Promise<void> {
    const { promise, resolve } = Promise.withResolvers<void>();
    const off = this.#page.canvas?.on('object:added', () => resolve());
    const timer = setTimeout(resolve, limit);
    await promise;
    off?.();
    clearTimeout(timer);
    // Whoever added it has yet to choose it.
    await new Promise((next) => setTimeout(next));
  }
}
