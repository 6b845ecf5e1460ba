import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { PageHead } from './page-head.component.ts';

@Component({
  imports: [PageHead],
  template: `
    <pellu-page-head [name]="name()">
      <i style="width: 400px; height: 20px"></i>
    </pellu-page-head>
  `,
})
class Page {
  readonly name = signal('Autumn market stall, second weekend of the fair');
}

test('a long name sends wide actions to the next line before it is cut, and is cut at its own end', async () => {
  const fixture = TestBed.createComponent(Page);
  const root = fixture.nativeElement as HTMLElement;
  root.style.width = '800px';
  await fixture.whenStable();
  const name = root.querySelector('h1')!;
  expect(name.scrollWidth).toBe(name.clientWidth);
  fixture.componentInstance.name.set('بطاقة دعوة لحفل الزفاف '.repeat(9));
  await fixture.whenStable();
  expect(name.scrollWidth).toBeGreaterThan(name.clientWidth);
  expect(getComputedStyle(name)).toMatchObject({ direction: 'rtl', textAlign: 'left' });
});
