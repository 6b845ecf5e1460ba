import fs from 'node:fs';
import path from 'node:path';
import type { IncludedFont } from '@vantelle/design-format';
import type { LibraryFont, TemplateFonts } from '@vantelle/host-bridge';
import type { Vault } from '@vantelle/vault';
import { familyOfIncluded } from '@vantelle/vault/assets/font-ids';
import type { NewIncludedFont } from '@vantelle/vault/assets/font-library';
import { assetUrl } from './resolve-design.ts';
import { APP_ASSETS } from '../paths.ts';

const inLibrary = ({
  sha256: hash,
  name,
  original,
}: IncludedFont): Omit<NewIncludedFont, 'bytes' | 'ext'> => ({
  hash,
  name,
  original,
});

/** The fonts that come with the application. They enter a library when they are first needed, and stay as its own. */
export class IncludedFonts {
  readonly #vault: Vault;
  readonly #folder: string;
  #listed?: IncludedFont[];
  #all: Promise<void> | undefined;

  constructor(vault: Vault, assets = APP_ASSETS) {
    this.#vault = vault;
    this.#folder = path.join(assets, 'fonts');
    try {
      vault.knowIncludedFonts(this.listed().map(inLibrary));
    } catch (failure) {
      console.warn(`the library's fonts can't be put right: ${(failure as Error).message}`);
    }
  }

  /** Brings all of them into the library. Where that fails, on a full disk say, it is tried again the next time. */
  all(): Promise<void> {
    return (this.#all ??= this.#include(this.listed()).then((isDone) => {
      if (!isDone) this.#all = undefined;
    }));
  }

  /** Waits for those that are on their way into the library. */
  async settled(): Promise<void> {
    await this.#all;
  }

  /** Those that the library lacks so far, with the ids that they will have there. */
  coming(): LibraryFont[] {
    const held = this.#vault.includedFonts(this.listed().map(({ sha256 }) => sha256));
    return this.listed()
      .filter(({ sha256 }) => !held.has(sha256))
      .map((font) => ({
        family: familyOfIncluded(inLibrary(font)),
        name: font.name,
        source: 'included',
        url: `pellu://app/fonts/${font.file}`,
        tags: [],
      }));
  }

  /** What these fonts are in the library, which gets those that it lacks. */
  async of(keys: readonly string[]): Promise<TemplateFonts> {
    const wanted = this.listed().filter(({ key }) => keys.includes(key));
    await this.#include(wanted);
    const held = this.#vault.includedFonts(wanted.map(({ sha256 }) => sha256));
    const found = wanted.flatMap(({ key, name, sha256 }) => {
      const font = held.get(sha256);
      const url = font && assetUrl(this.#vault, font.ref);
      return url ? [[key, { family: font.family, name, url }] as const] : [];
    });
    return Object.fromEntries(found);
  }

  /** Their list. Without it, texts take another font; the fonts of the library are all still there. */
  listed(): IncludedFont[] {
    try {
      return (this.#listed ??= JSON.parse(fs.readFileSync(path.join(this.#folder, 'manifest.json'), 'utf8')));
    } catch (failure) {
      console.warn(`the application's fonts can't be read: ${(failure as Error).message}`);
      return (this.#listed = []);
    }
  }

  /** One damaged file costs one font, not all. */
  async #include(fonts: readonly IncludedFont[]): Promise<boolean> {
    try {
      const held = this.#vault.includedFonts(fonts.map(({ sha256 }) => sha256));
      const missing = fonts.filter(({ sha256 }) => !held.has(sha256));
      const read = missing.length ? await Promise.all(missing.map(this.#read)) : [];
      if (read.length) await this.#vault.addIncludedFonts(read.flat());
      return true;
    } catch (failure) {
      console.warn(`fonts can't be added to the library: ${(failure as Error).message}`);
      return false;
    }
  }

  #read = async (font: IncludedFont): Promise<NewIncludedFont[]> => {
    try {
      const bytes = await fs.promises.readFile(path.join(this.#folder, font.file));
      return [{ ...inLibrary(font), bytes, ext: 'ttf' }];
    } catch (failure) {
      console.warn(`the font ${font.name} can't be used: ${(failure as Error).message}`);
      return [];
    }
  };
}
