import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { ArrowKeys } from './arrow-keys.ts';

@Component({
  imports: [ArrowKeys],
  template: `<div pelluArrowKeys>
    <button>one</button><button style="visibility: hidden">its star</button><button>two</button
    ><button>three</button><button style="visibility: hidden">its star</button>
  </div>`,
})
class Row {}

test('arrow keys, Home and End go among the buttons that show', async () => {
  const { nativeElement } = TestBed.createComponent(Row);
  (nativeElement as HTMLElement).querySelector('button')!.focus();
  const reached: string[] = [];
  for (const key of ['ArrowRight', 'ArrowLeft', 'End', 'ArrowRight', 'Home']) {
    await userEvent.keyboard(`{${key}}`);
    reached.push(document.activeElement!.textContent);
  }
  expect(reached).toEqual(['two', 'one', 'three', 'three', 'one']);
});

@Component({
  imports: [ArrowKeys],
  template: `<div pelluArrowKeys>
      <span><button>one</button><button class="more">edit</button></span>
      <span><button>two</button><button class="more">edit</button></span>
    </div>
    <button>after</button>`,
  styles: `
    span:not(:focus-within) .more {
      visibility: hidden;
    }
  `,
})
class Tiles {}

test('the Tab key leads back into a row that it left from a button which shows only there', async () => {
  const { nativeElement } = TestBed.createComponent(Tiles);
  (nativeElement as HTMLElement).querySelector('button')!.focus();
  const reached: string[] = [];
  for (const keys of ['{ArrowRight}', '{Tab}', '{Shift>}{Tab}{/Shift}']) {
    await userEvent.keyboard(keys);
    reached.push(document.activeElement!.textContent);
  }
  expect(reached).toEqual(['edit', 'after', 'one']);
});
