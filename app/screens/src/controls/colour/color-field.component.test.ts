import { Component, signal } from '@angular/core';
import { TestBed, type ComponentFixture } from '@angular/core/testing';
import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { PAGE_COLOURS, FakePageColours } from './page-colours.ts';
import { ColorField } from './color-field.component.ts';
import { hexToHsv } from './picker-box.component.ts';
import { drag, press, type } from '../keys-and-pointer/pointer.fixture.ts';

@Component({
  imports: [ColorField],
  template: `<pellu-color-field
    [value]="value()"
    [alpha]="alpha()"
    [compact]="compact()"
    (preview)="note('preview', $event)"
    (commit)="note('commit', $event)"
    (alphaChange)="note('alpha', $event)"
  />`,
})
class Owner {
  readonly value = signal('#12ab34');
  readonly alpha = signal<number | null>(null);
  readonly compact = signal(false);
  readonly seen: string[] = [];

  note(kind: string, value: string | number): void {
    this.seen.push(`${kind} ${value}`);
    if (typeof value === 'string') this.value.set(value);
  }
}

const page = new FakePageColours();

const show = async (settings: { alpha?: number; compact?: boolean; colours?: string[] } = {}) => {
  page.colours = settings.colours ?? [];
  TestBed.configureTestingModule({ providers: [{ provide: PAGE_COLOURS, useValue: page }] });
  const fixture = TestBed.createComponent(Owner);
  const owner = fixture.componentInstance;
  owner.alpha.set(settings.alpha ?? null);
  owner.compact.set(settings.compact ?? false);
  await fixture.whenStable();
  const all = <E extends HTMLElement>(selector: string): E[] => [
    ...(fixture.nativeElement as Element).querySelectorAll<E>(selector),
  ];
  return { fixture, owner, all, find: <E extends HTMLElement>(selector: string) => all<E>(selector)[0]! };
};

/** Opens the box as the keyboard does, or with the eyedropper as a press does. */
const open = async (fixture: ComponentFixture<Owner>, byPointer = false): Promise<void> => {
  const swatch = (fixture.nativeElement as Element).querySelector('.combo .swatch')!;
  swatch.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: byPointer ? 1 : 0 }));
  await fixture.whenStable();
};

afterEach(() => vi.restoreAllMocks());

test.each([
  ['#ff0000', 0, { h: 0, s: 1, v: 1 }],
  ['#ff0001', 0, { h: 360, s: 1, v: 1 }],
  ['#808080', 200, { h: 200, s: 0, v: 128 / 255 }],
  ['#000000', 200, { h: 200, s: 0, v: 0 }],
])('%s with the hue %s kept is %o', (color, keepHue, hsv) => {
  expect(hexToHsv(color, keepHue)).toEqual(hsv);
});

test('a typed colour code can be taken back in its field; once it has been taken over, Undo is the page’s', async () => {
  const { owner, find } = await show();
  const code = find<HTMLInputElement>('.hex');
  const isSettled = (): boolean => code.matches('[data-settled]');
  await userEvent.fill(code, '#00aa88');
  expect(isSettled()).toBe(false);
  await userEvent.keyboard('{Enter}');
  expect([owner.seen, isSettled(), document.activeElement]).toEqual([['commit #00aa88'], true, code]);
});

test('the box shows the exact colour until something in it moves; each key is a choice', async () => {
  const { fixture, owner, find } = await show();
  await open(fixture);
  const square = find('.colour-square');
  expect([find<HTMLInputElement>('.box .hex').value, square.ariaValueText]).toEqual(['#12ab34', '#12ab34']);
  press(square, 'ArrowRight', { shiftKey: true });
  expect(owner.seen).toEqual(['preview #01ab26', 'commit #01ab26']);
});

test('a drag on the square previews, and a colour that arrives meanwhile waits', async () => {
  const { fixture, owner, find } = await show();
  await open(fixture);
  const square = find('.colour-square');
  square.dispatchEvent(new PointerEvent('pointerdown', { clientX: 9999, clientY: 0 }));
  owner.value.set('#0000ff');
  await fixture.whenStable();
  expect(square.ariaValueText).toBe('#00ff37');
  window.dispatchEvent(new PointerEvent('pointerup'));
  expect(owner.seen).toEqual(['preview #00ff37', 'commit #00ff37']);
});

test('after a press on the hue slider that moves nothing, the box follows its colour again', async () => {
  const { fixture, owner, find } = await show();
  await open(fixture);
  drag(find('.hue'), [[0.5, 0.5]]);
  owner.value.set('#0000ff');
  await fixture.whenStable();
  expect(find<HTMLInputElement>('.box .hex').value).toBe('#0000ff');
});

test('Escape in mid-drag closes the box and settles what the page already shows', async () => {
  const { fixture, owner, find } = await show();
  await open(fixture);
  find('.colour-square').dispatchEvent(new PointerEvent('pointerdown', { clientX: 9999, clientY: 0 }));
  press(document.body, 'Escape');
  await fixture.whenStable();
  expect([find('.box'), owner.seen.at(-1)]).toEqual([undefined, 'commit #00ff37']);
});

test.each([
  ['ABC', ['commit #aabbcc'], '#aabbcc'],
  ['rgb(1, 2, 3)', ['commit #010203'], '#010203'],
  ['greenish', [], '#12ab34'],
])('typing "%s" beside the swatch reports %o and shows %s', async (text, seen, shown) => {
  const { fixture, owner, find } = await show();
  type(find('.hex'), text);
  await fixture.whenStable();
  expect([owner.seen, find<HTMLInputElement>('.hex').value]).toEqual([seen, shown]);
});

test('an opacity is typed in percent, held within its limits; 0 has its entry too', async () => {
  const { fixture, owner, find } = await show({ alpha: 0 });
  const entry = find<HTMLInputElement>('.field-frame input');
  for (const text of ['45%', '250', 'half']) type(entry, text);
  await fixture.whenStable();
  expect([owner.seen, entry.value]).toEqual([['alpha 0.45', 'alpha 1'], '0']);
});

test('the colours of the design are one press away, without the box', async () => {
  const { fixture, owner, all, find } = await show({ colours: ['#FF0000', '#00f'] });
  all('.palette button')[1]!.click();
  await fixture.whenStable();
  expect([owner.seen, find('.box'), all('.palette .on')[0]!.title]).toEqual([
    ['commit #0000ff'],
    undefined,
    '#0000ff',
  ]);
});

test('opened by a press, the box has the eyedropper in hand: the next press takes the colour there', async () => {
  const { fixture, owner, find } = await show({ compact: true });
  document.body.style.background = '#0a141e';
  await open(fixture, true);
  find('.sampler').dispatchEvent(
    new PointerEvent('pointerdown', { clientX: 300, clientY: 400, bubbles: true }),
  );
  await vi.waitFor(() => expect(owner.seen).toEqual(['commit #0a141e']));
  await fixture.whenStable();
  expect([find('.sampler'), !!find('.box')]).toEqual([undefined, true]);
  document.body.style.background = '';
});

test.each([
  ['a panel', 'nobody asked for it, and the box closes', false, [], false],
  ['a dialog', 'nobody asked for it, and the box closes', false, [], false],
  ['a panel', 'the person took it', true, ['commit #fafafa'], true],
])(
  'a press on %s gives its grey only where the eyedropper: %s',
  async (where, _when, isAsked, seen, isOpen) => {
    const { fixture, owner, find } = await show({ compact: true });
    const isDialog = where === 'a dialog';
    const panel = document.body.appendChild(document.createElement(isDialog ? 'dialog' : 'aside'));
    panel.toggleAttribute(isDialog ? 'open' : 'data-region', true);
    panel.style.cssText = 'position: fixed; inset: 300px auto auto 300px; padding: 50px; background: #fafafa';
    onTestFinished(() => panel.remove());
    await open(fixture, true);
    const dropper = find('[title="Take a colour from the window"]');
    for (let press = 0; isAsked && press < 2; press++) {
      dropper.click();
      await fixture.whenStable();
    }
    const place = { clientX: 320, clientY: 320, bubbles: true };
    find('.sampler').dispatchEvent(new PointerEvent('pointerdown', place));
    await vi.waitFor(() => expect([find('.sampler'), owner.seen]).toEqual([undefined, seen]));
    expect(!!find('.box')).toBe(isOpen);
  },
);

test('a colour that was chosen in the box puts the eyedropper away', async () => {
  const { fixture, owner, all, find } = await show({ colours: ['#0000ff'] });
  await open(fixture, true);
  all('.box .swatch').at(-1)!.click();
  await fixture.whenStable();
  expect([find('.sampler'), !!find('.box'), owner.seen]).toEqual([undefined, true, ['commit #0000ff']]);
});

test('a second press on the swatch closes the box, though the eyedropper lies over it', async () => {
  const { fixture, owner, find } = await show();
  await open(fixture, true);
  const { left, top } = find('.combo .swatch').getBoundingClientRect();
  const place = { clientX: left + 5, clientY: top + 5, bubbles: true };
  find('.sampler').dispatchEvent(new PointerEvent('pointerdown', place));
  await fixture.whenStable();
  expect([find('.box'), owner.seen]).toEqual([undefined, []]);
});

test('Escape puts the eyedropper down first, then closes the box; so does a press elsewhere', async () => {
  const { fixture, find } = await show();
  await open(fixture, true);
  const shown = async (): Promise<boolean[]> => {
    await fixture.whenStable();
    return [!!find('.sampler'), !!find('.box')];
  };
  expect(await shown()).toEqual([true, true]);
  press(document.body, 'Escape');
  expect(await shown()).toEqual([false, true]);
  press(document.body, 'Escape');
  expect(await shown()).toEqual([false, false]);
  await open(fixture);
  find('.box').dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  expect(await shown()).toEqual([false, true]);
  document.body.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  expect(await shown()).toEqual([false, false]);
});
