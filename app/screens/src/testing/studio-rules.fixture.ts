import { TestBed } from '@angular/core/testing';
import { expect, onTestFinished } from 'vitest';
import { broken } from './axe.fixture.ts';
import { WindowState, type View } from '../services/window/window-state.ts';
import { StudioFrame } from '../views/studios/studio-frame.component.ts';
import { setViewport } from './viewport.fixture.ts';

/** The studio with its head in one theme, once `shown` is there. `keepsRules` checks all of it, or one part. */
export async function openStudio(view: View, theme: string, shown: string) {
  await setViewport(1400, 900);
  document.documentElement.dataset['theme'] = theme;
  onTestFinished(() => {
    delete document.documentElement.dataset['theme'];
  });
  TestBed.inject(WindowState).show(view);
  const fixture = TestBed.createComponent(StudioFrame);
  const root = fixture.nativeElement as HTMLElement;
  root.style.height = '900px';
  await expect.poll(() => root.querySelector(shown), { timeout: 20_000 }).not.toBeNull();
  const keepsRules = async (state: string, part?: string): Promise<void> => {
    await fixture.whenStable();
    // Half faded in, words have too little contrast.
    for (const change of document.getAnimations()) if (change instanceof CSSTransition) change.finish();
    expect(await broken(part ? root.querySelector(part)! : root), state).toEqual([]);
  };
  return { root, keepsRules };
}
