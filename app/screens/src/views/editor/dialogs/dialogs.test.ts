import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { page as screen } from 'vitest/browser';
import { board, words } from '../../../testing/board.fixture.ts';
import { ContextActions } from '../page-menu/context-actions.ts';
import { ShownDialogs } from '../../../controls/floating/dialogs/shown-dialogs.component.ts';
import { APP_ROWS } from '../sidebar/apps/app-rows.ts';
import { Choosing } from '../page/arranging/choosing.ts';
import { ElementMarks } from '../page/incoming/element-marks.ts';
import { Words } from '../page/texts/words.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';

const show = async (...texts: string[]) => {
  const made = await board(texts.map((text, index) => words(`text${index}`, text)));
  const fixture = TestBed.createComponent(ShownDialogs);
  fixture.autoDetectChanges();
  return made;
};

test('a text gets a link, a wrong one is refused in place, and the link can be taken away', async () => {
  const { openPage } = await show('Buy here');
  const actions = TestBed.inject(ContextActions);
  const sheet = (name: string) => screen.getByRole('dialog', { name });
  openPage.use(Choosing).selectLayer('text0');
  await actions.run('text:link');
  const field = sheet('Add a link').getByRole('textbox', { name: 'Link' });
  await field.fill('ftp://a.b');
  await sheet('Add a link').getByRole('button', { name: 'Save' }).click();
  await expect.element(sheet('Add a link').getByRole('alert')).toBeVisible();
  await field.fill('Example.com');
  await sheet('Add a link').getByRole('button', { name: 'Save' }).click();
  expect(openPage.use(Words).textLink()).toBe('https://example.com/');
  await actions.run('text:link');
  await sheet('Edit link').getByRole('button', { name: 'Remove link' }).click();
  expect(openPage.use(Words).textLink()).toBe('');
});

test('a QR code comes onto the page as a drawing of the design’s own', async () => {
  const { openPage } = await show('Scan me');
  const stored: unknown[] = [];
  Object.assign(openPage.use(PLATFORM_BRIDGE), {
    addAssetBytes: async (_: string, bytes: Uint8Array, ...more: unknown[]) => {
      stored.push(more);
      return { ref: 'qr', url: `data:image/svg+xml;base64,${btoa(String.fromCharCode(...bytes))}` };
    },
  });
  APP_ROWS.find(({ id }) => id === 'qr')!.open!((type) => TestBed.inject(type));
  const sheet = screen.getByRole('dialog', { name: 'QR code' });
  const add = sheet.getByRole('button', { name: 'Add to page' });
  await expect.element(add).toBeDisabled();
  await sheet.getByLabelText('Link or text').fill('example.com');
  await sheet.getByRole('option', { name: 'Colour #1f3a5f' }).click();
  await add.click();
  await vi.waitFor(() => expect(openPage.layers()[0]?.label).toBe('QR example.com'));
  expect(stored).toEqual([['svg', '', { purpose: 'qr' }]]);
});

test('a mark for all pages names the page’s size as people know it', async () => {
  const { openPage, show: redraw } = await show('Hello');
  const story = { width: 540, height: 960, print: null, screen: { width: 1080, height: 1920 } };
  openPage.store.resize(story, false);
  await redraw();
  openPage.use(Choosing).selectLayer('text0');
  openPage.use(ElementMarks).markElement('update');
  await TestBed.inject(ContextActions).run('all:apply');
  const sheet = screen.getByRole('dialog', { name: 'All pages' });
  await expect.poll(() => sheet.element().textContent).toMatch(/Recorded on a 1080 ×\s+1920 px design/);
});
