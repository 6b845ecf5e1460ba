/*
 * Sends messages through `copyMessage`, which encodes and reads them back in one go, and compares
 * the results; the last test feeds `MessageReader` headers written by hand.
 */
import { expect, test } from 'vitest';
import { copyMessage, encodeMessage, MessageReader } from './message-codec.ts';

test('messages keep plain data and byte arrays as they are, also where a record looks like one of ours', () => {
  const bytes = new Uint8Array([1, 2, 3, 4]);
  const messages = [
    { text: 'ü', none: null, list: [1, 'two', { three: 3 }] },
    { message: { blocks: [{ path: ['x'], length: 9 }] }, bytes },
    { args: { 0: bytes, 1: [{ 'a.b': bytes.subarray(1, 3) }, new Uint8Array()], 2: null } },
    bytes,
  ];
  for (const message of messages) expect(copyMessage(message)).toEqual(message);
});

test('every kind of byte array arrives as bytes of its own', () => {
  const { buffer } = new Uint16Array([1, 2]);
  const received = copyMessage<any>({ buffer, view: new Uint8Array(buffer, 2, 2), node: Buffer.from('hi') });
  expect(received).toEqual({
    buffer: new Uint8Array([1, 0, 2, 0]),
    view: new Uint8Array([2, 0]),
    node: new Uint8Array([104, 105]),
  });
  // A view into a larger shared buffer would pass the comparison above too; only the buffer's
  // length shows the difference.
  expect(received.node.buffer.byteLength).toBe(2);
});

test('large arrays travel in several frames', () => {
  const large = new Uint8Array(9e6).map((_, index) => index % 251);
  // One JSON frame, then three for each array: 9,000,000 bytes fill two frames of 4,194,304 and
  // part of a third.
  expect(encodeMessage([large, large]).length).toBe(7);
  expect(Buffer.compare(copyMessage([large, large])[1]!, large)).toBe(0);
});

test('bytes go nowhere but into their message', () => {
  const blocks = (...path: string[]): string =>
    JSON.stringify({ message: { list: [] }, blocks: [{ path, length: 0 }] });
  // Each path runs into an inherited name, not an own key, so `inside` throws before anything is
  // written.
  for (const path of [
    ['__proto__', 'shell'],
    ['list', 'constructor', 'shell'],
    ['list', 'push'],
  ])
    expect(() => new MessageReader().take(blocks(...path))).toThrow('no place');
  expect(({} as any).shell).toBeUndefined();
});
