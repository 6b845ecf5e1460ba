import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { OPTION_PRESETS, type TypeOption } from '@vantelle/selling/products/index';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { OptionEditor } from './option-editor.component.ts';

@Component({
  imports: [OptionEditor],
  template: `<pellu-option-editor
    [options]="options()"
    [presets]="presets"
    (changed)="options.set($event)"
  />`,
})
class Host {
  readonly options = signal<TypeOption[]>([]);
  readonly presets = OPTION_PRESETS.tshirt;
}

const show = async () => {
  const fixture = TestBed.createComponent(Host);
  fixture.autoDetectChanges();
  const root = fixture.nativeElement as HTMLElement;
  const press = async (words: string): Promise<void> => {
    const button = [...root.querySelectorAll('button')].find(
      ({ textContent, title }) => textContent.trim() === words || title === words,
    );
    await userEvent.click(button!);
    await fixture.whenStable();
  };
  const type = async (name: string, words: string): Promise<void> => {
    await userEvent.fill(root.querySelector(`[aria-label="${name}"]`)!, words);
    await userEvent.keyboard('{Enter}');
    await fixture.whenStable();
  };
  return { press, type, root, options: fixture.componentInstance.options };
};

test('ready-made values keep their order, and the seller’s own follow them', async () => {
  const { press, type, options, root } = await show();
  await press('Size');
  expect(root.querySelector<HTMLButtonElement>('p > .button')).toMatchObject({ disabled: true });
  await press('XL');
  await type('Another value of Size', 'Tall,  Petite, XL');
  await press('S');
  expect(options()).toEqual([{ name: 'Size', values: ['S', 'XL', 'Tall', 'Petite'] }]);
  await press('Tall');
  expect(options()[0]!.values).toEqual(['S', 'XL', 'Petite']);
  expect(root.textContent).toContain('3 variants');
});

test('an option gets no name that another one has, and there are at most three', async () => {
  const { press, type, options, root } = await show();
  for (const words of ['Size', 'Color', 'Something else']) await press(words);
  expect(root.textContent).not.toContain('Something else');
  await type('What the buyer chooses', 'Размер');
  await press('Remove Color');
  expect(options().map(({ name }) => name)).toEqual(['Размер', '']);
  const [, second] = root.querySelectorAll<HTMLInputElement>('.name');
  await userEvent.fill(second!, 'размер');
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => root.querySelector('[role=alert]')?.textContent).toContain('already an option');
  expect([options()[1]!.name, second!.value]).toEqual(['', '']);
});

test('values beyond the limit are refused in words, and stay in their field', async () => {
  const { press, type, options, root } = await show();
  await press('Size');
  const typed = Array.from({ length: 32 }, (_, index) => `Wide fit, number ${index}`).join(', ');
  await type('Another value of Size', typed);
  expect(root.querySelector('[role=alert]')?.textContent).toContain('at most 30 values: leave out 3.');
  expect(root.querySelector<HTMLInputElement>('.values > input')!.value).toBe(typed);
  expect(options()[0]!.values).toEqual([]);
});

test('Tab leads from an option’s name to its values, and a blank there removes nothing', async () => {
  const { press, options } = await show();
  await press('Something else');
  await userEvent.keyboard('Length{Tab}25, 50{Tab}one yard{Tab}');
  await expect.poll(options).toEqual([{ name: 'Length', values: ['25', '50', 'one yard'] }]);
  // From the empty field, Tab leads on.
  await userEvent.keyboard('{Tab}');
  expect(document.activeElement?.ariaLabel ?? (document.activeElement as HTMLElement).title).toBe(
    'Remove Length',
  );
});

test('values that are typed before the window is drawn again leave the option its new name', async () => {
  const { press, options, root } = await show();
  await press('Something else');
  const [name, values] = root.querySelectorAll('input');
  name!.value = 'Length';
  name!.dispatchEvent(new Event('change'));
  values!.value = '25, 50';
  values!.dispatchEvent(new Event('change'));
  expect(options()).toEqual([{ name: 'Length', values: ['25', '50'] }]);
});
