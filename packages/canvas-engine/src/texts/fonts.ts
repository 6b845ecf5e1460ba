import { parseFontStack } from '@vantelle/design-format';
import type { SceneObject } from '../contracts.ts';
import type { ElementRecord } from '../element-record.ts';
import { cache, FabricText, type Group, type StaticCanvas } from '../scene.ts';

/** Milliseconds that a drawing waits for the fonts' stylesheet, and then for the fonts. */
const STYLESHEET_LIMIT = 8000;
const FACE_LIMIT = 10_000;

/** One drawable face is enough for a family. */
const FACES = ['', 'bold ', 'italic ', 'italic bold '];

const drawable = (): Record<string, unknown> => (window.fontsLoaded ??= {});

const within = <Result>(limit: number, wait: Promise<Result>): Promise<Result | undefined> => {
  let timer = 0;
  const over = new Promise<undefined>((resolve) => {
    timer = window.setTimeout(resolve, limit);
  });
  return Promise.race([wait, over]).finally(() => clearTimeout(timer));
};

/**
 * Waits for the library's fonts before a page is drawn: a text that is drawn earlier is measured in a fallback font. A
 * font that can't be had never fails a drawing.
 */
export class Fonts {
  /** The families of a CSS font stack, without their quotes. */
  static parseFontStack(stack: unknown): string[] {
    return parseFontStack(stack);
  }

  /** Whether the library keeps this family; all others belong to the system. */
  static isManagedFont(family: string): boolean {
    return /^qtvfont/i.test(family);
  }

  static isFontLoaded(family: string): boolean {
    return Object.hasOwn(drawable(), family);
  }

  /** The library's families that these texts need and the page can't draw yet. */
  static getFontsFamilyListNotLoaded(objects: readonly ElementRecord[]): string[] {
    const stacks = objects
      .filter((record) => record.qtvElementType === 'text')
      .map((record) => String(record.fontFamily ?? ''))
      .filter((stack) => !Fonts.isFontLoaded(stack));
    const missing = stacks
      .flatMap(Fonts.parseFontStack)
      .filter((family) => Fonts.isManagedFont(family) && !Fonts.isFontLoaded(family));
    return [...new Set(missing)];
  }

  /** Asks for the families' font faces; false when they can't be had in time. */
  static async insertFontStylesheetLink(families: readonly string[]): Promise<boolean> {
    const link = document.createElement('link');
    link.rel = 'stylesheet';
    link.href = `/fonts/get-fonts-css?family=${families.map(encodeURIComponent).join('|')}`;
    const loaded = new Promise<boolean>((resolve) => {
      link.onload = () => resolve(true);
      link.onerror = () => resolve(false);
    });
    document.head.append(link);
    return (await within(STYLESHEET_LIMIT, loaded)) ?? false;
  }

  /** Waits until the families can be drawn, or are given up. */
  static async isAllFontsLoad(families: readonly string[]): Promise<true> {
    const waits = families
      .filter((family) => !Fonts.isFontLoaded(family))
      .flatMap((family) => FACES.map((face) => loadFace(family, face)));
    await Promise.all(waits);
    return true;
  }

  /** Waits for the fonts of a page's texts. */
  static async awaitFontsLoaded(objects: readonly ElementRecord[]): Promise<void> {
    const families = Fonts.getFontsFamilyListNotLoaded(objects);
    if (families.length === 0) return;
    if (await Fonts.insertFontStylesheetLink(families)) {
      await Fonts.isAllFontsLoad(families);
      return;
    }
    console.warn('fonts unavailable, using fallbacks:', families.join(', '));
    for (const family of families) drawable()[family] = 1;
  }

  /**
   * Marks a family as drawable. Texts that were measured before it arrived hold a fallback's widths: those on the canvas
   * are measured again, and the caller redraws it.
   */
  static markFontLoaded(family: string, canvas: StaticCanvas | undefined = window.quorrinCanvas): void {
    drawable()[family] = 1;
    for (const stack of [...cache.charWidthsCache.keys()])
      if (uses(stack, family)) cache.clearFontCache(stack);
    canvas?.getObjects().forEach((object) => measureAgain(object, family));
  }
}

const uses = (stack: string, family: string): boolean =>
  Fonts.parseFontStack(stack).some((each) => each.toLowerCase() === family.toLowerCase());

async function loadFace(family: string, face: string): Promise<void> {
  const faces = await within(
    FACE_LIMIT,
    document.fonts.load(`${face}16px "${family.replace(/["\\]/g, '\\$&')}"`).catch(() => []),
  );
  if (faces?.length) Fonts.markFontLoaded(family);
}

function measureAgain(object: SceneObject, family: string): void {
  if (object instanceof FabricText) {
    const characters = JSON.stringify(object.styles ?? {});
    if (!uses(object.fontFamily, family) && !characters.includes(family)) return;
    object.initDimensions();
    object.set({ dirty: true });
    object.setCoords();
  } else if (object.isType('group', 'activeSelection'))
    (object as Group).getObjects().forEach((member) => measureAgain(member, family));
}
