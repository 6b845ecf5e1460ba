import { inject, Injectable } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import type { ElementRecord, Page } from '@vantelle/design-format';
import { seedOf } from '@vantelle/design-format/video/random';
import { OpenPage } from '../page/open-page.ts';
import { cropRect } from '../page/pixels/picture-crop.ts';

/** What the host draws for a mockup: a page with nothing behind it but its own picture. */
export interface LivePage {
  page: Page;
  width: number;
  height: number;
}

const LONGEST = 2000;
const OWN_FILE = /^pellu:\/\//;

/** A short name for a page as it is: whole ones of every picture would fill the memory. */
function markOf(live: LivePage | null): string {
  const text = JSON.stringify(live);
  return `${text.length} ${seedOf(text)}`;
}

const isSeen = ({ qtvMockup, visible }: ElementRecord): boolean => !qtvMockup && visible !== false;

/** Designs made of what is on the open page. */
@Injectable({ providedIn: 'root' })
export class PageDesigns {
  readonly #page = inject(OpenPage);
  /** What the page was like that a picture shows, by the picture's address. */
  readonly #shown = new Map<string, string>();

  /** Remembers which picture shows the page as it is, or as it was. */
  note(address: string, live = this.live()): void {
    this.#shown.set(address, markOf(live));
  }

  /** Whether a picture shows the page as it is now; undefined for one that isn't known. */
  isShownBy(address: string): boolean | undefined {
    const shown = this.#shown.get(address);
    return shown === undefined ? undefined : shown === markOf(this.live());
  }

  /** The page without its mockups and its colour; null when that leaves nothing. */
  live(): LivePage | null {
    const design = this.#page.store.document();
    const page = this.#page.serialisePage();
    const elements = page?.elements.filter(isSeen) ?? [];
    const backgroundImage = page?.backgroundImage ?? null;
    if (!design || (!elements.length && !backgroundImage)) return null;
    const { width, height } = design;
    return { page: { page_num: 1, elements, background: null, backgroundImage }, width, height };
  }

  /** The file of a picture that shows it as it is; null for any other element, which has to be drawn. */
  fileOf(element: SceneObject): string | null {
    const { filters, clipPath, flipX, flipY } = element as SceneObject & { filters?: unknown[] };
    const crop = cropRect(element);
    const isWhole = crop && crop.width >= crop.fullWidth && crop.height >= crop.fullHeight;
    if (!isWhole || filters?.length || clipPath || flipX || flipY) return null;
    const source = String(this.#recordOf(element)?.src ?? '');
    return OWN_FILE.test(source) ? source : null;
  }

  /** An element by itself, upright and as large as its pixels allow. */
  liveElement(element: SceneObject): LivePage | null {
    const record = this.#recordOf(element);
    if (!record) return null;
    const across = Math.abs(element.scaleX) || 1;
    const down = Math.abs(element.scaleY) || 1;
    const width = element.width * across;
    const height = element.height * down;
    const times = Math.max(1, Math.min(LONGEST / Math.max(width, height, 1), 1 / Math.max(across, down)));
    const size = {
      width: Math.max(1, Math.round(width * times)),
      height: Math.max(1, Math.round(height * times)),
    };
    const upright: ElementRecord = {
      ...record,
      angle: 0,
      scaleX: element.scaleX * times,
      scaleY: element.scaleY * times,
      originX: 'center',
      originY: 'center',
      left: size.width / 2,
      top: size.height / 2,
      shadow: null,
    };
    return { page: { page_num: 1, elements: [upright], background: null, backgroundImage: null }, ...size };
  }

  /** An element as its page stores it. */
  #recordOf({ id }: SceneObject): ElementRecord | undefined {
    return this.#page.serialisePage()?.elements.find((record) => record.id === id);
  }
}
