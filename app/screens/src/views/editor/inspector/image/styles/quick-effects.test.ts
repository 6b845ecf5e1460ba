/*
 * Takes each quick effect through the real component and page: pointing at its tile, moving away,
 * pressing once and pressing again. The scene's text shows whether the page changed, and the
 * history mark shows whether that counted as a step to undo.
 */
import { TestBed } from '@angular/core/testing';
import { expect, onTestFinished, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { board, box, sceneText } from '../../../../../testing/board.fixture.ts';
import { png } from '../../../../../testing/pictures.fixture.ts';
import { QuickEffects } from './quick-effects.component.ts';
import { QUICK_EFFECTS } from './quick-effects.table.ts';
import { Choosing } from '../../../page/arranging/choosing.ts';

test('each quick effect is tried by pointing, and goes on and off in one step each', async () => {
  const photo = { type: 'image', qtvElementType: 'image', src: png(40, 20), width: 40, height: 20 };
  const { openPage } = await board([box('photo', photo)]);
  openPage.use(Choosing).selectLayer('photo');
  const fixture = TestBed.createComponent(QuickEffects);
  // The pointer needs a place outside the tiles to move to, or the preview would not end.
  const beside = Object.assign(document.createElement('p'), { textContent: 'Beside' });
  document.body.append(fixture.nativeElement, beside);
  onTestFinished(() => [fixture.nativeElement, beside].forEach((one) => one.remove()));
  await fixture.whenStable();
  const isOn = () => QUICK_EFFECTS.filter((one) => one.isOn(openPage.selection()!)).map(({ id }) => id);
  for (const { id } of QUICK_EFFECTS) {
    const tile = fixture.nativeElement.querySelector(`[data-quick-effect=${id}]`);
    const page = sceneText(openPage);
    const start = openPage.historyMark();
    await userEvent.hover(tile);
    // While a tile is pointed at, the scene differs but the history stands still.
    expect([sceneText(openPage) === page, openPage.historyMark()], id).toEqual([false, start]);
    await userEvent.hover(beside);
    expect(sceneText(openPage), id).toBe(page);
    await userEvent.click(tile);
    // Comparing the whole list of ids also proves that no other effect was switched on along with
    // this one.
    expect([isOn(), openPage.historyMark() - start], id).toEqual([[id], 1]);
    await userEvent.click(tile);
    expect([isOn(), openPage.historyMark() - start], id).toEqual([[], 2]);
  }
});
