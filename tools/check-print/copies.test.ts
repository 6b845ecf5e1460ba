import { expect, test } from 'vitest';
import { copiesOnSheets, faultOf } from './copies.ts';

/** A clip of 5 × 7 in that lies turned on its sheet, as the program writes it. */
const clip = (left: number, top: number) =>
  `<clip_path winding="eofill" transform="0 .24 -.24 0 ${(left + 7) * 72} ${top * 72}">
     <moveto x="0" y="0"/><lineto x="1500" y="0"/><lineto x="1500" y="2100"/><lineto x="0" y="2100"/><closepath/>
   </clip_path>`;
const sheets = (...pages: string[]) =>
  copiesOnSheets(pages.map((page) => `<page number="1">${page}</page>`).join(''), { width: 7, height: 5 });

test('copies are found once each, and must stand in one column', () => {
  const straight = sheets(clip(0.75, 5.5) + clip(0.75, 0.25) + clip(0.76, 0.26));
  const size = { width: 7, height: 5 };
  expect(straight).toEqual([[0.25, 5.5].map((top) => ({ left: 0.75, top, ...size }))]);
  expect(faultOf(straight)).toBe('');
  expect(faultOf(sheets(clip(0.75, 0.25), clip(0.8, 0.25)))).toBe('the copies do not line up — 0.05in apart');
  expect(faultOf(sheets(clip(0.75, 0.25), ''))).toBe('sheet 2 holds no copy');
  expect(faultOf([])).toBe('sheet 1 holds no copy');
});
