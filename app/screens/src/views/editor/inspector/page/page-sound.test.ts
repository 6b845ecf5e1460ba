import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { board, box } from '../../../../testing/board.fixture.ts';
import { PageSound } from './page-sound.component.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';

test('a design that is played gets a soundtrack, and loses it again', async () => {
  const { openPage, store } = await board([box('a')]);
  const song = { ref: '', name: 'Waltz.mp3', mime: 'audio/mpeg', url: 'data:audio/mpeg;base64,' };
  Object.assign(openPage.use(PLATFORM_BRIDGE), { addAudio: async () => song });
  const fixture = TestBed.createComponent(PageSound);
  document.body.append(fixture.nativeElement);
  await fixture.whenStable();
  const press = (name: string) => {
    const buttons: HTMLButtonElement[] = [...fixture.nativeElement.querySelectorAll('button')];
    return userEvent.click(buttons.find(({ textContent }) => textContent.trim() === name)!);
  };
  expect(fixture.nativeElement.hidden).toBe(true);
  openPage.changeDesign(() => store.setPageMotion({ effect: 'effect1' }));
  await fixture.whenStable();
  await press('Add sound');
  await expect.poll(() => fixture.nativeElement.textContent).toContain('Waltz.mp3');
  expect(store.document()!.music).toMatchObject({ name: 'Waltz.mp3' });
  await press('Remove');
  expect(store.document()!.music ?? null).toBeNull();
  fixture.nativeElement.remove();
});
