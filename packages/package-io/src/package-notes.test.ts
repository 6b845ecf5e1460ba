import { expect, test } from 'vitest';
import { packageWithoutNotes } from './package-notes.ts';
import { sampleAsset, sampleDocument, samplePackage } from './sample-package.ts';

const shown = sampleAsset('shown');
const photo = sampleAsset('photo');
const old = sampleAsset('old');
const design = sampleAsset('design');
const own = sampleAsset('own');

test('a package takes along what its design shows, and nothing of other designs or of what was deleted', async () => {
  const looks = { mockup: 'mug', color: '#ffffff', cutOut: false, place: { scale: 1, x: 0, y: 0 } };
  const other = { ...looks, design: design[0], name: 'Card for Bea', from: { design: 'pellu_bea' } };
  const media = [
    { id: 'm1', ref: photo[0], name: 'beach.jpg' },
    { id: 'm2', ref: old[0], name: 'Bea at home.jpg' },
  ];
  const document = sampleDocument(
    [
      [
        { type: 'image', src: shown[0], qtvMockup: other, qtvName: 'IMG_2041 Bea leaves.JPG' },
        { type: 'image', src: shown[0], qtvMockup: { ...looks, design: own[0] } },
      ],
    ],
    { collage: { items: [{ kind: 'frame', image: { media: 'm1' } }], media } },
  );
  const pkg = samplePackage(document, [shown, photo, old, design, own]);
  const given = structuredClone(pkg);
  const sent = await packageWithoutNotes(pkg);
  expect(pkg).toEqual(given);
  expect([...sent.assets.keys()]).toEqual([shown[0], photo[0], own[0]]);
  expect(sent.document.collage).toMatchObject({ media: [{ id: 'm1', ref: photo[0] }] });
  expect(sent.document.pages[0]!.elements).toMatchObject([
    { src: shown[0], qtvMockup: { mockup: 'mug', design: null } },
    { src: shown[0], qtvMockup: { mockup: 'mug', design: own[0] } },
  ]);
  expect(JSON.stringify(sent.document)).not.toMatch(/Bea|beach/);
});
