import { afterEach, describe, expect, it, vi } from 'vitest';
import { surfacePoint } from '@vantelle/design-format/mockup/surface';
import type { LibraryMockup, MockupSurface } from '@vantelle/design-format/mockup/types';
import { MockupRenderer } from './index.ts';
import { paper } from './shapes.ts';

const SIDE = 400;
const FLAT: MockupSurface = {
  kind: 'quad',
  corners: [
    { x: 100, y: 80 },
    { x: 320, y: 120 },
    { x: 300, y: 330 },
    { x: 90, y: 300 },
  ],
};
const ROUND: MockupSurface = {
  kind: 'cylinder',
  cx: 200,
  top: 80,
  bottom: 300,
  radius: 120,
  radiusBottom: 90,
  ry: 15,
  ryBottom: 25,
  arc: 2,
};

function product(changes: Partial<LibraryMockup> = {}): LibraryMockup {
  return {
    id: 'card',
    name: 'Card',
    tags: [],
    kinds: ['business-card'],
    material: 'paper',
    width: SIDE,
    height: SIDE,
    photo: 'photo.jpg',
    surface: FLAT,
    aspect: 1,
    look: { shade: 1, highlight: 0, texture: 0, displace: 0, ink: 0 },
    ai: false,
    ...changes,
  };
}

type Paint = (context: CanvasRenderingContext2D) => void;

function picture(colour: string, more: Paint = () => {}): HTMLCanvasElement {
  const canvas = Object.assign(document.createElement('canvas'), { width: SIDE, height: SIDE });
  const context = canvas.getContext('2d')!;
  context.fillStyle = colour;
  context.fillRect(0, 0, SIDE, SIDE);
  more(context);
  return canvas;
}

function colourAt(canvas: HTMLCanvasElement, { x, y }: { x: number; y: number }): number[] {
  return [...canvas.getContext('2d')!.getImageData(Math.round(x), Math.round(y), 1, 1).data];
}

const GREY = picture('#999');
const RED = picture('#f00');

afterEach(() => void vi.restoreAllMocks());

describe('a mockup', () => {
  it.each([FLAT, ROUND])('shows each point of the design where the surface has it: $kind', (surface) => {
    const design = picture('#fff', (context) => {
      context.fillStyle = '#00f';
      context.fillRect(0.2 * SIDE - 10, 0.7 * SIDE - 10, 20, 20);
    });
    const drawn = new MockupRenderer().render(product({ surface }), { photo: GREY, design });
    expect(colourAt(drawn, surfacePoint(surface, 0.2, 0.7))).toEqual([0, 0, 255, 255]);
    expect(colourAt(drawn, surfacePoint(surface, 0.2, 0.3))).toEqual([255, 255, 255, 255]);
    expect(colourAt(drawn, { x: 20, y: 20 })).toEqual([153, 153, 153, 255]);
  });

  it('has no dark rim round a design on a clear ground', () => {
    const design = picture('#0000', (context) => {
      context.clearRect(0, 0, SIDE, SIDE);
      context.fillStyle = '#fff';
      context.arc(SIDE / 2, SIDE / 2, 150, 0, 7);
      context.fill();
    });
    const small = new MockupRenderer().render(product(), { photo: GREY, design }, { width: 100 });
    const { data } = small.getContext('2d')!.getImageData(0, 0, 100, 100);
    expect(Math.min(...data)).toBeGreaterThanOrEqual(152);
  });

  it('looks the same in a small picture, whether the photo comes whole or smaller', () => {
    const photo = picture('#fff', (context) => {
      context.fillStyle = '#888';
      for (let x = 0; x < SIDE; x += 40) context.fillRect(x, 0, 20, SIDE);
    });
    const half = Object.assign(document.createElement('canvas'), { width: SIDE / 2, height: SIDE / 2 });
    half.getContext('2d')!.drawImage(photo, 0, 0, SIDE / 2, SIDE / 2);
    const folded = product({ look: { shade: 1, highlight: 0, texture: 1, displace: 0, ink: 0 } });
    const renderer = new MockupRenderer();
    const [whole, smaller] = [photo, half].map((given) => {
      const drawn = renderer.render(folded, { photo: given, design: GREY }, { width: 100 });
      return drawn.getContext('2d')!.getImageData(0, 0, 100, 100).data;
    });
    expect(Math.max(...whole!.map((value, at) => Math.abs(value - smaller![at]!)))).toBeLessThan(4);
  });

  it('takes another colour but for what is left out, and hides the print behind what stands before it', () => {
    const left = {
      kind: 'polygon' as const,
      points: [0, 150, 150, 0].map((x, i) => ({ x, y: i < 2 ? 0 : SIDE })),
    };
    const shirt = product({ recolor: { mask: 'mask.png', exclude: [left] }, occluders: [left] });
    const renderer = new MockupRenderer();
    const pictures = { photo: GREY, mask: picture('#fff') };
    const blank = renderer.render(shirt, pictures, { color: '#00ff00' });
    expect(colourAt(blank, { x: 250, y: 20 })).toEqual([0, 255, 0, 255]);
    expect(colourAt(blank, { x: 50, y: 20 })).toEqual([153, 153, 153, 255]);
    const printed = renderer.render(shirt, { ...pictures, design: RED }, { color: '#FFFFFF' });
    expect(colourAt(printed, { x: 250, y: 200 })).toEqual([255, 0, 0, 255]);
    expect(colourAt(printed, { x: 120, y: 200 })).toEqual([153, 153, 153, 255]);
  });

  it('shows the folds of dark cloth by their light, and flat cloth in its very colour', () => {
    const shirt = product({ recolor: { mask: 'mask.png' } });
    const photo = picture('#999', (context) => {
      context.fillStyle = '#a8a8a8';
      context.fillRect(30, 0, 20, SIDE);
    });
    const pictures = { photo, mask: picture('#fff') };
    const drawn = new MockupRenderer().render(shirt, pictures, { color: '#101828' });
    expect(colourAt(drawn, { x: 250, y: 200 })).toEqual([16, 24, 40, 255]);
    // In a shadow alone the fold would be brighter by two.
    expect(colourAt(drawn, { x: 40, y: 200 })[0]).toBeGreaterThan(26);
  });

  it('shows the design on the green of a screen alone, and a dark screen without one', () => {
    const phone = product({ material: 'screen', screen: '#00ff00' });
    const photo = picture('#999', (context) => {
      context.fillStyle = '#0f0';
      context.fillRect(0, 0, 200, SIDE);
    });
    const renderer = new MockupRenderer();
    const lit = renderer.render(phone, { photo, design: RED });
    expect(colourAt(lit, { x: 150, y: 200 })[0]).toBeGreaterThan(245);
    expect(colourAt(lit, { x: 250, y: 200 })).toEqual([153, 153, 153, 255]);
    expect(colourAt(renderer.render(phone, { photo }), { x: 150, y: 200 })).toEqual([10, 10, 10, 255]);
    // Words on a clear ground stand on white, and white ones on the dark screen.
    const cleared = (colour: string) => {
      const design = paper(SIDE, SIDE);
      design.fillStyle = colour;
      design.fillRect(0, 0, SIDE / 4, SIDE / 4);
      return colourAt(renderer.render(phone, { photo, design: design.canvas }), { x: 190, y: 390 })[0];
    };
    expect([cleared('#123456'), cleared('#ffffff')]).toEqual([255, 10]);
  });
});

describe('a graphics card that is reset', () => {
  const reset = function (this: WebGL2RenderingContext) {
    this.getExtension('WEBGL_lose_context')!.loseContext();
  };
  const draws = () => vi.spyOn(WebGL2RenderingContext.prototype, 'drawArrays');
  const draw = (renderer: MockupRenderer) =>
    colourAt(renderer.render(product(), { photo: GREY, design: RED }), { x: 200, y: 200 });

  it('costs one drawing, which is made again', () => {
    const renderer = new MockupRenderer();
    draw(renderer);
    const drawn = draws().mockImplementationOnce(reset);
    expect(draw(renderer)).toEqual([255, 0, 0, 255]);
    expect(drawn).toHaveBeenCalledTimes(2);
  });

  it('never ends in a black picture', () => {
    draws().mockImplementation(reset);
    expect(() => draw(new MockupRenderer())).toThrow(/graphics card stopped/);
  });
});
