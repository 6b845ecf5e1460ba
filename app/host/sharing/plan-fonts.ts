import { collectFontIds, isManagedFont, parseFontStack, type DesignDocument } from '@vantelle/design-format';
import { SHARE_LIMITS } from '@vantelle/design-format/share/limits';
import { genericFallback } from './paint.ts';

/** A font that travels. */
export interface PlannedFont {
  /** The library's id of it, which is the family name that texts have. */
  id: string;
  /** What the fields call it. */
  key: string;
  /** The package path of its file. */
  ref: string;
  label: string | null;
}

export interface FontRules {
  /** Library fonts that their licence keeps here. */
  forbiddenFonts: ReadonlySet<string>;
  /** Library fonts that are too much for a phone to load. */
  largeFonts?: ReadonlySet<string>;
  /** What people call a library font. */
  fontNameFor: (id: string) => string | null | undefined;
}

/** The fonts of a link: those of the chosen texts, and as many others to choose from as it can carry. */
export class PlannedFonts {
  readonly fonts: PlannedFont[] = [];
  readonly #files: Readonly<Record<string, string>>;
  readonly #rules: FontRules;
  readonly #offered: string[];

  constructor(document: DesignDocument, texts: readonly unknown[], rules: FontRules) {
    this.#files = document.fonts ?? {};
    this.#rules = rules;
    const own = texts.map((family) => this.idOf(family)).filter((id) => id !== null);
    const others = collectFontIds(document).filter(
      (id) => this.idOf(id) && !this.isForbidden(id) && !this.isLarge(id),
    );
    this.#offered = [...new Set([...own, ...others])].slice(0, SHARE_LIMITS.fonts);
  }

  /** The library font that a text is written in; null for a system font, or for one whose file is gone. */
  idOf(family: unknown): string | null {
    const [first = ''] = parseFontStack(family);
    return isManagedFont(first) && Object.hasOwn(this.#files, first) ? first : null;
  }

  isForbidden(id: string | null): boolean {
    return id !== null && this.#rules.forbiddenFonts.has(id);
  }

  isLarge(id: string | null): boolean {
    return id !== null && this.#rules.largeFonts?.has(id) === true;
  }

  /** What the canvas engine behind the link draws a text with: names of this computer's fonts stay here. */
  familyFor(family: unknown): string {
    return this.idOf(family) ?? genericFallback(parseFontStack(family));
  }

  /** The key of a text's font, which travels from then on. */
  keyFor(family: unknown): string | null {
    const id = this.idOf(family);
    return id === null ? null : this.#take(id).key;
  }

  /** The keys of all fonts that customers may choose from, a text's own first. */
  choicesFor(family: unknown): string[] {
    const ids = new Set([this.idOf(family), ...this.#offered]);
    return [...ids].filter((id) => id !== null).map((id) => this.#take(id).key);
  }

  #take(id: string): PlannedFont {
    const known = this.fonts.find((font) => font.id === id);
    if (known) return known;
    const label = this.#rules.fontNameFor(id)?.slice(0, 80) ?? null;
    const font = { id, key: `f${this.fonts.length + 1}`, ref: this.#files[id]!, label };
    this.fonts.push(font);
    return font;
  }
}
