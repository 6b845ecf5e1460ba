import { TestBed } from '@angular/core/testing';
import { picture, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { openVideo } from '../video-studio.fixture.ts';
import { QuestionDialog } from './question.dialog.ts';

const CHOICES = [
  { id: 'cancel', label: 'Cancel' },
  { id: 'remove', label: 'Remove', primary: true, danger: true },
];

async function asking(more: object = {}) {
  const { studio } = await openVideo(video([track('video', [picture('p', [0, 240])])]));
  const answer = studio.ask({ title: 'Remove it?', message: 'It is in use.', choices: CHOICES, ...more });
  const fixture = TestBed.createComponent(QuestionDialog);
  await fixture.whenStable();
  const root = fixture.nativeElement as HTMLElement;
  return { studio, answer, root, fixture };
}

test('Enter on a question that deletes backs out', async () => {
  const { answer } = await asking();
  await userEvent.keyboard('{Enter}');
  expect(await answer).toEqual({ id: 'cancel', checked: false });
});

test('the box is told as it stands', async () => {
  const { answer, root } = await asking({ check: { label: 'Also its copies', checked: true } });
  await userEvent.click(root.querySelector('[data-confirm-check]')!);
  await userEvent.click(root.querySelector('[data-confirm=remove]')!);
  expect(await answer).toEqual({ id: 'remove', checked: false });
});

test('Escape, another question and a closed video answer with nothing', async () => {
  const { studio, answer, root, fixture } = await asking();
  const next = studio.ask({ title: 'And now?', message: '', choices: CHOICES });
  expect(await answer).toBeNull();
  await fixture.whenStable();
  expect(root.querySelector('h3')!.textContent).toBe('And now?');
  await userEvent.keyboard('{Escape}');
  expect(await next).toBeNull();
  const last = studio.ask({ title: 'Still there?', message: '', choices: CHOICES });
  await studio.work.close();
  TestBed.tick();
  expect(await last).toBeNull();
});

test('a file that takes another’s place is shown beside it, with how long each plays', async () => {
  const media = { id: 'new', kind: 'video', source: 'library', name: 'Bread', duration: 600 };
  const { root } = await asking({ swap: { clipId: 'p', media } });
  const cards = [...root.querySelectorAll('[data-media-card]')].map(({ textContent }) => textContent);
  expect(cards).toEqual([expect.stringMatching(/Replacing:/), expect.stringMatching(/With:.*Bread.*5 s/s)]);
});
