import { expect, test } from 'vitest';
import { box, design } from '../../testing/board.fixture.ts';
import { withContent } from './page-edits.ts';
import { documentBytes } from './document-bytes.ts';

test('the bytes are the JSON text of the document, before and after a change', async () => {
  const path = Array.from({ length: 12_000 }, (_, index) => ['L', index, 0.5]);
  const drawing = box('drawing', { path, fill: '' });
  const first = { ...design([box('a'), drawing], [box('b', { text: 'ü “x”' })]), music: undefined };
  const next = withContent(first, 1, { elements: [box('c')], background: null, backgroundImage: null });
  for (const document of [first, next, { ...design(), pages: [] }])
    expect(JSON.parse(new TextDecoder().decode(await documentBytes(document)))).toEqual(
      JSON.parse(JSON.stringify(document)),
    );
});
