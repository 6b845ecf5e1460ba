/*
 * Checks that storedDesign brings a file's address back to its bare name, in whichever of five
 * forms the editor holds it. The design is built twice, once with addresses and once with names,
 * and the two texts must match.
 */
import { expect, test } from 'vitest';
import { storedDesign } from './shown-design.ts';

const PHOTO = 'a-98c1f0a27d3b4e5f60718293.jpg';
const OWN = 'o-0b6f3a52-7a1c-4d1e-9a3f-2c5d7e9f1a0b.png';

/** A page that names files in all ways that pages have, and words that read like one. */
const designWith = (photo: string, own: string): string =>
  JSON.stringify({
    pages: [
      {
        elements: [
          { type: 'image', src: photo, qtvMockup: { design: own } },
          { type: 'group', objects: [{ type: 'rect', fill: { type: 'pattern', source: photo } }] },
          { type: 'rect', clipPath: { type: 'image', src: own } },
          { type: 'textbox', text: `https://host/${PHOTO}`, qtvLink: `https://host/${PHOTO}` },
        ],
        backgroundImage: { type: 'image', src: photo },
      },
    ],
    music: { name: PHOTO, url: photo },
  });

test.each([
  ['as it is', PHOTO],
  ['with the service', `/s/link/3/${PHOTO}`],
  ['with the service, in full', `https://host/s/link/3/${PHOTO}`],
  ['in the page', `blob:https://host/5b0c#${PHOTO}`],
  ['with the remains of an address', `http://localhost:5100${PHOTO}`],
])('a file is stored by its name, wherever the design names it: %s', (_how, address) => {
  // The typed text and the link hold an address that ends in the photo's name on both sides, so
  // shortening them too would fail here.
  expect(storedDesign(designWith(address, `blob:https://host/77aa#${OWN}`))).toBe(designWith(PHOTO, OWN));
});
