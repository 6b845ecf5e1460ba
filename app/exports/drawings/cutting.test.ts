import { expect, test } from 'vitest';
import { cricutReport } from './cricut-report.ts';
import { polylinesToDxf } from './dxf-file.ts';
import { printCutFit } from './print-cut-fit.ts';

test.each([
  ['<image/>', '1 picture — a Cricut'],
  ['<image/><image/>', '2 pictures — a Cricut'],
  ['<image id="PICTURE_0"/><use href="#PICTURE_0"/><use href="#PICTURE_0"/>', '2 pictures — a Cricut'],
  ['<clipPath/><mask/>', '2 clipped or masked elements — '],
  ['<path fill="none" stroke="#000"/>', '1 line with no fill'],
  ['<path fill="none" style="stroke: #000; fill: none"/>', '1 line with no fill'],
  ['<rect style="stroke: #000; fill: rgb(0,0,0); fill-opacity: 0; opacity: 1"/>', '1 line with no fill'],
  ['<path style="stroke: none; fill: none"/>', undefined],
  ['<path fill="none" stroke="none"/>', undefined],
  ['<path/>'.repeat(5000), undefined],
  ['<path/>'.repeat(5001), '5001 paths, and Design Space refuses more than 5000.'],
])('what a cutting machine says of %.40s', (svg, message) => {
  const { problems, ok } = cricutReport(svg);
  expect(ok).toBe(message === undefined);
  expect(problems.map((problem) => problem.message)).toEqual(
    message ? [expect.stringContaining(message)] : [],
  );
});

test('every kind of shape is a path to cut, a gradient is none', () => {
  const shapes = '<path/><rect x="1"/><circle r="1"/><ellipse/><polygon/><polyline/><line x1="1"/>';
  expect(cricutReport(`<svg><linearGradient/>${shapes}</svg>`).paths).toBe(7);
});

test('a path with a hole has two outlines to cut', () => {
  const ring = '<path id="Mm" d="M0 0h9v9h-9zm3 3v3h3v-3z"/>';
  expect(cricutReport(`<svg>${ring}<circle r="1"/></svg>`)).toMatchObject({ paths: 2, outlines: 3 });
});

test.each([
  [[7, 5], { fits: true, paper: 'Letter' }],
  [[7, 9], { corners: true, note: expect.stringContaining('At 7.00 × 9.00 in this is inside') }],
  [
    [8.5, 11],
    {
      paper: 'larger paper',
      note: expect.stringMatching(/Make it smaller, or print on larger paper: Tabloid/),
    },
  ],
  [[11, 14], { note: expect.stringMatching(/which only a Venture can Print then Cut\.$/) }],
  [[20, 30], { fits: false, note: expect.stringContaining('larger than any Cricut') }],
])('a print of %o inches', ([width, height], fit) => {
  expect(printCutFit({ width: width!, height: height! })).toMatchObject(fit);
});

test('a line to cut has no point twice, none that is no number, and is closed only when it goes round', () => {
  const line = (closed: boolean, ...points: number[]) => ({ points, closed });
  const { text, lines } = polylinesToDxf({
    polylines: [line(true, 0, 0, 0, 0, 5, 0, 5, 5, 0, 0), line(true, 1, 1, 2, 2), line(false, NaN, 1, 3, 3)],
    width: 10,
    height: 10,
  });
  expect(lines).toBe(2);
  expect([...text.matchAll(/POLYLINE\r\n[^]*?\r\n70\r\n(\d)/g)].map(([, flag]) => flag)).toEqual(['1', '0']);
  expect(text.match(/VERTEX/g)).toHaveLength(5);
  expect(text).not.toContain('NaN');
});
