import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { ProductsHost } from './products.fixture.ts';
import { ProductTypeEditor } from './type-editor.component.ts';

const show = () => {
  const host = new ProductsHost();
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: host.bridge }] });
  const fixture = TestBed.createComponent(ProductTypeEditor);
  fixture.autoDetectChanges();
  const root = fixture.nativeElement as HTMLElement;
  const saved = vi.fn();
  const closed = vi.fn();
  fixture.componentInstance.saved.subscribe(saved);
  fixture.componentInstance.closed.subscribe(closed);
  const press = async (words: string): Promise<void> => {
    await userEvent.click(
      [...root.querySelectorAll('button')].find((one) => one.textContent.trim() === words)!,
    );
    await fixture.whenStable();
  };
  const type = (name: string, words: string) =>
    userEvent.fill(root.querySelector(`[aria-label="${name}"]`)!, words);
  return { root, press, type, saved, closed };
};

test('a type is stored with sides and details in any script, and what keeps it from that is told', async () => {
  const { root, press, type, saved } = show();
  await userEvent.fill(root.querySelector('input')!, 't-shirt');
  await press('Save');
  await expect.poll(() => root.querySelector('[role=alert]')!.textContent).toContain('called “T-Shirt”');
  await userEvent.fill(root.querySelector('input')!, 'Flaschenetikett');
  await type('Side 1', 'Größe');
  await press('Add a side');
  await type('Side 2', 'Лицо');
  await press('Add a detail');
  await type('Detail 1', 'サイズ');
  await press('Save');
  await expect.poll(() => saved.mock.calls.length).toBe(1);
  const [{ slots, personalization }] = saved.mock.calls[0]!;
  const labels = (all: { label: string }[]): string[] => all.map(({ label }) => label);
  expect([labels(slots), labels(personalization)]).toEqual([['Größe', 'Лицо'], ['サイズ']]);
});

test('all that is wrong is told at once, and leaving asks before it drops what was typed', async () => {
  const { root, press, type, saved, closed } = show();
  await userEvent.click(root.querySelector('section:nth-of-type(2) input')!);
  await type('Width', '5,5');
  await type('Height', '7');
  await press('Save');
  await expect.poll(() => root.querySelector('[role=alert]')!.textContent).toContain('like 5.5');
  expect(root.querySelector('[role=alert]')!.textContent).toContain('a name');
  await userEvent.keyboard('{Escape}');
  await expect.poll(() => root.textContent).toContain('Leave without saving?');
  expect(closed).not.toHaveBeenCalled();
  await press('Discard');
  expect([closed.mock.calls.length, saved.mock.calls.length]).toEqual([1, 0]);
});
