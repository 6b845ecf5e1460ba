import { expect, test } from 'vitest';
import { withoutClipNotes } from './without-clip-notes.ts';

const cleaned = async (clip: string): Promise<string> =>
  Buffer.from(await (await withoutClipNotes(new Blob([clip]))).arrayBuffer()).toString();

function box(type: string, content: string, isLong = false): string {
  const size = Buffer.alloc(isLong ? 8 : 4);
  size.writeUInt32BE((isLong ? 16 : 8) + content.length, isLong ? 4 : 0);
  return isLong ? `\0\0\0\x01${type}${size.toString()}${content}` : `${size.toString()}${type}${content}`;
}

test('a clip in a link doesn’t tell where it was filmed, and nothing in it moves', async () => {
  const made = (place: (type: string) => string): string =>
    box('ftyp', 'mp42') +
    box('mdat', 'udta', true) +
    box('moov', box('mvhd', 'meta') + place('udta') + box('trak', box('tkhd', '') + place('meta'))) +
    place('uuid');
  const sent = made(() => box('free', '\0\0\0\0\0\0'));
  expect(await cleaned(made((type) => box(type, '+48+16')))).toBe(sent);
  expect(await cleaned(sent)).toBe(sent);
});

test.each(['', 'no clip at all', `${box('ftyp', '')}\0\0\0\x02udta`])(
  '%j stays as it is',
  async (content) => {
    expect(await cleaned(content)).toBe(content);
  },
);
