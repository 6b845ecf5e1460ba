/*
 * Checks that the mockups panel fetches the chosen design's picture again when the window returns
 * to the editor. The fake bridge reads a variable mark at each call, so changing it stands for an
 * edit made elsewhere.
 */
import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { WindowState } from '../../../../services/window/window-state.ts';
import { bytesOf, MockupStudio } from '../../../mockups/index.ts';
import { MockupDesigns } from '../../mockups/mockup-designs.ts';
import { MockupsPanel } from './mockups-panel.component.ts';

test('the products show the chosen design as it is now when the editor comes back', async () => {
  let mark = 'red';
  const bytes = await bytesOf(
    Object.assign(document.createElement('canvas'), { width: 2, height: 2 }),
    'png',
  );
  const platform = {
    mockups: async () => ({ mockups: [] }),
    mockupDesignPicture: async () => ({ bytes, name: 'Card', mark }),
    mockupDesignMarks: async () => [mark],
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: PLATFORM_BRIDGE, useValue: platform },
      { provide: MockupDesigns, useValue: { followPage: () => null } },
    ],
  });
  const studio = TestBed.inject(MockupStudio);
  const state = TestBed.inject(WindowState);
  state.show('editor');
  await studio.useDesign('card');
  const panel = TestBed.createComponent(MockupsPanel);
  await panel.whenStable();
  state.show('library');
  // The panel must notice that the editor is gone before it returns. If both changes came at once,
  // its computed value would be the same as before and the effect wouldn't run again.
  await panel.whenStable();
  mark = 'blue';
  state.show('editor');
  await vi.waitFor(() => expect(studio.source()).toMatchObject({ designId: 'card', mark: 'blue' }));
});
