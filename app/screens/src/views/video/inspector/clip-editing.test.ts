import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { text, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { ItemEditing } from '../../../shared/studio/inspector/item-editing.ts';
import { TextFonts } from '../../../shared/studio/inspector/text/text-fonts.ts';
import { TextSection } from '../../../shared/studio/inspector/text/text-section.component.ts';
import { openVideo } from '../video-studio.fixture.ts';
import { ClipEditing } from './clip-editing.ts';

@Component({
  imports: [TextSection],
  providers: [{ provide: ItemEditing, useExisting: ClipEditing }, TextFonts],
  template: `
    @if (isOpen()) {
      <pellu-text-section />
    }
  `,
})
class Inspector {
  readonly isOpen = signal(true);
}

test('the words of a new text are chosen once, not whenever they show again', async () => {
  const { studio } = await openVideo(video([track('text', [text('a', [0, 600])])]));
  const fixture = TestBed.createComponent(Inspector);
  const words = () => (fixture.nativeElement as HTMLElement).querySelector('textarea');
  studio.select(['a']);
  studio.newClip.set('a');
  await vi.waitFor(() => expect(document.activeElement).toBe(words()));
  expect(words()!.selectionEnd).toBe('Fresh bread'.length);
  for (const isOpen of [false, true]) {
    fixture.componentInstance.isOpen.set(isOpen);
    await fixture.whenStable();
  }
  await new Promise((shown) => requestAnimationFrame(() => requestAnimationFrame(shown)));
  expect([words() !== null, document.activeElement === words()]).toEqual([true, false]);
});

test('Escape ends typing and keeps the words, so that the next keys are the studio’s', async () => {
  const { studio } = await openVideo(video([track('text', [text('a', [0, 600])])]));
  const fixture = TestBed.createComponent(Inspector);
  studio.select(['a']);
  await fixture.whenStable();
  const words = (fixture.nativeElement as HTMLElement).querySelector('textarea')!;
  words.select();
  await userEvent.keyboard('New candles{Escape} ');
  expect([words.value, document.activeElement]).toEqual(['New candles', document.body]);
});

test('words that are typed letter by letter end in a box as tall as they are, about the same middle', async () => {
  const { studio } = await openVideo(video([track('text', [text('a', [0, 600], { width: 400, size: 80 })])]));
  const editing = TestBed.inject(ClipEditing);
  studio.select(['a']);
  TestBed.tick();
  await studio.engine()!.ready(studio.project()!);
  const before = editing.text()!;
  const words = 'Four rooms and a garden by the lake';
  for (let typed = 1; typed <= words.length; typed++) {
    editing.preview({ text: words.slice(0, typed) });
    const now = editing.text()!;
    expect(Math.abs(now.height - studio.engine()!.textHeight(now)!)).toBeLessThan(1);
    expect(Math.abs(now.y + now.height / 2 - before.y - before.height / 2)).toBeLessThan(1);
  }
});
