import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Section } from './section.component.ts';

const KEY = 'pellu.inspector.collapsed.v2';

@Component({
  imports: [Section],
  template: `<pellu-section key="sound" title="Sound" help="What plays" [summary]="song()"
    ><input
  /></pellu-section>`,
})
class Panel {
  readonly song = signal('Waltz');
}

beforeEach(() => localStorage.removeItem(KEY));

async function show() {
  const fixture = TestBed.createComponent(Panel);
  document.body.replaceChildren(fixture.nativeElement);
  await fixture.whenStable();
  const find = <Found extends HTMLElement>(selector: string): Found =>
    fixture.nativeElement.querySelector(selector);
  const head = find('[data-section=sound]');
  const press = async (element: HTMLElement): Promise<void> => {
    await userEvent.click(element);
    await fixture.whenStable();
  };
  return { fixture, find, head, press, words: () => head.innerText.replace(/\s+/g, ' ').trim() };
}

test('a section is folded with what it holds, says what that is, and stays so', async () => {
  const { fixture, find, head, press, words } = await show();
  const field = find<HTMLInputElement>('input');
  field.value = 'typed';
  await press(find('[data-section-help] span'));
  expect([field.checkVisibility(), words(), find('pellu-section').title]).toEqual([true, 'Sound', '']);
  await press(head);
  expect([field.checkVisibility(), words(), head.ariaExpanded]).toEqual([false, 'Sound Waltz', 'false']);
  fixture.componentInstance.song.set('');
  await fixture.whenStable();
  expect([words(), localStorage.getItem(KEY)]).toEqual(['Sound', '{"sound":true}']);
  await press(head);
  expect([field.checkVisibility(), field.value, localStorage.getItem(KEY)]).toEqual([
    true,
    'typed',
    '{"sound":false}',
  ]);
});

test.each([
  ['{"sound":true}', 'false'],
  ['{"sound":"true"}', 'true'],
  ['null', 'true'],
  ['{', 'true'],
])('stored as %s, a section opens: %s', async (stored, isOpen) => {
  localStorage.setItem(KEY, stored);
  expect((await show()).head.ariaExpanded).toBe(isOpen);
});
