import { signal } from '@angular/core';
import { expect, test } from 'vitest';
import { ExportChoices } from './export-choices.ts';
import { FORMATS } from './export-formats.ts';
import type { ExportSize } from './export-request.ts';
import { VideoChoices } from './video-choices.ts';

const CARD: ExportSize = {
  width: 1500,
  height: 2100,
  inches: { width: 5, height: 7 },
  still: true,
  motion: null,
  pageCount: 4,
  bleed: 0.125,
  bleedOn: false,
};
const POST: ExportSize = { ...CARD, width: 1080, height: 1350, inches: null };

const choosing = (facts = CARD) => {
  const [design, size] = [signal<string | undefined>('a'), signal(facts)];
  const formats = signal(FORMATS.flatMap(({ types }) => types));
  const choices = new ExportChoices({
    design,
    size,
    formats,
    unit: signal('in' as const),
    browserRasterPdf: signal(false),
  });
  const requestOf = (format: string) => {
    choices.choose(format);
    return choices.request();
  };
  return { choices, design, size, formats, requestOf };
};

test('a request holds only what applies to its format', () => {
  const { choices, requestOf } = choosing();
  expect(requestOf('pdf')).toEqual({ format: 'pdf' });
  for (const box of [choices.bleed, choices.multiple, choices.transparent]) box.set(true);
  choices.background.set(false);
  choices.fill.set('sequence');
  choices.pages.set(' 1-3 ');
  const pages = '1-3';
  const marks = { cropMarks: true, pages };
  const pdf = { format: 'pdf', pages, bleed: true, background: false };
  const marked = (format: string) => {
    choices.choose(format);
    choices.cropMarks.set(true);
    return choices.request();
  };
  expect([marked('pdf'), requestOf('png'), marked('png'), marked('jpeg'), marked('pellu')]).toEqual([
    { ...pdf, ...marks },
    { format: 'png', pages, dpi: 300, transparent: true },
    { format: 'png', ...marks, dpi: 300, transparent: true },
    { format: 'jpeg', ...marks, dpi: 300 },
    { format: 'pellu', pages },
  ]);
  choices.paper.set('a4');
  expect(requestOf('pdf')).toEqual({ ...pdf, paper: 'a4', multiple: true, fill: 'sequence' });
  choices.multiple.set(false);
  expect(requestOf('pdf')).toEqual({ ...pdf, paper: 'a4', multiple: false });
});

test('a design without a print size goes out at its own pixels, as a picture unless something else is chosen', () => {
  const { choices, size } = choosing(POST);
  expect(choices.request()).toEqual({ format: 'png', scale: 1 });
  choices.level.set(2);
  expect(choices.request()).toEqual({ format: 'png', scale: 3 });
  size.set(CARD);
  expect(choices.request()).toEqual({ format: 'pdf' });
  // A story lies on a smaller canvas than it is called by.
  size.set({ ...POST, width: 540, height: 960 });
  expect(choices.request()).toEqual({ format: 'png', scale: 2 });
});

test('what is printed belongs to one design, the rest stays for the next', () => {
  const { choices, design, size, requestOf } = choosing();
  choices.pages.set('2');
  choices.bleed.set(true);
  choices.paper.set('letter');
  choices.cropMarks.set(true);
  choices.transparent.set(true);
  choices.sheetAt.set(3);
  // An edit of the same design.
  size.set({ ...CARD });
  expect(choices.request()).toEqual({
    format: 'pdf',
    pages: '2',
    bleed: true,
    cropMarks: true,
    paper: 'letter',
    multiple: false,
  });
  design.set('b');
  expect([choices.request(), choices.sheetAt()]).toEqual([{ format: 'pdf' }, 0]);
  expect(requestOf('png')).toEqual({ format: 'png', dpi: 300 });
});

test('a format stays with the design that it was chosen for, and the next one begins with what suits it', () => {
  const { choices, design, size, requestOf } = choosing();
  requestOf('dxf');
  const motion = { seconds: 9, music: null, heldForSong: 0 };
  const formatOf = (id: string, facts: ExportSize) => {
    design.set(id);
    size.set(facts);
    return choices.format();
  };
  expect([
    formatOf('post', { ...POST, motion }),
    formatOf('moving card', { ...CARD, motion }),
    formatOf('card', CARD),
    formatOf('a', CARD),
  ]).toEqual(['video', 'pdf', 'pdf', 'dxf']);
});

test('a single page has no list and no next page, and a format that is gone gives way', () => {
  const { choices, size, formats, requestOf } = choosing();
  choices.pages.set('2');
  for (const [choice, value] of [
    [choices.paper, 'letter'],
    [choices.multiple, true],
    [choices.fill, 'sequence'],
  ] as const)
    choice.set(value as never);
  size.set({ ...CARD, pageCount: 1 });
  expect(choices.request()).toEqual({ format: 'pdf', paper: 'letter', multiple: true, fill: 'repeat' });
  requestOf('jpeg');
  formats.update((all) => all.filter(({ value }) => value === 'pellu'));
  expect(choices.format()).toBe('pellu');
});

test('a video takes all pages, and a song is waited for only while it sounds', () => {
  const motion = { seconds: 9, music: 'Waltz', heldForSong: 11.25 };
  const { choices, requestOf } = choosing({ ...POST, still: false, motion });
  expect(choices.format()).toBe('video');
  choices.pages.set('2');
  choices.video.wholeSong.set(true);
  expect(choices.video.seconds()).toBe(20.25);
  expect(requestOf('video')).toEqual({ format: 'video', shortSide: 1080, audio: true, wholeSong: true });
  choices.video.silent.set(true);
  expect(choices.video.seconds()).toBe(9);
  expect(requestOf('video')).toMatchObject({ audio: false, wholeSong: false });
});

test.each([
  [1280, 720, ['1280 × 720', '1920 × 1080', '3840 × 2160']],
  [1500, 2100, ['720 × 1008', '1080 × 1512', '1500 × 2100', '2160 × 3024']],
  // Larger than any player takes.
  [9000, 9000, ['720 × 720', '1080 × 1080', '2160 × 2160', '3042 × 3042']],
  [728, 90, ['728 × 90', '4096 × 506']],
])('a design of %i × %i pixels has videos of its own size and the usual ones', (width, height, sizes) => {
  const video = new VideoChoices(signal({ ...POST, width, height }));
  expect(video.levels().map(({ label }) => label.split(' — ')[1])).toEqual(sizes);
  expect(video.levels().map(({ shortSide }) => shortSide)).toContain(video.shortSide());
});
