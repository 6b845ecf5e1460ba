import { expect, test } from 'vitest';
import { greyClip } from './grey-clip.fixture.ts';
import { SmallCopies } from './small-copies.ts';

const always = Array.from({ length: 20 }, (_, frame) => frame / 10);

test('a copied clip shows the right frame at every moment, in any order, also twice at once', async () => {
  const copies = new SmallCopies();
  const url = await greyClip(always);
  expect(await copies.at({ url, seconds: 1 })).toBeNull();
  await copies.make(always.map((seconds) => ({ url, seconds })));
  const lightness = async (frame: number): Promise<number> => {
    const shown = (await copies.at({ url, seconds: frame / 10 }))!;
    const g = new OffscreenCanvas(shown.width, shown.height).getContext('2d')!;
    g.drawImage(shown.source, 0, 0);
    shown.close();
    return g.getImageData(48, 16, 1, 1).data[0]!;
  };
  const frames = [19, 3, 4, 0, 12, 7, 7, 18];
  const shown = await Promise.all(frames.map(lightness));
  for (const [index, frame] of frames.entries())
    expect(Math.abs(shown[index]! - frame * 10), `frame ${frame}`).toBeLessThan(5);
  copies.close();
});
