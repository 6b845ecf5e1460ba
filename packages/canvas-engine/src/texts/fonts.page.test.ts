import { beforeEach, describe, expect, test, vi } from 'vitest';
import { drawPage, rectangle, textbox } from '../../testing/page.ts';
import { Fonts } from './fonts.ts';
import { FabricText } from '../scene.ts';

beforeEach(() => {
  window.fontsLoaded = {};
});

const links = () => document.head.querySelectorAll<HTMLLinkElement>('link[href*="get-fonts-css"]');

test.each([
  [`"qtvFont 1", Arial, 'Open Sans',`, ['qtvFont 1', 'Arial', 'Open Sans']],
  [undefined, []],
])('the families of %s', (stack, families) => expect(Fonts.parseFontStack(stack)).toEqual(families));

test('only missing fonts of the library are asked for, each once and not those in groups', () => {
  window.fontsLoaded = { qtvFontB: 1 };
  const text = (fontFamily: string) => textbox({ fontFamily });
  const group = rectangle({ type: 'group', qtvElementType: 'group', objects: [text('qtvFontC')] });
  const texts = [text('"QTVFONTA", Arial'), text('QTVFONTA'), text('qtvFontB'), text('Arial'), group];
  expect(Fonts.getFontsFamilyListNotLoaded(texts)).toEqual(['QTVFONTA']);
});

test('a font that cannot be had delays no drawing, and is asked for once', async () => {
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const page = [textbox({ fontFamily: 'qtvFont&x' })];
  await drawPage(page);
  await drawPage(page);
  expect(warned).toHaveBeenCalledExactlyOnceWith('fonts unavailable, using fallbacks:', 'qtvFont&x');
  expect(links()).toHaveLength(1);
  expect(links()[0]!.href).toMatch(/family=qtvFont%26x$/);
  warned.mockRestore();
});

describe('a font that arrives after its texts', () => {
  test('gives them their true widths', async () => {
    const fontFamily = 'Late, monospace';
    const { canvas } = await drawPage([textbox({ type: 'text', fontFamily, text: 'iiii' })]);
    const [text] = canvas.getObjects();
    const before = text!.width;
    // An installed face under the name that the page waits for.
    const face = new FontFace('Late', 'local("DejaVu Sans"), local("DejaVuSans"), local("Liberation Sans")');
    document.fonts.add(await face.load());
    Fonts.markFontLoaded('Late', canvas);
    expect(text!.width).toBeLessThan(before);
    expect(text!.width).toBe(new FabricText('iiii', { fontFamily, fontSize: 20 }).width);
    document.fonts.delete(face);
  });
});
