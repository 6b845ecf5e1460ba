/*
 * Checks how double clicks open groups and masked photos, choose or type into what lies there, and
 * close them again. The bar is created for its listeners, so it must exist before the first click.
 * A click is played in two parts, as the board's question about the element and as the canvas
 * event, because the bar listens to both.
 */
import { TestBed } from '@angular/core/testing';
import type { SceneObject } from '@vantelle/canvas-engine';
import { type IText, Point } from '@vantelle/canvas-engine/scene';
import { expect, test } from 'vitest';
import { board, box, words } from '../../../../testing/board.fixture.ts';
import { Bending } from '../../page/texts/bending.ts';
import { Masks } from '../../page/groups/masks.ts';
import { OpenGroups } from '../../page/groups/open-groups.ts';
import { Stacking } from '../../page/groups/stacking.ts';
import { png } from '../../../../testing/pictures.fixture.ts';
import { Board } from '../board.ts';
import { PLACE_ON_BOARD } from '../board-thing.ts';
import { IsolationBar } from './isolation-bar.component.ts';

test('a double click opens a group and chooses what lies there, or types into it; one beside it closes it', async () => {
  TestBed.configureTestingModule({ providers: [{ provide: PLACE_ON_BOARD, useValue: 0 }] });
  // Members are placed from the middle of the group, which is 200 wide: the words begin at its
  // left edge, the box 150 along.
  const members = [words('words', 'Shop now', { left: -100, width: 80 }), box('right', { left: 50 })];
  const group = { type: 'group', qtvElementType: 'group', width: 200, objects: members };
  const { openPage } = await board([box('group', group)]);
  const { canvas } = openPage;
  TestBed.createComponent(IsolationBar);
  const double = (x: number, y: number): void => {
    const scenePoint = new Point(x, y);
    // The target is looked up before the group opens, so the canvas event still names the group
    // afterwards, though its members lie on the page by then.
    const { target } = canvas!.searchPossibleTargets(canvas!._objects, scenePoint);
    if (target) TestBed.inject(Board).doubleClicks.ask(target as SceneObject);
    const { left, top } = canvas!.upperCanvasEl.getBoundingClientRect();
    // The text finds the clicked word from the event's own coordinates, so these must match the
    // place on the scene.
    const e = new MouseEvent('dblclick', { clientX: left + x, clientY: top + y });
    canvas!.fire('mouse:dblclick', { target, scenePoint, e } as never);
  };
  double(175, 20);
  expect([openPage.isolation()?.kind, openPage.selection()?.id]).toEqual(['group', 'right']);
  expect(openPage.isEditingText()).toBe(false);
  // Nothing lies here, so the board is not asked, and the canvas event without a target closes the
  // group.
  double(300, 200);
  expect([openPage.isolation(), openPage.selection()?.id]).toEqual([null, 'group']);
  double(20, 25);
  expect([openPage.selection()?.id, openPage.isEditingText()]).toEqual(['words', true]);
  expect((openPage.activeObject() as IText).getSelectedText()).toBe('Shop');
});

test('words that hold a photo are typed with one double click in a group, too, and stay chosen when they are bent', async () => {
  TestBed.configureTestingModule({ providers: [{ provide: PLACE_ON_BOARD, useValue: 0 }] });
  const photo = { type: 'image', qtvElementType: 'image', src: png(40, 20), width: 40, height: 20 };
  const { openPage } = await board([
    words('words', 'Photo'),
    box('photo', photo),
    box('other', { left: 300 }),
  ]);
  // The masked pair is grouped with another box, so the words lie two levels deep: the first part
  // of the click opens the group, the second the pair inside it.
  await openPage.use(Masks).maskImage('words', 'photo');
  openPage.choose(openPage.pageElements());
  openPage.use(Stacking).group();
  TestBed.createComponent(IsolationBar);
  const group = openPage.activeObject()!;
  TestBed.inject(Board).doubleClicks.ask(group);
  openPage.canvas!.fire('mouse:dblclick', { target: group, scenePoint: new Point(20, 10) } as never);
  expect([openPage.selection()?.id, openPage.isEditingText()]).toEqual(['words', true]);
  await openPage.use(Bending).setCurved(true);
  // Bending gives the element another type, yet the pair must stay open with the text chosen.
  expect([openPage.isolation()?.kind, openPage.activeObject()!.type]).toEqual(['clip', 'curvedText']);
  openPage.use(OpenGroups).exitAllIsolation();
  const [closed] = openPage.serialisePage()!.elements;
  // Once all is closed, the words and their photo are stored side by side in the group, in their
  // old order.
  expect(closed!['objects'] as object[]).toMatchObject([{ id: 'words' }, { id: 'photo' }, { id: 'other' }]);
});

test('a double click on words that hold a photo types them, once they are open too; their photo is at hand in the bar', async () => {
  TestBed.configureTestingModule({ providers: [{ provide: PLACE_ON_BOARD, useValue: 0 }] });
  const photo = { type: 'image', qtvElementType: 'image', src: png(40, 20), width: 40, height: 20 };
  const { openPage } = await board([words('words', 'Photo'), box('photo', photo)]);
  await openPage.use(Masks).maskImage('words', 'photo');
  const fixture = TestBed.createComponent(IsolationBar);
  // The second round asks while the pair is already open, where typing must begin again without
  // opening anything.
  for (const _time of ['first', 'again']) {
    TestBed.inject(Board).doubleClicks.ask(openPage.find('photo')!);
    expect([openPage.isolation()?.kind, openPage.selection()?.id, openPage.isEditingText()]).toEqual([
      'clip',
      'words',
      true,
    ]);
    openPage.settle();
  }
  await fixture.whenStable();
  const [toPhoto] = [...fixture.nativeElement.querySelectorAll('button')].filter(
    ({ textContent }) => textContent === 'Picture',
  );
  // The bar's button chooses the other half of the pair, which the double click passed over for
  // the words.
  toPhoto.click();
  expect(openPage.selection()?.id).toBe('photo');
  // Escape puts a tool down before it closes what is open.
  TestBed.inject(Board).cursor.set('crosshair');
  await fixture.whenStable();
  // The hint to press Esc goes with the whole bar while a tool is in hand.
  expect(fixture.nativeElement.textContent).not.toContain('Esc');
});
