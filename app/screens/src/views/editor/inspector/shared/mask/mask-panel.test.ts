/*
 * Drives the mask panel in a real browser page, with a small board and a replaceable file picker.
 * The first test ties a picture of the page to a shape and releases it; the second fills the shape
 * from a file, with the selection moved during the wait, and then lets the picker fail.
 */
import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import type { PickedPicture } from '../../../../../shared/files/index.ts';
import { board, box, words } from '../../../../../testing/board.fixture.ts';
import { png } from '../../../../../testing/pictures.fixture.ts';
import { MaskPanel } from './mask-panel.component.ts';
import { Choosing } from '../../../page/arranging/choosing.ts';
import { Masks } from '../../../page/groups/masks.ts';
import { PLATFORM_BRIDGE } from '../../../../../services/host/platform.ts';

/**
 * Its name is what the tests look for in the panel, both as a button and in the text.
 */
const photo = box('photo', {
  type: 'image',
  qtvElementType: 'image',
  qtvName: 'Beach',
  src: png(40, 20),
  width: 40,
  height: 20,
});

/** The panel beside a shape, a photo and a text; the shape is chosen. */
async function panel(addImage?: () => Promise<PickedPicture | null>) {
  const { openPage } = await board([box('shape'), photo, words('title', 'Hello')]);
  // Must come before the component is created, because the panel reads addImage in a field
  // initialiser. Without an argument it becomes undefined, and the file button is missing.
  Object.assign(openPage.use(PLATFORM_BRIDGE), { addImage });
  openPage.use(Choosing).selectLayer('shape');
  const fixture = TestBed.createComponent(MaskPanel);
  // Attached to the document so that userEvent can click the buttons as a person would.
  document.body.append(fixture.nativeElement);
  const text = async (): Promise<string> => {
    await fixture.whenStable();
    return fixture.nativeElement.textContent.replaceAll(/\s+/g, ' ').trim();
  };
  // Waits for rendering to settle before it looks for the button, as an earlier press may have
  // changed the buttons.
  const press = async (name: string): Promise<void> => {
    await fixture.whenStable();
    const buttons: HTMLElement[] = [...fixture.nativeElement.querySelectorAll('button')];
    await userEvent.click(buttons.find(({ textContent }) => textContent.includes(name))!);
  };
  return { openPage, text, press };
}

test('a shape shows a picture of the page, and lets go of it', async () => {
  const { openPage, text, press } = await panel();
  expect(await text()).not.toContain('Picture from your computer');
  await press('Choose…');
  await press('Beach');
  // Using the picture moves the selection to the photo, so the text is next read from the
  // picture's side.
  await expect.poll(() => openPage.selection()?.id).toBe('photo');
  expect(await text()).toContain('Clipped to');
  openPage.use(Choosing).selectLayer('shape');
  expect(await text()).toContain('Filled with Beach');
  await press('Release the picture');
  expect([openPage.find('photo')!.clipPath, await text()]).toEqual([
    undefined,
    expect.stringContaining('Show a picture through this shape.'),
  ]);
});

test('a file fills the shape that was chosen at the click, as one step; a failure is told', async () => {
  // Held open by hand, so that the selection can change while the panel is still waiting for the
  // file.
  const { promise, resolve } = Promise.withResolvers<PickedPicture | null>();
  // One answer for each press: first the pending picture, then a rejection.
  const answers = [() => promise, () => Promise.reject(new Error('That file is too large.'))];
  const { openPage, text, press } = await panel(() => answers.shift()!());
  await press('Picture from your computer');
  // Moves the selection to the title before the file arrives; the shape must receive it all the
  // same.
  openPage.use(Choosing).selectLayer('title');
  resolve({ url: png(30, 30), name: 'Cat.png', mime: 'image/png' });
  await expect
    .poll(() => openPage.use(Masks).readMask(openPage.find('shape')!))
    .toMatchObject({ filled: { name: 'Cat.png' } });
  await openPage.undo();
  // Three elements and nothing left to undo show that adding the picture and clipping it were a
  // single step.
  expect([openPage.pageElements().length, openPage.canUndo()]).toEqual([3, false]);
  openPage.use(Choosing).selectLayer('shape');
  await press('Picture from your computer');
  await expect.poll(text).toContain('That file is too large.');
});
