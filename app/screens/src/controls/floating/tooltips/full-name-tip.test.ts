import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { FullNameTip } from './full-name-tip.ts';

@Component({
  selector: 'pellu-named',
  imports: [FullNameTip],
  template: `<button [pelluFullName]="name()"><span>{{ name() }}</span></button>`,
  styles: `
    span {
      display: block;
      overflow: hidden;
      width: 80px;
      white-space: nowrap;
    }
  `,
})
class Named {
  readonly name = signal('Invitation to the summer market');
}

test('a name has a tooltip while it is cut short, and none while it fits', async () => {
  const fixture = TestBed.createComponent(Named);
  const button = (fixture.nativeElement as HTMLElement).querySelector('button')!;
  await vi.waitFor(() => expect(button.title).toBe('Invitation to the summer market'));
  button.querySelector('span')!.style.width = '400px';
  await vi.waitFor(() => expect(button.hasAttribute('title')).toBe(false));
  button.querySelector('span')!.style.width = '20px';
  await vi.waitFor(() => expect(button.title).not.toBe(''));
  fixture.componentInstance.name.set('  ');
  await vi.waitFor(() => expect(button.hasAttribute('title')).toBe(false));
});
