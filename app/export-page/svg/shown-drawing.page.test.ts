/*
 * Checks from both sides what shownDrawing takes out: each unseen part must go while a visible
 * rectangle stays, and a drawing that shows in full must come back as null. Real layout is needed,
 * since hidden parts are found by computed styles and screen positions.
 */
import { expect, test } from 'vitest';
import { shownDrawing } from './shown-drawing.ts';

const drawing = (content: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">${content}</svg>`;

test.each([
  ['a definition that nothing asks for', '<defs><text id="a">Ann</text></defs>'],
  ['what only that asks for', '<defs><g id="a"><use href="#b"/></g><text id="b">Ann</text></defs>'],
  ['words beside the drawing', '<g transform="translate(300)"><text y="50">Ann</text></g>'],
  ['a hidden layer', '<g display="none"><text y="50">Ann</text></g>'],
  ['a remark in a style sheet', '<style>/* by Ann */ rect { fill: red }</style>'],
  ['a picture elsewhere', '<image href="https://ann.example/a.png" width="9" height="9"/>'],
  ['a fill elsewhere', '<path d="M1 1h9v9z" style="fill: url(https://ann.example/a.svg#b) red"/>'],
  ['a moving drawing’s remark', '<style>/* Ann */ @keyframes a { to { opacity: 0 } }</style>'],
])('%s doesn’t travel in a drawing', (_, content) => {
  // The lookahead refuses "ann" in any case, addresses included; a null result would fail too.
  expect(shownDrawing(drawing(`<rect width="50" height="50"/>${content}`))).toMatch(/^(?!.*ann).*<rect/i);
});

test('what shows stays: used definitions, and what reaches into the drawing', () => {
  const shown = [
    '<defs><clipPath id="c"><use href="#d"/></clipPath><path id="d" d="M0 0h50v50z"/></defs>',
    '<style>circle { fill: url("#e") }</style><linearGradient id="e"><stop/></linearGradient>',
    '<g clip-path="url(#c)"><circle r="30"/></g>',
    '<line x1="-90" x2="-9" y1="50" y2="50" stroke="red" stroke-width="40"/>',
    '<text x="-60" y="50" font-size="40">Anna</text>',
  ];
  // Null means nothing was removed. The line ends at x = -9, but its box is widened by 4 × 40 =
  // 160 units before the comparison, so it stays.
  expect(shownDrawing(drawing(shown.join('')))).toBeNull();
});
