import { TestBed } from '@angular/core/testing';
import type { ResolvedDocument } from '@vantelle/design-format';
import {
  pageNow,
  pagesOf,
  type CollageItem,
  type CollageProject,
} from '@vantelle/design-format/collage/index';
import { expect, test, vi } from 'vitest';
import { choicesIn, lostByTrying } from '../../../shared/studio/inspector/there-and-back.fixture.ts';
import { collage, frame, openCollage, photo } from '../collage-studio.fixture.ts';
import { CollageInspector } from './inspector.component.ts';

const BOX = { x: 10, y: 780, width: 300, height: 260, rotation: 0 };
const LOOKS = {
  opacity: 1,
  stroke: { color: '#123456', width: 9 },
  shadow: { color: '#654321', blur: 3, x: 9, y: 9 },
  glow: { color: '#abcdef', blur: 5 },
  gradient: { color: '#00ff00', angle: 12 },
};
const WORDS = {
  font: 'poppins-400',
  weight: 400,
  size: 40,
  color: '#000000',
  align: 'left',
  letterSpacing: 0,
  lineHeight: 1.2,
  background: { color: '#ff0000', padding: 31, radius: 3 },
};
const ITEMS = [
  { ...frame('photo', [0, 1], 'Boats'), border: { color: '#ff0000', width: 21 } },
  { kind: 'text', id: 'words', text: 'Hello', ...BOX, ...LOOKS, ...WORDS },
  { kind: 'shape', id: 'shape', shape: 'rect', fill: '#ffffff', ...BOX, ...LOOKS },
] as unknown as CollageItem[];

/** All frames get it anew, those with a border of their own, too. */
const FOR_ALL_FRAMES = ['border'];

const shown = ({ formerly: _layouts, styles: _styles, ...project }: CollageProject) => ({
  ...project,
  name: '',
  pages: pagesOf(project),
  pageId: pageNow(project),
  items: project.items.map((item) => ({ ...item, putAway: undefined, placedOn: undefined })),
});

test.each([['photo'], ['words'], ['shape'], []])(
  'whatever is tried in a collage, the former choice brings all back: %s',
  async (...ids) => {
    const { host, studio, edits } = await openCollage(collage(ITEMS, { media: [photo('Boats')] }));
    const fixture = TestBed.createComponent(CollageInspector);
    const root = fixture.nativeElement as HTMLElement;
    const whenStable = () => fixture.whenStable();
    studio.select(ids);
    const choices = () =>
      vi.waitFor(async () => {
        await whenStable();
        for (const folded of root.querySelectorAll<HTMLElement>('[data-section][aria-expanded=false]'))
          folded.click();
        await whenStable();
        const screens = [...root.querySelectorAll('pellu-lazy-screen')];
        expect(screens.map(({ childElementCount }) => childElementCount)).not.toContain(0);
        return choicesIn(root);
      });
    const { tried, lost } = await lostByTrying({
      choices,
      whenStable,
      meanwhile: async () => {
        edits.setSettings({ name: `${studio.project()!.name}.` });
        await studio.work.close();
        await studio.work.open(structuredClone(host.designs.get('wall')) as unknown as ResolvedDocument);
        TestBed.tick();
        studio.select(ids);
      },
      now: () => shown(studio.project()!),
    });
    expect(tried).not.toEqual([]);
    expect(lost).toEqual(ids.length ? [] : FOR_ALL_FRAMES);
  },
);
