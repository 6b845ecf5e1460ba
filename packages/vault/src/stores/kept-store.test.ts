import fs from 'node:fs';
import path from 'node:path';
import type { ElementRecord } from '@vantelle/design-format';
import type { KeptKind } from '@vantelle/design-format/templates/kept-elements';
import { expect, it, test } from 'vitest';
import { temporaryFolder } from '../test-library.ts';
import { KeptStore } from './kept-store.ts';

const PICTURE = 'data:image/png;base64,AAAA';
const size = { width: 10, height: 10 };
const text: ElementRecord = { type: 'textbox', text: 'Hi' };
const photo: ElementRecord = { type: 'rect', fill: { type: 'pattern', source: PICTURE } };
const pattern: ElementRecord = { ...photo, qtvStyles: { patternFill: { kind: 'dots' } } };
const group = (...objects: ElementRecord[]): ElementRecord => ({ type: 'group', objects });
const made = (objects: ElementRecord[], more: object = {}) => ({
  name: 'Sale',
  thumbnail: PICTURE,
  objects,
  size,
  page: size,
  ...more,
});

test.each<[what: string, kind: KeptKind, given: ReturnType<typeof made>, refusal: RegExp | null]>([
  ['as many elements as may be', 'template', made(Array(200).fill(text)), null],
  ['one element more', 'template', made(Array(201).fill(text)), /holds text and shapes, up to 200/],
  ['nothing', 'element', made([]), /pictures stay in their design/],
  ['a picture in a group', 'template', made([group(text, { type: 'image' })]), /text and shapes/],
  ['a photo in a shape', 'element', made([photo]), /pictures stay/],
  ['a photo along an outline', 'element', made([{ ...pattern, stroke: photo.fill }]), /pictures stay/],
  ['a drawn pattern among elements', 'element', made([group(pattern)]), null],
  ['a drawn pattern in a template', 'template', made([pattern]), /text and shapes/],
  ['a choice without a size', 'template', made([text], { size: { width: 0, height: 3 } }), /no size/],
  [
    'an address for a picture',
    'element',
    made([text], { thumbnail: 'https://a/b.png' }),
    /picture of that element/,
  ],
  ['9 MB of text', 'template', made([{ ...text, text: 'x'.repeat(9e6) }]), /too big to keep as a template/],
])('%s', (_what, kind, given, refusal) => {
  const store = new KeptStore(temporaryFolder(), kind);
  if (refusal) expect(() => store.save(given)).toThrow(refusal);
  else expect(store.save(given)).toMatchObject({ objects: given.objects });
  expect(store.list()).toHaveLength(refusal ? 0 : 1);
});

it('lists the newest first, and names, copies and removes what it keeps', () => {
  const store = new KeptStore(temporaryFolder(), 'template');
  const first = store.save(made([text]));
  const second = store.save(made([text], { name: '   ' }));
  expect(store.list().map(({ name }) => name)).toEqual(['My template', 'Sale']);
  expect(store.rename(first.id, ' ')?.name).toBe('Sale');
  expect(store.rename(first.id, 'a'.repeat(100))?.name).toHaveLength(80);
  store.duplicate(second.id);
  expect(store.list()[0]).toMatchObject({ name: 'My template copy', objects: [text] });
  store.remove(second.id);
  store.remove(second.id);
  expect([store.get(second.id), store.rename(second.id, 'x'), store.duplicate(second.id)]).toEqual([
    null,
    null,
    null,
  ]);
  expect(() => store.remove('../secret')).toThrow('That is not one of your templates.');
});

it('takes nothing from a file that it would not have kept', () => {
  const root = temporaryFolder();
  const store = new KeptStore(root, 'template');
  const entry = store.save(made([text]));
  const write = (name: string, content: unknown): void =>
    fs.writeFileSync(path.join(root, 'my-text-templates', name), JSON.stringify(content));
  write(`${'a'.repeat(24)}.json`, {
    ...entry,
    id: 'a'.repeat(24),
    objects: [{ type: 'image', src: 'https://a' }],
  });
  write('notes.json', entry);
  fs.writeFileSync(path.join(root, 'my-text-templates', `${'b'.repeat(24)}.json`), '{');
  expect(store.list()).toEqual([entry]);
});
