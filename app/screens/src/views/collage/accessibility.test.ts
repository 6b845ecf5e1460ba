import { TestBed } from '@angular/core/testing';
import type { TextItem } from '@vantelle/design-format/collage/index';
import { test } from 'vitest';
import { openStudio } from '../../testing/studio-rules.fixture.ts';
import { collage, frame, mosaic, openCollage, photo } from './collage-studio.fixture.ts';
import { COLLAGE_PANELS } from './panels/collage-panels.ts';
import { OpenCollagePanel } from './state/open-panel.ts';

const WORDS: TextItem = {
  kind: 'text',
  id: 'words',
  x: 100,
  y: 100,
  width: 800,
  height: 100,
  rotation: 0,
  opacity: 1,
  text: 'Still Lake',
  font: 'inter-400',
  weight: 400,
  size: 80,
  color: '#111111',
  align: 'center',
  letterSpacing: 0,
  lineHeight: 1.2,
};
const ITEMS = [frame('photo', [0, 0.5], 'a'), frame('empty', [0.5, 0.5]), mosaic('heart'), WORDS];

test.each(['light', 'dark'])(
  'the collage studio keeps the rules in the %s theme',
  async (theme) => {
    const { studio } = await openCollage(collage(ITEMS, { media: [photo('a')] }));
    const { root, keepsRules } = await openStudio('collage', theme, 'pellu-collage-pages');
    root.querySelector<HTMLElement>('[data-layers]')!.click();
    for (const { tab } of COLLAGE_PANELS) {
      TestBed.inject(OpenCollagePanel).tab.set(tab);
      await keepsRules(tab);
    }
    TestBed.inject(OpenCollagePanel).tab.set(null);
    for (const chosen of [['photo'], ['empty'], ['heart'], ['words'], ['photo', 'words']]) {
      studio.select(chosen);
      TestBed.tick();
      const folded = root.querySelectorAll<HTMLElement>('pellu-section button[aria-expanded=false]');
      for (const head of folded) head.click();
      await keepsRules(chosen.join());
    }
  },
  60_000,
);
