/*
 * Drives the dialog for a new design as a person would, in a real browser, and checks what reaches
 * the host. `show` puts a fake host behind it, renders it and returns helpers; each helper waits
 * until the fixture is stable, so a test can look at the result at once. A dialog stays usable
 * after creating, which lets some tests create twice in a row.
 */
import { TestBed } from '@angular/core/testing';
import { PRESETS } from '@vantelle/design-format';
import type { NewDesign as NewDesignOptions } from '@vantelle/host-bridge';
import { beforeEach, expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { useHost } from './library.fixture.ts';
import { NewDesign } from './new-design.component.ts';

// The unit that was used last is kept.
beforeEach(() => localStorage.clear());

/**
 * `bridge` is spread last, so its `createDesign` takes the place of the recording one, and `sent`
 * then stays empty.
 */
const show = async (inputs: Record<string, unknown> = {}, bridge: object = {}) => {
  const sent: NewDesignOptions[] = [];
  useHost({
    createDesign: (options) => {
      sent.push(options);
      return Promise.resolve({ id: 'new' });
    },
    ...bridge,
  });
  const fixture = TestBed.createComponent(NewDesign);
  const created: string[] = [];
  fixture.componentInstance.created.subscribe((id) => created.push(id));
  // The inputs are set before the first wait, so the dialog's effects already see them on their
  // first run.
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const root = fixture.nativeElement as HTMLElement;
  // Takes the first button or label whose text begins with `text`, in document order.
  const press = async (text: string): Promise<void> => {
    const all = [...root.querySelectorAll<HTMLElement>('button, label')];
    await userEvent.click(all.find((one) => one.innerText.trim().startsWith(text))!);
    await fixture.whenStable();
  };
  const type = async (label: string, text: string): Promise<void> => {
    await userEvent.fill(root.querySelector(`input[aria-label=${label}]`)!, text);
    await fixture.whenStable();
  };
  // Only the first line of the label counts, which leaves out the size below the name.
  const chosen = (): string =>
    root
      .querySelector<HTMLInputElement>('input[name=size]:checked')!
      .parentElement!.innerText.split('\n')[0]!;
  return { root, press, type, chosen, sent, created, fixture };
};

// At 300 DPI, 3.5 in gives 1050 pixels and 2 in gives 600.
test('a design of the right size takes two clicks in the dialog', async () => {
  const { press, sent, created } = await show();
  await press('Business card');
  await press('Create');
  expect(sent).toEqual([
    {
      name: 'Untitled design',
      width: 1050,
      height: 600,
      unit: 'px',
      dpi: 300,
      print: { width: 3.5, height: 2, unit: 'in' },
    },
  ]);
  expect(created).toEqual(['new']);
});

// A side matches a preset when it is less than 0.005 in away: 5.254 is 0.004 from 5.25 and fits,
// 5.005 is 0.005 from 5 and does not. An unknown preset, a side of 0 and one above 1000 in change
// nothing, so the dialog stays on its first preset.
test.each([
  [{ startPreset: 'business-card' }, 'Business card'],
  [{ startPreset: 'slide' }, 'Slide'],
  [{ startPreset: 'elsewhere' }, 'Invitation'],
  [{ startSize: { width: 5.254, height: 5.25 } }, 'Square invitation'],
  [{ startSize: { width: 5.005, height: 7 } }, 'Custom size'],
  [{ startSize: { width: 0, height: 2 } }, 'Invitation'],
  [{ startSize: { width: 1001, height: 2 } }, 'Invitation'],
])('opened with %o it stands on "%s", in view', async (inputs, choice) => {
  const { root, chosen } = await show(inputs);
  expect(chosen()).toBe(choice);
  const list = root.querySelector('.sizes')!;
  const bottom = list.querySelector('.on')!.getBoundingClientRect().bottom;
  expect(bottom).toBeLessThanOrEqual(list.getBoundingClientRect().bottom);
});

// 0.2 in is none of the usual bleeds, so it is kept as it is. Story is measured in pixels, so its
// options have neither print nor bleed, although the bleed is still switched on.
test('the bleed of a link is made, and a screen has none', async () => {
  const { press, sent } = await show({ startSize: { width: 5, height: 7, bleed: 0.2 } });
  await press('Create');
  await press('Story');
  await press('Create');
  expect(sent.map(({ bleed, print }) => [bleed, print?.unit])).toEqual([
    [0.2, 'in'],
    [undefined, undefined],
  ]);
});

// 6 × 7 in is no preset, 6 × 4 in is the postcard. An emptied field is not a number, which blocks
// the button.
test('a typed size is one of its own until a preset has it', async () => {
  const { root, type, chosen } = await show();
  await type('Width', '6');
  expect(chosen()).toBe('Custom size');
  await type('Height', '4');
  expect(chosen()).toBe('Postcard');
  await type('Width', '');
  expect(root.querySelector<HTMLButtonElement>('[type=submit]')!.disabled).toBe(true);
});

// The canvas for 4000 × 4000 is only 1000 × 1000, so the typed pixels travel apart in `screen`.
test('a design for screens keeps the pixels that were typed, also where a larger one has such a canvas', async () => {
  const { press, type, sent } = await show();
  await press('Story');
  await type('Width', '4000');
  await type('Height', '4000');
  await press('Create');
  await type('Width', '540');
  await type('Height', '960');
  await press('Create');
  expect(sent).toMatchObject([
    { width: 1000, height: 1000, screen: { width: 4000, height: 4000 } },
    { width: 540, height: 960, screen: { width: 540, height: 960 } },
  ]);
});

// The ready size is converted with its unit: 8.27 in is 210.058 mm and counts as 210. The bleed
// keeps its place in the list, so the first choice in inches, 0.125, becomes the first metric one,
// 3 mm.
test('a size in millimetres is printed in millimetres, with their bleed', async () => {
  const { root, press, type, chosen, sent } = await show();
  const unit = root.querySelector<HTMLSelectElement>('[aria-label=Unit]')!;
  await press('A4 flyer');
  await press('Bleed');
  await userEvent.selectOptions(unit, 'mm');
  expect([chosen(), root.querySelector<HTMLInputElement>('[aria-label=Width]')!.value]).toEqual([
    'A4 flyer',
    '210',
  ]);
  await type('Width', '85');
  await type('Height', '55');
  await press('Create');
  expect([chosen(), sent[0]!.print, sent[0]!.bleed! * 25.4]).toEqual([
    'Custom size',
    { width: 85, height: 55, unit: 'mm' },
    3,
  ]);
});

// Once a size is typed, a new unit changes only the unit: 200 in becomes 200 mm, not 5080.
test('numbers that were typed before their unit keep their digits', async () => {
  const { root, press, type, sent } = await show();
  await type('Width', '200');
  await type('Height', '300');
  await userEvent.selectOptions(root.querySelector('[aria-label=Unit]')!, 'mm');
  await press('Create');
  expect(sent).toMatchObject([{ print: { width: 200, height: 300, unit: 'mm' } }]);
});

// The unit is stored only after a printed design was made, so the first dialog has to create one.
test('the dialog begins with the unit that was used last, and names ready sizes in it', async () => {
  const first = await show();
  await first.press('A6 card');
  await userEvent.selectOptions(first.root.querySelector('[aria-label=Unit]')!, 'mm');
  await first.press('Create');
  // A second `useHost` needs a fresh testing module; `localStorage` is not emptied here and
  // carries the unit over.
  TestBed.resetTestingModule();
  const { root, press, chosen, sent } = await show();
  expect(root.querySelector<HTMLSelectElement>('[aria-label=Unit]')!.value).toBe('mm');
  expect(root.innerText).toContain('105 × 148 mm');
  await press('A6 card');
  await press('Create');
  expect([chosen(), sent[0]!.print]).toEqual(['A6 card', { width: 105, height: 148, unit: 'mm' }]);
});

test('a size is typed as people write it, and says why it can not be made', async () => {
  const { root, press, type, fixture, sent } = await show();
  const field = (label: string): HTMLInputElement => root.querySelector(`input[aria-label=${label}]`)!;
  const why = (): string => root.querySelector('#new-design-size')!.textContent;
  await press('Custom size');
  // The focus comes in an animation frame after the click, so the test has to wait for it.
  await expect.poll(() => document.activeElement).toBe(field('Width'));
  await userEvent.keyboard('.5');
  expect(field('Width').value).toBe('.5');
  // A comma counts as the decimal sign, so 10,5 arrives as 10.5.
  await type('Height', '10,5');
  await press('Create');
  expect(sent[0]!.print).toEqual({ width: 0.5, height: 10.5, unit: 'in' });
  expect([field('Width').value, field('Height').value]).toEqual(['0.5', '10.5']);
  const reasons: string[] = [];
  // The four entries are in turn no number, not above 0, over the 1000 in limit, and empty. Enter
  // tries to create each time, but `create` returns while there is a problem, so `sent` still
  // holds just the first design.
  for (const text of ['5 1/2', '0', '1001', '']) {
    await type('Width', text);
    await userEvent.keyboard('{Enter}');
    await fixture.whenStable();
    reasons.push(why());
  }
  expect([reasons, sent.length, field('Width').ariaInvalid]).toEqual([
    [
      'Type width and height as numbers, such as 8.5.',
      'Width and height must be more than 0.',
      'A side can have 1000 in at most.',
      'Type width and height as numbers, such as 8.5.',
    ],
    1,
    'true',
  ]);
});

// The failed call sets the error and leaves the size alone; `created` is emitted only after a
// success.
test('a refusal of the host shows and keeps every entry', async () => {
  const { root, press, type, created } = await show(
    {},
    { createDesign: () => Promise.reject(new Error('The disk is full.')) },
  );
  await type('Width', '9');
  await press('Create');
  expect(root.querySelector('[role=alert]')!.textContent).toBe('The disk is full.');
  expect([root.querySelector<HTMLInputElement>('[aria-label=Width]')!.value, created]).toEqual(['9', []]);
});

// The 5 × 7 in size gives way to 1080 × 1920 pixels, which is the preset for tall videos; its
// canvas is half of that, 540 × 960.
test('as a video, a printed size becomes a tall screen', async () => {
  const { press, chosen, sent } = await show();
  await press('Video');
  expect(chosen()).toBe('Tall video');
  await press('Create');
  const { w, h } = PRESETS.find(({ id }) => id === 'tall-video')!;
  expect(sent[0]).toMatchObject({ video: true, width: w / 2, height: h / 2 });
});
