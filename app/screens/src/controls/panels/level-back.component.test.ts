import { Component, inject, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { LevelBack } from './level-back.component.ts';
import { PanelHead } from './panel-head.ts';

@Component({
  selector: 'pellu-alone',
  imports: [LevelBack],
  template: `<pellu-level-back
    name="Hearts"
    [count]="0"
    backTo="all shapes"
    (back)="went.set(went() + 1)"
  />`,
})
class Alone {
  readonly went = signal(0);
}

@Component({
  selector: 'pellu-panel-host',
  imports: [LevelBack],
  providers: [PanelHead],
  template: `
    @if (head.current(); as level) {
      <pellu-level-back
        class="title"
        [inHead]="true"
        [name]="level.name()"
        [count]="level.count()"
        [backTo]="level.backTo()"
        (back)="level.back()"
      />
    } @else {
      <h3 class="title">Shapes</h3>
    }
    <section><pellu-level-back name="Hearts" (back)="went.push('Hearts')" /></section>
    @if (deeper()) {
      <section class="deeper">
        <pellu-level-back name="Favourites" [count]="3" (back)="deeper.set(false)" />
      </section>
    }
  `,
})
class Host {
  readonly head = inject(PanelHead);
  readonly deeper = signal(true);
  readonly went: string[] = [];
}

test('on its own it stands where it was put, and a click goes back once', async () => {
  const fixture = TestBed.createComponent(Alone);
  await fixture.whenStable();
  const button = (fixture.nativeElement as HTMLElement).querySelector('button')!;
  expect([button.title, button.ariaLabel]).toEqual([
    'Back to all shapes',
    'Back to all shapes (now in Hearts)',
  ]);
  expect(button.querySelector('[data-level-count]')!.textContent).toBe('(0)');
  button.click();
  expect(fixture.componentInstance.went()).toBe(1);
});

test('in a panel host the title line shows the newest level in view, and goes back for it', async () => {
  const fixture = TestBed.createComponent(Host);
  const { head, went } = fixture.componentInstance;
  const element = fixture.nativeElement as HTMLElement;
  const title = async (): Promise<string> => {
    head.seen.update((times) => times + 1);
    await fixture.whenStable();
    return element.querySelector('.title')!.textContent.trim();
  };
  expect(await title()).toBe('Favourites(3)');
  element.querySelector<HTMLElement>('.deeper')!.hidden = true;
  expect(await title()).toBe('Hearts');
  element.querySelector<HTMLElement>('.title')!.click();
  expect(went).toEqual(['Hearts']);

  element.querySelector<HTMLElement>('.deeper')!.hidden = false;
  expect(await title()).toBe('Favourites(3)');
  element.querySelector<HTMLElement>('.title')!.click();
  expect(await title()).toBe('Hearts');
  element.querySelector('section')!.hidden = true;
  expect(await title()).toBe('Shapes');
});
