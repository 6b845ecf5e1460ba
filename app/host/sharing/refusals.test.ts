/*
 * Pins down which elements a share refuses, with which words, and what a text that is accepted can
 * still take. A handful of sample elements are varied one property at a time and put on a page of
 * their own, because many reasons depend on the neighbours. The two tables cover refusals, the
 * tests after them the cases that must pass.
 */
import type { DesignDocument, ElementRecord } from '@vantelle/design-format';
import type { ItemKind } from '@vantelle/design-format/share/share-permissions';
import { expect, test } from 'vitest';
import { capabilitiesOf, missingReason, problemOf } from './refusals.ts';
import { relationsOf } from './relations.ts';

/**
 * The text that passes by itself: it has a height and a plain colour. Rows below spread one change
 * over it, so the refusal can come from that change or from a neighbour alone.
 */
const emma = { type: 'textbox', id: 'emma', text: 'Emma', height: 60, fill: '#336699', fontSize: 48 };
const photo = { type: 'image', id: 'photo', src: 'assets/p.jpg' };
/**
 * A picture cut to Emma's letters: its mask carries the text's id and is placed absolutely.
 */
const glitter = {
  ...photo,
  id: 'glitter',
  clipPath: { type: 'textbox', id: 'emma', absolutePositioned: true },
};
const copy = { ...emma, id: 'copy', qtvFlowObjectId: 'emma' };

const relations = (...elements: ElementRecord[]) =>
  relationsOf({ pages: [{ elements }] } as unknown as DesignDocument)[0]!;

/**
 * The element shares the page with the others, so copies, cut pictures and doubled ids are found.
 */
const problem = (kind: ItemKind, element: ElementRecord, ...others: ElementRecord[]) =>
  problemOf(kind, element, relations(element, ...others));

// Each row gives a fragment of the reason, the change to Emma, and the neighbours. The first
// reason that applies is the answer, so a row must not trip an earlier rule. The first row changes
// the id too, or Emma would count as doubled. The last row but two has a good copy before the
// masked one, to show that the search goes on past the first.
test.each<[string, object, ...ElementRecord[]]>([
  ['copies “Emma” and changes with it', { id: 'copy', qtvFlowObjectId: 'emma' }, emma],
  ['copies another text', { qtvFlowObjectId: 'gone' }],
  ['along a path', { type: 'textPath' }],
  ['curve effect', { type: 'curvedText', effect: 'straight' }],
  ['not text', { type: 'rect' }],
  ['flipped', { flipX: true }],
  ['a kind of fill', { fill: { type: 'linear', colorStops: [] } }],
  ['a kind of fill', { fill: { type: 'pattern', source: 'https://x.example/a.png' } }],
  ['it is masked', { clipPath: { type: 'rect' } }],
  ['something other than a picture', {}, { ...glitter, type: 'rect' }],
  ['something other than a picture', {}, { ...glitter, clipPath: { id: 'emma', inverted: true } }],
  ['more than one picture', {}, glitter, { ...glitter, id: 'more' }],
  ['own font, size or colour', { styles: { 0: { 1: { fill: '#ff0000' } } } }],
  ['own font, size or colour', { styles: [{ start: 0, end: 2, style: { fontSize: 50 } }] }],
  ['outline is a gradient or pattern', { stroke: { type: 'pattern' }, strokeWidth: 2 }],
  ['shadow cannot be reproduced', { shadow: 'rgba(0,0,0,0.3) 2px 2px 4px' }],
  ['several outlines or shadows', { qtvStyles: { strokeLayers: [{ width: 4 }] } }],
  ['several outlines or shadows', { qtvStyles: { glow: { size: 4 } } }],
  ['box behind it', { qtvStyles: { textBox: { color: '#ffffff' } } }],
  ['underlined', { underline: true }],
  ['background colour', { textBackgroundColor: 'yellow' }],
  ['a text that copies it has a kind of fill', {}, { ...copy, fill: null }],
  ['a text that copies it is masked', {}, copy, { ...copy, clipPath: { type: 'rect' } }],
  ['size is not known yet', { height: undefined }],
  ['same id as another element', {}, emma],
])('"%s" is why a text stays as it is', (reason, change, ...others) => {
  expect(problem('text', { ...emma, ...change }, ...others)).toContain(reason);
});

test.each<[string, ItemKind, ElementRecord]>([
  ['not a picture', 'photo', emma],
  ['video clip', 'photo', { ...photo, videoSrc: 'assets/a.mp4' }],
  ['GIF', 'photo', { ...photo, qtvMineType: 'image/gif' }],
  ['mask it again', 'photo', { ...photo, clipPath: { type: 'rect' } }],
  ['not a shape', 'shape', { type: 'group', id: 'group' }],
  ['its mask', 'shape', { type: 'rect', id: 'rect', clipPath: { type: 'rect' } }],
  [
    'its outline is painted with a picture',
    'shape',
    { type: 'rect', id: 'rect', stroke: { type: 'pattern', source: 'assets/a.png' } },
  ],
])('"%s" is why a %s stays as it is', (reason, kind, element) => {
  expect(problem(kind, element)).toContain(reason);
});

test('what only looks like a difference is none', () => {
  // A letter's style that repeats the text's own value, or is null, isn't a difference, and an
  // outline of width 1 without a colour isn't drawn.
  const same = { styles: { 0: { 1: { fill: '#336699', fontSize: null } } }, stroke: null, strokeWidth: 1 };
  expect(
    problem('text', { ...emma, ...same, qtvStyles: { strokeLayers: [{ width: 4, enabled: false }] } }),
  ).toBeNull();
  // Without an effect, the text counts as “curved”. One plain copy and one cut picture are both
  // allowed.
  expect(problem('text', { ...emma, type: 'curvedText' }, copy, glitter)).toBeNull();
  expect(problem('photo', glitter, emma)).toBeNull();
  expect(problem('shape', { type: 'group', id: 'star', qtvElementType: 'shape' })).toBeNull();
  // Two groups deep, so that the search has to go below the first level.
  const group = { type: 'group', objects: [{ type: 'group', objects: [emma] }] };
  expect(missingReason('emma', [relations(group)])).toBe('it is inside a group — ungroup it first');
  expect(missingReason('gone', [relations(group)])).toBe('it is no longer in the design');
});

test('a text can take less when it is bent, or when a picture is cut to its letters', () => {
  const all = relations(emma, glitter);
  const cut = { style: false, fontSize: false, fontFamily: false, color: false, resize: false };
  // The cut picture fixes the look and size of the letters; alignment and spacing depend only on
  // the text not being curved.
  expect(capabilitiesOf('text', emma, all)).toEqual({ ...cut, align: true, spacing: true });
  const bent = capabilitiesOf('text', { ...emma, type: 'curvedText' }, relations());
  expect(bent).toMatchObject({ resize: false, align: false, spacing: false, color: true });
});
