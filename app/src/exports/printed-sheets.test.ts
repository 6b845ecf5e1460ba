import type { ResolvedDocument } from '@vantelle/design-format';
import { expect, test } from 'vitest';
import { pdfLayout } from './pdf-layout.ts';
import { printedSheets } from './printed-sheets.ts';

test('large pictures leave the sheets, whatever their size; small ones stay', () => {
  const design = { width: 100, height: 100, pages: [{}] } as ResolvedDocument;
  const small = 'data:image/png;base64,AAAA';
  const large = `data:image/png;base64,${'A'.repeat(20e6)}`;
  const body = `<image href="${small}"/><image href="${large}"/>`;
  const { html, pictures } = printedSheets(design, pdfLayout(design), [
    { body, info: { page: 1, route: 'vector' } },
  ]);
  expect(html).toContain(`<image href="${small}"/><image href="#picture-0"/>`);
  expect(pictures.map((picture) => picture === large)).toEqual([true]);
});
