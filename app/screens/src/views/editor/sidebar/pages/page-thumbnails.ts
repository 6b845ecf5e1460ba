import { DestroyRef, effect, inject, Injectable, signal, untracked } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { FontRegistry } from '../../../../services/media/font-registry.ts';
import { familiesIn } from '../../page/incoming/saved-elements.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import type { PageContent } from '../../../../services/open-work/page-edits.ts';
import { drawPage } from './draw-page.ts';

/** Milliseconds without a change before the pages are looked at again. */
const PAUSE = 500;
/** Between two drawings, so that the window stays at hand. */
const REST = 30;
const WIDTH = 360;

/** A short text for a long one; the same for the same. */
function digest(text: string): string {
  let [one, other] = [text.length, 0];
  for (let at = 0; at < text.length; at += 1) {
    const code = text.charCodeAt(at);
    one = Math.imul(one ^ code, 0x01000193);
    other = (Math.imul(other, 31) + code) | 0;
  }
  return `${one} ${other}`;
}

const after = (milliseconds: number): Promise<void> =>
  new Promise((resolve) => setTimeout(resolve, milliseconds));

/** Pictures of the open design's pages as they are now, kept up to date as long as the component that asks for them. */
@Injectable()
export class PageThumbnails {
  readonly #store = inject(DesignStore);
  readonly #page = inject(OpenPage);
  readonly #fonts = inject(FontRegistry);
  readonly #shown = signal<readonly (string | null)[]>([]);
  /** What each page would be drawn from now. */
  #digests: string[] = [];
  /** The pictures that there are, by what they were drawn from; empty where a page can't be drawn. */
  #drawn = new Map<string, string>();
  readonly #digestOf = new WeakMap<PageContent, string>();
  #isDrawing = false;
  #isGone = false;

  /** For each page its picture, an empty text when it can't be drawn, or null until it is. */
  readonly shown = this.#shown.asReadonly();

  constructor() {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let pause = 0;
    let shown: string | undefined;
    effect(() => {
      const design = this.#store.document()?.id;
      this.#store.pageIndex();
      this.#page.historyStep();
      clearTimeout(timer);
      timer = setTimeout(() => untracked(() => this.#refresh()), pause);
      pause = PAUSE;
      if (design !== shown) untracked(() => this.#clear());
      shown = design;
    });
    inject(DestroyRef).onDestroy(() => {
      this.#isGone = true;
      clearTimeout(timer);
    });
  }

  /** Another design has none of the pages that were shown. */
  #clear(): void {
    this.#digests = [];
    this.#shown.set([]);
  }

  /** The board's page is ahead of the stored one. */
  #contentOf(index: number): PageContent | null {
    const onBoard = index === this.#store.pageIndex() ? this.#page.lastPage() : null;
    return onBoard ?? this.#store.document()?.pages[index] ?? null;
  }

  #digest(page: PageContent): string {
    const known = this.#digestOf.get(page);
    if (known) return known;
    const { elements, background, backgroundImage } = page;
    const made = digest(JSON.stringify([elements, background, backgroundImage]));
    this.#digestOf.set(page, made);
    return made;
  }

  #refresh(): void {
    const before = this.#digests.length;
    this.#digests = Array.from({ length: this.#store.pageCount() }, (_, at) =>
      this.#digest(this.#contentOf(at)!),
    );
    this.#drawn = new Map([...this.#drawn].filter(([key]) => this.#digests.includes(key)));
    this.#show(before === this.#digests.length);
    void this.#drawAll();
  }

  /** A changed page keeps its old picture until the new one is there; with other pages about, nobody knows whose it was. */
  #show(isSamePages = true): void {
    this.#shown.update((shown) =>
      this.#digests.map((key, at) => this.#drawn.get(key) ?? (isSamePages ? (shown[at] ?? null) : null)),
    );
  }

  /** The open page first. */
  #next(): number | undefined {
    const open = this.#store.pageIndex();
    return [open, ...this.#digests.keys()].find((at) => {
      const key = this.#digests[at];
      return key !== undefined && !this.#drawn.has(key);
    });
  }

  async #drawAll(): Promise<void> {
    if (this.#isDrawing) return;
    this.#isDrawing = true;
    for (let at = this.#next(); at !== undefined && !this.#isGone; at = this.#next()) {
      await this.#draw(at);
      await after(REST);
    }
    this.#isDrawing = false;
  }

  async #draw(at: number): Promise<void> {
    const key = this.#digests[at]!;
    const page = this.#contentOf(at);
    const design = this.#store.document();
    const picture = page && design && (await this.#pictureOf(page, design).catch(() => ''));
    if (this.#isGone) return;
    this.#drawn.set(key, picture ?? '');
    this.#show();
  }

  /** A text that is drawn before its font has come would keep the fallback. */
  async #pictureOf(page: PageContent, design: { width: number; height: number }): Promise<string> {
    await this.#fonts.preload(familiesIn(page.elements as Parameters<typeof familiesIn>[0]));
    return drawPage(page, design, WIDTH);
  }
}
