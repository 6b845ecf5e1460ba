/*
 * Asks PickImage for pictures on small fake hosts and checks what the promise of choose() gives,
 * and when. The first test goes through the real dialog with real clicks; the others call the
 * picker's methods directly, and cover failures, late answers and a host that has no pictures.
 */
import { TestBed } from '@angular/core/testing';
import type { PlatformBridge } from '@vantelle/host-bridge';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { hashOf, openDesign, picture } from '../../testing/files.fixture.ts';
import { PickImageDialog } from './pick-image.dialog.ts';
import { PickImage } from './pick-image.ts';

const stored = { ref: 'r', url: 'pellu://cat', name: 'cat.png', mime: 'image/png', shared: false, bytes: 1 };

/**
 * The design is opened on the bridge before PickImage is injected, because the picker works out
 * `available` from its host as it is created.
 */
const pickerOn = (bridge: PlatformBridge): PickImage => {
  openDesign(bridge);
  return TestBed.inject(PickImage);
};

// Picture 1 has no name and so no caption, which makes the first `small` in the sheet that of
// picture 2. The missing name is also why the first row expects 'picture.png', put together from
// the extension.
test.each([
  ['[data-hash]', 1, 'picture.png'],
  ['small', 2, 'Picture 2'],
])(
  'a click on a picture of the library (%s) links it to the design and answers with it',
  async (at, id, name) => {
    const usePicture = vi.fn(async () => ({ ref: 'a', url: 'pellu://1', mime: 'image/png' }));
    const picker = pickerOn({
      usePicture,
      listPictures: async () => [picture(1, { name: null }), picture(2)],
    });
    const answer = picker.choose();
    const fixture = TestBed.createComponent(PickImageDialog);
    const root = fixture.nativeElement as HTMLElement;
    // The library is read asynchronously and the grid draws nothing before it has measured its
    // width, so the tiles take a moment to appear.
    await vi.waitFor(() => expect(root.querySelectorAll('[data-hash]')).toHaveLength(2));
    // The name lies under the button, so the click is forced, but not before the dialog takes presses.
    await userEvent.click(root.querySelector('[data-hash]')!, { trial: true });
    await userEvent.click(root.querySelector(at)!, { force: true });
    expect(await answer).toEqual({ url: 'pellu://1', mime: 'image/png', name });
    expect([usePicture.mock.calls[0], picker.open()]).toEqual([['design', hashOf(id)], false]);
  },
);

test('a failure and a cancelled file dialog leave the question open', async () => {
  const addImage = vi.fn<NonNullable<PlatformBridge['addImage']>>();
  const picker = pickerOn({ addImage });
  const answer = picker.choose();
  addImage.mockRejectedValueOnce(new Error('it is too large'));
  await picker.takeFromComputer();
  expect(picker.error()).toBe('Could not add that picture: it is too large');
  addImage.mockResolvedValueOnce(null);
  await picker.takeFromComputer();
  // The error of the first try is gone because each new take clears it before it starts.
  expect([picker.open(), picker.error()]).toEqual([true, null]);
  addImage.mockResolvedValueOnce(stored);
  await picker.takeFromComputer();
  expect(await answer).toEqual({ url: 'pellu://cat', name: 'cat.png', mime: 'image/png' });
});

test('a picture that comes late never answers the next question', async () => {
  const late = Promise.withResolvers<typeof stored>();
  const picker = pickerOn({ addImage: () => late.promise });
  const first = picker.choose();
  const taking = picker.takeFromComputer();
  // Answers the first question with null and resets `busy`, although the first take is still
  // waiting for its file.
  const second = picker.choose();
  expect(await first).toBeNull();
  late.resolve(stored);
  await taking;
  // The late file found another question in place of its own, so it was dropped and this one is
  // still open.
  expect([picker.open(), picker.busy()]).toEqual([true, false]);
  picker.cancel();
  expect(await second).toBeNull();
});

test('a host without pictures is not asked', async () => {
  const picker = pickerOn({});
  expect([await picker.choose(), picker.open()]).toEqual([null, false]);
});
