import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { board, box, words } from '../../state/bridge/board.fixture.ts';
import { Inspector } from './inspector.component.ts';
import { placesOf } from './shared/page-places.ts';

test('the inspector speaks of what is chosen, and lines it up', async () => {
  const { bridge } = await board([box('a', { left: 60 }), words('t', 'Hello'), words('u', 'You')]);
  const fixture = TestBed.createComponent(Inspector);
  const heading = async (): Promise<string> => {
    await fixture.whenStable();
    return fixture.nativeElement.querySelector('h3').textContent;
  };
  expect(await heading()).toBe('Page');
  bridge.selectLayer('t');
  expect(await heading()).toBe('Text');
  bridge.selectLayer('a');
  expect(await heading()).toBe('Shape');
  const left: HTMLButtonElement = fixture.nativeElement.querySelector('[data-pos=left]');
  left.click();
  await fixture.whenStable();
  expect([bridge.find('a')!.left, left.getAttribute('aria-pressed')]).toEqual([0, 'true']);
  bridge.selectAll();
  expect(await heading()).toBe('3 elements');
  expect(fixture.nativeElement.textContent).toContain('Styling 2 texts together');
});

test('an element has the places of the page that it touches or is in the middle of', () => {
  const page = { width: 100, height: 50 };
  const at = (left: number, width: number) => [...placesOf({ left, top: 10, width, height: 5 }, page)];
  expect([at(0, 20), at(0.74, 20), at(0.75, 20), at(40, 20), at(0, 100)]).toEqual([
    ['left'],
    ['left'],
    [],
    ['hcenter'],
    ['left', 'hcenter', 'right'],
  ]);
  expect(placesOf({ left: 0, top: 0, width: 0, height: 0 }, { width: 0, height: 0 }).size).toBe(0);
});
