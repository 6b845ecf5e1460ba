import { Component, signal, viewChild, type TemplateRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { HomeFind } from '../../services/window/home-find.ts';
import { LibraryNav } from '../library/index.ts';
import { HomeFindBar } from './home-find-bar.component.ts';

@Component({
  selector: 'pellu-filter-owner',
  template: `<ng-template #options><button>Photos</button></ng-template>`,
})
class FilterOwner {
  readonly options = viewChild.required<TemplateRef<unknown>>('options');
}

test('it searches the library, or the screen that offers a search', async () => {
  const fixture = TestBed.createComponent(HomeFindBar);
  await fixture.whenStable();
  const root = fixture.nativeElement as HTMLElement;
  const field = root.querySelector('input')!;
  const nav = TestBed.inject(LibraryNav);
  await userEvent.keyboard('{Control>}k{/Control}wedding');
  expect([nav.query(), root.querySelector('[aria-expanded]')]).toEqual(['wedding', null]);
  await userEvent.keyboard('{Enter}{ArrowDown}');
  expect(nav.askFirst()).toBe(2);
  await userEvent.keyboard('{Escape}');
  expect([nav.query(), document.activeElement === field]).toEqual(['', false]);

  // What was typed in the field isn't taken back from outside.
  await userEvent.keyboard('{Control>}z{/Control}');
  expect([nav.query(), field.value]).toEqual(['', '']);

  const owner = TestBed.createComponent(FilterOwner);
  const query = signal('sunset');
  const spec = {
    placeholder: 'Search files',
    query,
    find: (text: string) => query.set(text),
    active: signal(false),
    summary: signal(''),
    options: owner.componentInstance.options(),
  };
  const find = TestBed.inject(HomeFind);
  const release = find.offer(spec);
  await fixture.whenStable();
  expect([field.value, field.placeholder]).toEqual(['sunset', 'Search files']);
  expect(root.querySelector('[findFilters] button')!.textContent).toBe('Photos');
  field.value = 'beach';
  field.dispatchEvent(new Event('input'));
  expect([query(), nav.query()]).toEqual(['beach', '']);

  find.offer({ ...spec, placeholder: 'Search sounds' });
  release();
  await fixture.whenStable();
  expect(field.placeholder).toBe('Search sounds');
});
