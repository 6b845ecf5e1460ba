import { expect, test } from 'vitest';
import { cutOffClip, damagedTone, HD_CLIP } from './camera-files.fixture.ts';
import { clipHealth } from './clip-health.ts';
import { openClip } from './clip-file.ts';
import { FramePixels } from './frame-pixels.ts';
import { openFile } from './open-file.ts';
import { soundOf } from './sound-file.ts';

async function colourAt(url: string, seconds: number): Promise<number[]> {
  const clip = await openClip(url, 100);
  const { source, width, height } = (await clip.at(seconds))!;
  const g = new OffscreenCanvas(width, height).getContext('2d')!;
  g.drawImage(source, 0, 0);
  clip.close();
  return [...g.getImageData(width - 8, height / 2, 1, 1).data.slice(0, 3)];
}

test('a clip without colour tags has those of HD from 720 lines on', async () => {
  const [red, green] = await colourAt(HD_CLIP, 0);
  expect(red).toBeGreaterThan(248);
  expect(green).toBeLessThan(4);
});

test('paper white of an HDR clip is light, and its greys stay in the middle', async () => {
  // The browser knows more colours than its types.
  const hdr = { primaries: 'bt2020', transfer: 'pq', matrix: 'bt2020-ncl', fullRange: false };
  const colorSpace = hdr as VideoColorSpaceInit;
  const shown: number[] = [];
  for (const luma of [143, 109]) {
    const data = new Uint8Array(96).fill(luma, 0, 64).fill(128, 64);
    const form = { format: 'I420', codedWidth: 8, codedHeight: 8, timestamp: 0, colorSpace } as const;
    const frame = new VideoFrame(data, form);
    const g = new OffscreenCanvas(8, 8).getContext('2d')!;
    g.drawImage(await new FramePixels().of(frame), 0, 0);
    frame.close();
    shown.push(g.getImageData(4, 4, 1, 1).data[0]!);
  }
  expect(shown[0]).toBeGreaterThan(210);
  expect(Math.abs(shown[1]! - 128)).toBeLessThan(12);
});

test('a clip that was cut off holds the last picture that it has', async () => {
  const half = await cutOffClip();
  expect(await clipHealth(half)).toEqual({ format: 'avc', isMute: false, isCutOff: true });
  expect(await clipHealth(HD_CLIP)).toMatchObject({ isCutOff: false });
  const [held] = await colourAt(half, 1.9);
  expect(held).toBeGreaterThan(100);
  expect(await colourAt(half, 5)).toEqual([held, held, held]);
});

test('a damaged packet of sound is silent, and what follows is heard', async () => {
  const url = damagedTone();
  const { audio, close } = await openFile(url);
  const samples = (await (await soundOf(url, audio!)).part(0, 0.8)).getChannelData(0);
  const loudest = (from: number, until: number): number =>
    Math.max(...samples.subarray(from * 48_000, until * 48_000));
  expect(loudest(0.2, 0.35)).toBeGreaterThan(0.05);
  expect(loudest(0.4, 0.5)).toBeLessThan(0.01);
  expect(loudest(0.66, 0.76)).toBeGreaterThan(0.05);
  close();
});
