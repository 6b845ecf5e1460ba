import { addressOf, isDrawn, isGroup, referenced } from './drawing.ts';
import { colourOf, isFaint as isFaintGradient } from './eps-gradient.ts';
import { SOLID } from './eps-paint.ts';

/** What of a part of a page lets something show through it. */
export interface SeeThrough {
  /** Its painted elements, in their order, up to the last one through which something shows. */
  below: Element[];
  /** Elements with a shadow, which lies below all that is solid. */
  shadows: Element[];
  /** Whether each of its colours only has to be mixed with the one colour on which it lies. */
  isMixable: boolean;
}

/** How an element is seen through for what is round it. */
interface Around {
  /** The element that is faint as a whole. */
  faint: Element | null;
  /** Whether it is mixed with what lies below in another way than by its strength. */
  isBlended: boolean;
}

/** How strong each paint of a shape is; nothing is 0. Patterns know what lies below their motifs by themselves. */
function paintsOf(root: Element, style: CSSStyleDeclaration): number[] {
  const strength = (paint: string, opacity: string): number => {
    if (paint === 'none') return 0;
    if (!paint.startsWith('url')) return (colourOf(paint)?.alpha ?? 0) * Number(opacity || 1);
    const source = referenced(root, paint);
    return source?.localName.endsWith('Gradient') && isFaintGradient(source) ? 0.5 : Number(opacity || 1);
  };
  const outline = parseFloat(style.strokeWidth) > 0 ? strength(style.stroke, style.strokeOpacity) : 0;
  return [strength(style.fill, style.fillOpacity), outline].filter((each) => each > 0);
}

/** Reads what can be seen through in one part of a drawing that stands in the page. */
export class SeeThroughReader {
  readonly #root: Element;
  readonly #clearPictures: ReadonlySet<string>;
  readonly #painted: Element[] = [];
  readonly #shadows: Element[] = [];
  readonly #faintAround = new Set<Element | null>();
  #below = 0;
  #paints = 0;
  #isMixable = true;
  #hasFaintPaint = false;

  constructor(root: Element, clearPictures: ReadonlySet<string>) {
    this.#root = root;
    this.#clearPictures = clearPictures;
  }

  /** Undefined for a part that is solid. `isPlainText` says that its paints don't overlap. */
  read(part: Element, isPlainText: boolean): SeeThrough | undefined {
    this.#visit(part, { faint: null, isBlended: false });
    if (!this.#below && !this.#shadows.length) return undefined;
    const isOneThing = this.#faintAround.size === 1 && !this.#hasFaintPaint;
    return {
      below: this.#painted.slice(0, this.#below),
      shadows: this.#shadows,
      isMixable: this.#isMixable && (isOneThing || this.#paints === 1 || isPlainText),
    };
  }

  #visit(element: Element, around: Around): void {
    const style = getComputedStyle(element);
    if (!isDrawn(element, style)) return;
    if (style.filter !== 'none') {
      this.#shadows.push(element);
      this.#below = this.#painted.length;
      this.#isMixable = false;
    }
    const isBlended =
      around.isBlended || style.mixBlendMode !== 'normal' || element.getAttribute('mask') !== null;
    const isFaint = Number(style.opacity || 1) < SOLID;
    if (isFaint && around.faint) this.#isMixable = false;
    const own: Around = { faint: isFaint ? element : around.faint, isBlended };
    if (isGroup(element)) for (const member of element.children) this.#visit(member, own);
    else this.#readLeaf(element, style, own);
  }

  #readLeaf(element: Element, style: CSSStyleDeclaration, { faint, isBlended }: Around): void {
    const isPicture = element.localName === 'image';
    const paints = isPicture ? [1] : paintsOf(this.#root, style);
    if (!paints.length) return;
    const isFaint = paints.some((strength) => strength < SOLID);
    const isClear = isPicture && this.#clearPictures.has(addressOf(element));
    this.#painted.push(element);
    this.#paints += paints.length;
    this.#faintAround.add(faint);
    this.#hasFaintPaint ||= isFaint;
    const isPattern = [style.fill, style.stroke].some(
      (paint) => referenced(this.#root, paint)?.localName === 'pattern',
    );
    if (isBlended || isPicture || isPattern) this.#isMixable = false;
    if (faint || isFaint || isBlended || isClear) this.#below = this.#painted.length;
  }
}
