import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { InView } from '../lists/in-view.ts';
import { StickUnder } from './stick-under.ts';

@Component({
  selector: 'pellu-scrolling-panel',
  imports: [InView, StickUnder],
  template: `
    <div class="panel">
      <div class="tabs"></div>
      <div class="find" pelluStickUnder=".tabs"><input /></div>
      <div class="loose" pelluStickUnder=".tabs" pelluStickOff>loose</div>
      <p (pelluInView)="seen.push('near')"></p>
      <p (pelluInView)="seen.push('far')"></p>
    </div>
  `,
  styles: `
    .panel {
      height: 100px;
      overflow: auto;
    }
    .tabs {
      position: sticky;
      top: 0;
      height: 30px;
    }
    .find {
      height: 40px;
      margin: 6px 0;
    }
    p {
      height: 1000px;
    }
  `,
})
class Panel {
  readonly seen: string[] = [];
}

const show = async () => {
  const fixture = TestBed.createComponent(Panel);
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  return {
    seen: fixture.componentInstance.seen,
    find: (name: string) => element.querySelector<HTMLElement>(name)!,
  };
};

test('a stuck bar stays right under the tabs, also when they grow', async () => {
  const { find } = await show();
  const below = (): number =>
    find('.find').getBoundingClientRect().top - find('.tabs').getBoundingClientRect().bottom;
  const before = below();
  find('.panel').scrollTop = 500;
  expect([before, below()]).toEqual([2, 2]);
  find('.tabs').style.height = '50px';
  await vi.waitFor(() => expect(below()).toBe(2));
  expect(find('.loose').getBoundingClientRect().top).toBeLessThan(0);
  expect(find('.loose').classList).not.toContain('stick-under');
});

test('what a search finds is shown from its beginning', async () => {
  const { find } = await show();
  for (const before of [500, 4]) {
    find('.panel').scrollTop = before;
    find('input').dispatchEvent(new Event('input', { bubbles: true }));
    expect(find('.panel').scrollTop).toBeLessThanOrEqual(4);
  }
});

test('an element tells once that it comes near the visible part of its panel', async () => {
  const { find, seen } = await show();
  await vi.waitFor(() => expect(seen).toEqual(['near']));
  find('.panel').scrollTop = 850;
  await vi.waitFor(() => expect(seen).toEqual(['near', 'far']));
  find('.panel').scrollTop = 0;
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(seen).toHaveLength(2);
});
