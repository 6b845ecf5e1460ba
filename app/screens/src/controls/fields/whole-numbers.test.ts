/*
 * Types into two number fields, the second of which shows the first one's number times 1.5, to see
 * when typing replaces the text and when it adds to it.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { ModelValue } from './model-value.ts';

@Component({
  selector: 'pellu-sides',
  imports: [ModelValue],
  template: `
    <input #side inputmode="decimal" [pelluValue]="width()" (change)="width.set(+side.value)" />
    <input inputmode="decimal" [pelluValue]="width() * 1.5" />
  `,
})
class Sides {
  readonly width = signal(20);
}

test('whoever comes to a number types another one, also when it changes at that moment', async () => {
  const fixture = TestBed.createComponent(Sides);
  await fixture.whenStable();
  const [width, height] = fixture.nativeElement.querySelectorAll('input') as NodeListOf<HTMLInputElement>;
  await userEvent.click(width!);
  // Tab settles 18, so the second field turns to 27 just as it gets the focus.
  await userEvent.keyboard('18{Tab}');
  await expect.poll(() => height!.value).toBe('27');
  await userEvent.keyboard('24');
  expect([width!.value, height!.value]).toEqual(['18', '24']);
  await userEvent.click(width!);
  // The second click puts the caret down, so 5 joins the two digits of 18. Where it lands is open,
  // hence only the length is checked.
  await userEvent.click(width!);
  await userEvent.keyboard('5');
  expect(width!.value).toHaveLength(3);
});
