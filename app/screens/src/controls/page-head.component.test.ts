import { TestBed } from '@angular/core/testing';
import { Component } from '@angular/core';
import { expect, test } from 'vitest';
import { PageHead } from './page-head.component.ts';

@Component({
  imports: [PageHead],
  template: `
    <pellu-page-head name="Autumn market stall, second weekend of the fair">
      <i style="width: 400px; height: 20px"></i>
    </pellu-page-head>
  `,
})
class Page {}

test('a long name sends wide actions to the next line before it is cut', async () => {
  const fixture = TestBed.createComponent(Page);
  const root = fixture.nativeElement as HTMLElement;
  root.style.width = '800px';
  await fixture.whenStable();
  const name = root.querySelector('h1')!;
  expect(name.scrollWidth).toBe(name.clientWidth);
});
