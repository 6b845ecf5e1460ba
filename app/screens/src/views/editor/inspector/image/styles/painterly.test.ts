import { TestBed } from '@angular/core/testing';
import { expect, onTestFinished, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { board, box } from '../../../../../testing/board.fixture.ts';
import { png } from '../../../../../testing/pictures.fixture.ts';
import { ModelPacks } from '../../../../../services/media/model-packs.ts';
import { StylesPanel } from './styles-panel.component.ts';
import { Choosing } from '../../../page/arranging/choosing.ts';
import { PLATFORM_BRIDGE } from '../../../../../services/host/platform.ts';

const PACK = { id: 'painterly', name: 'Painterly styles', what: '', licence: '', bytes: 7_906_452 };

/** The panel for a photo, with a host that has this pack. */
async function panel(pack: object | null) {
  const photo = { type: 'image', qtvElementType: 'image', src: png(40, 20), width: 40, height: 20 };
  const { openPage } = await board([box('photo', photo), box('other', photo)]);
  let answer = Promise.withResolvers<object>();
  // A call is counted before its answer is chosen. The first five therefore get their pixels back
  // at once, which serves the tiles, and from the sixth on a 40 wide picture waits for `finish`.
  const paint = vi.fn((rgb: Uint8Array, width: number) =>
    width === 40 && paint.mock.calls.length > 5 ? answer.promise : Promise.resolve({ rgb }),
  );
  // Has to be in place before the panel is created, since its tiles are painted through this.
  Object.assign(openPage.use(PLATFORM_BRIDGE), { paint });
  TestBed.inject(ModelPacks).packs.set(pack ? [pack as never] : []);
  openPage.use(Choosing).selectLayer('photo');
  const fixture = TestBed.createComponent(StylesPanel);
  const page: HTMLElement = fixture.nativeElement;
  document.body.append(page);
  onTestFinished(() => page.remove());
  await fixture.whenStable();
  const find = (selector: string) => page.querySelector<HTMLButtonElement>(selector)!;
  const finish = (with_: object) => {
    answer.resolve(with_);
    // Each answer serves once. `finish` must come after the painting has been asked for; called
    // too early, it would settle a promise nobody holds, and the painting would wait on the new
    // one.
    answer = Promise.withResolvers();
  };
  return { openPage, page, find, paint, finish, look: () => openPage.selection()?.look };
}

test('painted looks are offered where their network can be had', async () => {
  const { find, page } = await panel(null);
  expect(find('[data-look-group=painterly]')).toBeNull();
  TestBed.inject(ModelPacks).packs.set([{ ...PACK, installed: false, installing: false }]);
  await expect.poll(() => find('[data-look-group=painterly]')).not.toBeNull();
  await userEvent.click(find('[data-look-group=painterly]'));
  expect(page.textContent).toContain('7.5 MB download, once');
  // While the group is missing and nothing is worn, the tiles are left out altogether, 'None'
  // included.
  expect(find('[data-look]')).toBeNull();
  TestBed.inject(ModelPacks).packs.set([{ ...PACK, installed: true, installing: false }]);
  await expect.poll(() => find('[data-look=crayon]')).not.toBeNull();
});

test('a picture is painted once it is chosen, and then gets its strength; a failure is told', async () => {
  const { openPage, find, page, paint, finish, look } = await panel({ ...PACK, installed: true });
  await userEvent.click(find('[data-look-group=painterly]'));
  // Five painted looks and the plain copy on 'None' make six.
  await expect.poll(() => page.querySelectorAll('[data-look] img').length).toBe(6);
  expect(paint).toHaveBeenCalledTimes(5);

  await userEvent.click(find('[data-look=crayon]'));
  await expect.poll(() => find('[data-look=crayon]').textContent).toContain('Painting…');
  // While one look is being painted no other can be taken, but 'None' stays open, and the picture
  // wears nothing until the painting is done.
  expect([find('[data-look=pencil]').disabled, find('[data-look=none]').disabled, look()]).toEqual([
    true,
    false,
    null,
  ]);
  finish({ error: 'out of memory' });
  await expect
    .poll(() => find('[role=alert]')?.textContent)
    .toBe('Could not paint the picture: out of memory');

  await userEvent.click(find('[data-look=crayon]'));
  // Five tiles, the failed try and this one make seven. Waiting for the count makes sure that
  // `finish` answers this call.
  await expect.poll(() => paint.mock.calls.length).toBe(7);
  expect(find('[role=alert]')).toBeNull();
  // Three bytes for each of the 40 × 20 pixels, 2400 in all.
  finish({ rgb: new Uint8Array(40 * 20 * 3) });
  await expect.poll(look).toEqual({ id: 'crayon', strength: 1, painted: true });
  const step = openPage.historyMark();
  await userEvent.click(find('[data-look=crayon]'));
  // Clicking the look already worn neither paints again nor adds a step to the history.
  expect([paint.mock.calls.length, openPage.historyMark()]).toEqual([7, step]);

  // It can be taken off without the network that made it.
  TestBed.inject(ModelPacks).packs.set([{ ...PACK, installed: false, installing: false }]);
  // The looks go with their network, yet 'None' stays because the picture still wears one.
  await expect.poll(() => find('[data-look=crayon]')).toBeNull();
  await userEvent.click(find('[data-look=none]'));
  await expect.poll(look).toBeNull();
});
