/*
 * Gives candidatesIn a single page with six elements and checks which are offered, under which
 * kind, and with what problem.
 */
import type { DesignDocument } from '@vantelle/design-format';
import { expect, test } from 'vitest';
import { candidatesIn } from './candidates.ts';

test('a design tells what of it can be changed, and why the rest can’t', () => {
  const emma = { type: 'textbox', id: 'emma', text: 'Emma', height: 60, fill: '#000000' };
  // Covers a plain text, a copy tied to it, a picture, a clip, a text inside a group and a shape
  // without an id.
  const elements = [
    emma,
    { ...emma, id: 'copy', qtvFlowObjectId: 'emma' },
    { type: 'image', id: 'photo', qtvName: 'Baby', src: 'assets/p.jpg' },
    { type: 'image', id: 'clip', videoSrc: 'assets/c.mp4' },
    { type: 'group', id: 'group', objects: [{ ...emma, id: 'inner' }] },
    { type: 'rect' },
  ];
  const candidates = candidatesIn({ pages: [{ elements }] } as unknown as DesignDocument);
  // Lists must match in length, so the text inside the group and the shape without an id are shown
  // to be left out.
  expect(candidates).toMatchObject({
    fields: [
      { elementId: 'emma', page: 0, name: 'Emma', problem: null, capable: { content: true, resize: true } },
      { elementId: 'copy', problem: expect.stringMatching(/^it copies “Emma”/) },
    ],
    slots: [
      { elementId: 'photo', name: 'Baby', problem: null, capable: { crop: true } },
      { elementId: 'clip', problem: expect.stringMatching(/video clip/) },
    ],
    shapes: [],
    video: true,
    music: null,
  });
});
