import { expect, test } from 'vitest';
import { withBase64Pictures } from './svg-pictures.ts';

const image = (address: string): string => `<image x="1" xlink:href="${address}"/>`;

test('SVG pictures with percent escapes become base64; all others stay', () => {
  const drawing = '<svg xmlns="http://www.w3.org/2000/svg"><text>é &amp; 5%</text></svg>';
  const base64 = image(`data:image/svg+xml;base64,${Buffer.from(drawing).toString('base64')}`);
  const escaped = encodeURIComponent(drawing);
  expect(withBase64Pictures(image(`data:image/svg+xml;charset=utf-8,${escaped}`))).toBe(base64);
  expect(withBase64Pictures(image(`data:image/svg+xml,${escaped.replaceAll('%26', '&amp;')}`))).toBe(base64);
  const others = base64 + image('data:image/png;base64,AA') + image('data:image/svg+xml,%E9');
  expect(withBase64Pictures(others)).toBe(others);
});

test('what SVG pictures repeat is linked as older programs know it', () => {
  const drawing = '<svg xmlns="http://www.w3.org/2000/svg"><g id="a"/><use href="#a"/></svg>';
  const written = withBase64Pictures(image(`data:image/svg+xml,${encodeURIComponent(drawing)}`));
  const [, data] = /base64,([^"]*)/.exec(written)!;
  expect(Buffer.from(data!, 'base64').toString()).toBe(
    '<svg xmlns:xlink="http://www.w3.org/1999/xlink" xmlns="http://www.w3.org/2000/svg"><g id="a"/><use xlink:href="#a"/></svg>',
  );
});
