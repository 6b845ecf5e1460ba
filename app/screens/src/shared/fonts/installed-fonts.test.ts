import { afterEach, expect, test, vi } from 'vitest';
import { installedFonts } from './installed-fonts.ts';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

/** As the browser's own, a file tells its content only when it is asked itself. */
class FontFile {
  readonly family: string;

  constructor(family: string) {
    this.family = family;
  }

  async blob(): Promise<Blob> {
    return new Blob([this.family]);
  }
}

/** What is listed of these families, when texts in `lettered` ones look different from all others. */
const listed = (families: readonly string[], ...lettered: string[]): Promise<string[]> => {
  vi.stubGlobal('queryLocalFonts', async () => families.map((family) => new FontFile(family)));
  return installedFonts({ installed: (family) => lettered.includes(family) });
};

test('a family that the browser would draw in another font is not listed', async () => {
  expect(await listed(['Drawn', 'Drawn', '.Hidden', 'Old'], 'Drawn')).toEqual(['Drawn']);
});

test('a font without Latin letters is listed, when its own file has none either', async () => {
  vi.spyOn(FontFace.prototype, 'load').mockImplementation(function (this: FontFace) {
    return Promise.resolve(this);
  });
  expect(await listed(['Signs', 'Replaced'], 'file of Replaced')).toEqual(['Signs']);
});
