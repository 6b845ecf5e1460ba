import { afterEach, expect, test, vi } from 'vitest';
import { installedFonts } from './installed-fonts.ts';

afterEach(() => vi.unstubAllGlobals());

test('a family that the browser would draw in another font is not listed', async () => {
  const file = (family: string, content = '') => ({ family, blob: async () => new Blob([content]) });
  const files = [file('Drawn'), file('Drawn'), file('.Hidden'), file('Old', '%!PS-AdobeFont-1.0')];
  vi.stubGlobal('queryLocalFonts', async () => files);
  expect(await installedFonts({ installed: (family) => family === 'Drawn' })).toEqual(['Drawn']);
});
