import type { ResolvedDocument } from '@vantelle/design-format';
import { expect, test } from 'vitest';
import { pdfLayout } from './pdf-layout.ts';
import { printedSheets } from './printed-sheets.ts';

test('large pictures leave the sheets, each once, whatever their size; small ones stay', () => {
  const design = { width: 100, height: 100, pages: [{}] } as ResolvedDocument;
  const small = 'data:image/png;base64,AAAA';
  const large = `data:image/png;base64,${'A'.repeat(20e6)}`;
  const other = `data:image/jpeg;base64,${'B'.repeat(3000)}`;
  const body = `<image href="${small}"/><image href="${large}"/><image href="pellu:surface-0"/><image href="${large}"/>`;
  const { html, pictures } = printedSheets(design, pdfLayout(design), [
    { body, files: { 'pellu:surface-0': other }, info: { page: 1, route: 'vector' } },
  ]);
  const places = ['#picture-0', '#picture-1', '#picture-0'].map((name) => `<image href="${name}"/>`);
  expect(html).toContain(`<image href="${small}"/>${places.join('')}`);
  expect(pictures.map((picture) => [large, other].indexOf(picture))).toEqual([0, 1]);
});
