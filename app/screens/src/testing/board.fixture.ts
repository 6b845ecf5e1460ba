import { TestBed } from '@angular/core/testing';
import { Canvas } from '@vantelle/canvas-engine/canvas';
import type { DesignDocument, ElementRecord, Page } from '@vantelle/design-format';
import { OpenPage } from '../views/editor/page/open-page.ts';
import { PageArrivals } from '../views/editor/page/page-arrivals.ts';
import { EnteredParts } from '../views/editor/page/entered-parts.ts';
import { PAGE_PARTS } from '../views/editor/page-parts.ts';
import { bringPanelsAndTools } from '../views/editor/panels-and-tools.ts';
import { PLATFORM_BRIDGE } from '../services/host/platform.ts';

const SIZE = { width: 400, height: 300 };
/** The application brings it along: words are as wide on every computer. */
const FONT = 'Inter Variable';

/** A rectangle of 50 × 40, at (0, 0) unless `more` says otherwise. */
export const box = (id: string, more: object = {}): ElementRecord => ({
  type: 'rect',
  id,
  left: 0,
  top: 0,
  width: 50,
  height: 40,
  fill: '#ff0000',
  strokeWidth: 0,
  qtvElementType: 'shape',
  qtvStyles: {},
  ...more,
});

export const words = (id: string, text: string, more: object = {}): ElementRecord =>
  box(id, {
    type: 'textbox',
    qtvElementType: 'text',
    text,
    fontFamily: FONT,
    fontSize: 20,
    width: 200,
    ...more,
  });

export const design = (...pages: ElementRecord[][]): DesignDocument & { id: string } => ({
  id: 'design',
  name: 'Card',
  ...SIZE,
  unit: 'px',
  dpi: 96,
  bleed: false,
  bleed_value: 0,
  pages: pages.map((elements, index): Page => ({
    page_num: index + 1,
    elements,
    background: '#ffffff',
    backgroundImage: null,
  })),
});

/** All that lies on the canvas, as one text. */
export const sceneText = ({ canvas }: OpenPage): string => JSON.stringify(canvas!.toObject());

/** The open page of a design with these pages, the first on the board; `show` draws the page that the store has open. */
export async function board(...pages: ElementRecord[][]) {
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: {} }] });
  // Tests share their window.
  delete window.qtvCopyObject;
  const openPage = TestBed.inject(OpenPage);
  TestBed.inject(EnteredParts).enter(PAGE_PARTS);
  bringPanelsAndTools((type) => TestBed.inject(type));
  const arrivals = TestBed.inject(PageArrivals);
  const { store } = openPage;
  store.open(design(...pages));
  const pageData = () => {
    const { elements, background, backgroundImage } = store.page()!;
    return { ...SIZE, zoom: 1, objects: elements, background, backgroundImage };
  };
  await document.fonts.load(`20px "${FONT}"`);
  const mount = async (): Promise<void> => {
    const element = Object.assign(document.createElement('canvas'), { id: `board-${crypto.randomUUID()}` });
    document.body.replaceChildren(element);
    const engine = new Canvas();
    engine.setConfig({ enableContextMenu: false });
    const canvas = await engine.draw(element.id, pageData());
    engine.events.remove();
    arrivals.attach(canvas, engine);
  };
  const show = async (): Promise<void> => {
    const token = store.pageToken();
    await arrivals.pageLeaving();
    await openPage.engine!.update(pageData());
    arrivals.pageLoaded(token);
  };
  await mount();
  return { openPage, store, show, mount, ids: () => openPage.pageElements().map(({ id }) => id) };
}
