import { TestBed } from '@angular/core/testing';
import { RECIPE_PROMPT } from '@vantelle/recipes/prompt';
import type { CheckedRecipe, MadeRecipe, PlatformBridge } from '@vantelle/host-bridge';
import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { OpenWorks } from '../../services/open-work/open-works.ts';
import { AppDialogs } from '../../services/window/app-dialogs.ts';
import { OpenDialog } from '../../controls/floating/dialogs/dialogs.ts';
import { RecipeDraft } from './recipe-draft.ts';
import { RecipeSheet } from './recipe-sheet.component.ts';

const DESIGN = {
  name: 'Card',
  size: '5 × 7 in',
  pages: 1,
  texts: 2,
  shapes: 1,
  placeholders: 0,
  variables: 1,
  fields: [{ label: 'Bride', example: 'Emma' }],
};
const GOOD: CheckedRecipe = {
  issues: [{ path: '', code: 'UNKNOWN_FONT', severity: 'warning', message: 'No “Comic Neue” here.' }],
  summary: {
    title: 'Party',
    designs: [DESIGN],
    collection: 'Parties',
    leftOut: { products: 1, productTypes: 2 },
  },
};
const MADE: MadeRecipe = {
  designIds: ['a'],
  collection: 'Parties',
  substitutedFonts: ['Comic Neue'],
  leftOut: { products: 0, productTypes: 0 },
};

beforeEach(() => localStorage.clear());

function show(recipes: PlatformBridge['recipes'] = {}) {
  const close = vi.fn();
  const bridge = {
    recipes: { add: async () => {}, check: async () => GOOD, import: async () => MADE, ...recipes },
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: PLATFORM_BRIDGE, useValue: bridge },
      { provide: OpenDialog, useValue: new OpenDialog(undefined, close) },
    ],
  });
  const fixture = TestBed.createComponent(RecipeSheet);
  fixture.autoDetectChanges();
  const page: HTMLElement = fixture.nativeElement;
  const button = (words: string) =>
    [...page.querySelectorAll('button')].find((one) => one.innerText.trim() === words || one.title === words);
  const press = async (words: string) => {
    await expect.poll(() => button(words)?.disabled).toBe(false);
    await userEvent.click(button(words)!);
  };
  const says = (words: string) => expect.poll(() => page.innerText.replaceAll(/\s+/g, ' ')).toContain(words);
  const paste = (text: string) => userEvent.fill(page.querySelector('textarea')!, text);
  return { fixture, page, button, press, says, paste, close };
}

test('a pasted recipe is shown before it is made, and its design opens', async () => {
  const add = vi.fn(async () => {});
  const { press, says, paste, close, button } = show({ add });
  await paste('  ');
  expect(button('Check recipe')!.disabled).toBe(true);
  await paste(' {"a": 1}');
  await press('Check recipe');
  expect(add).toHaveBeenCalledExactlyOnceWith(' {"a": 1}', true);
  await says('Card 5 × 7 in · 1 page · 2 text · 1 shapes · 1 personalised fields Bride: “Emma”');
  await says('1 design filed under “Parties” Designs');
  await says('also describes 1 product and 2 product types.');
  await says('No “Comic Neue” here.');
  await press('Make 1 design');
  await says('Added 1 design.');
  expect(TestBed.inject(RecipeDraft).text()).toBe('');
  await says('another font is used for now: Comic Neue.');
  await press('Open the design');
  expect(close).toHaveBeenCalledWith({ ...MADE, open: 'a' });
});

test('what is wrong is listed, ready to be given back to the assistant', async () => {
  const issues = [{ path: 'designs[0].key', code: 'A', severity: 'error' as const, message: 'Too long.' }];
  const { page, press, says, paste, close } = show({ check: async () => ({ issues, summary: null }) });
  const copied = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue();
  await paste('x');
  await press('Check recipe');
  await says('Too long. (designs[0].key)');
  await press('Copy them');
  await says('Copied');
  expect(copied.mock.lastCall![0]).toContain('- Too long. (designs[0].key)');
  await press('Copy the prompt');
  expect(copied).toHaveBeenLastCalledWith(RECIPE_PROMPT);
  await paste('another');
  await expect.poll(() => page.querySelector('[role=alert]')).toBeNull();
  await press('Cancel');
  expect(close).toHaveBeenCalledWith(undefined);
});

test('a pasted recipe is still there when the sheet opens again, and no window closes over it unasked', async () => {
  const { fixture, paste, close } = show();
  await paste('{"a": 1}');
  await userEvent.keyboard('{Escape}');
  await expect.poll(() => close.mock.calls.length).toBe(1);
  fixture.destroy();
  const next = TestBed.createComponent(RecipeSheet);
  next.autoDetectChanges();
  expect(next.nativeElement.querySelector('textarea').value).toBe('{"a": 1}');

  const question = TestBed.inject(AppDialogs);
  const mayClose = async (answer: number): Promise<boolean> => {
    const closing = TestBed.inject(OpenWorks).mayClose();
    await expect.poll(() => question.current()?.message).toContain('The recipe');
    question.answer(answer);
    return closing;
  };
  expect([await mayClose(0), TestBed.inject(RecipeDraft).text()]).toEqual([false, '{"a": 1}']);
  expect([await mayClose(1), TestBed.inject(RecipeDraft).text()]).toEqual([true, '']);
});

test('an example goes to the review at once; while it is made, nothing closes the sheet', async () => {
  const { promise, resolve } = Promise.withResolvers<
    MadeRecipe | { error: { code: string; message: string } }
  >();
  const { press, says, close, button } = show({ import: () => promise });
  await press('Try it');
  await press('Make 1 design');
  await expect.poll(() => button('Cancel')?.disabled).toBe(true);
  await userEvent.keyboard('{Escape}');
  expect(close).not.toHaveBeenCalled();
  resolve({ error: { code: 'IMPORT_FAILED', message: 'The disk is full.' } });
  await says('The disk is full.');
  await press('Back');
  await says('Create from an AI recipe');
});

test('what is written while a recipe is checked stays, and is checked itself', async () => {
  const answer = Promise.withResolvers<CheckedRecipe>();
  const check = vi.fn(() => answer.promise);
  const { press, says, paste, page } = show({ check });
  await paste('{"a": 1}');
  await press('Check recipe');
  await says('Checking…');
  await paste('{"a": 2}');
  answer.resolve(GOOD);
  await press('Check recipe');
  expect(check).toHaveBeenCalledTimes(2);
  await says('Review: Party');
  expect(page.querySelector('textarea')).toBeNull();
});
