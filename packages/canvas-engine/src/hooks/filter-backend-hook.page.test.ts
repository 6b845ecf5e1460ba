import { beforeAll, expect, test } from 'vitest';
import { Canvas } from '../canvas.ts';
import {
  Canvas2dFilterBackend,
  config,
  FabricImage,
  filters,
  getFilterBackend,
  WebGLFilterBackend,
} from '../scene.ts';

beforeAll(() => Canvas.registerHooks());

const picture = (width: number): FabricImage =>
  new FabricImage(Object.assign(document.createElement('canvas'), { width, height: 10 }));

/** Tells where it ran. */
class Probe extends filters.Brightness {
  static override type = 'Probe';
  ran?: unknown;
  cpuOnly?: boolean;
  override isNeutralState() {
    return false;
  }
  override applyTo() {
    this.ran = getFilterBackend();
  }
}

const ranOn = (width: number, cpuOnly = false) => {
  const probe = Object.assign(new Probe(), { cpuOnly });
  picture(width).applyFilters([new filters.Brightness({ brightness: 0.1 }), probe as never]);
  return probe.ran;
};

test('pictures too large for the graphics card, and filters without a form for it, go another way', () => {
  const usual = ranOn(100);
  expect(ranOn(config.textureSize)).toBe(usual);
  const others = [ranOn(config.textureSize + 1), ranOn(100, true)];
  expect(others.every((backend) => backend instanceof Canvas2dFilterBackend)).toBe(true);
  expect(others[0]).toBe(others[1]);
  expect(getFilterBackend()).toBe(usual);
});

test('a filter that fails leaves the choice as it was', () => {
  const before = getFilterBackend();
  const failing = Object.assign(new Probe(), {
    cpuOnly: true,
    applyTo: () => {
      throw new Error('no');
    },
  });
  expect(() => picture(10).applyFilters([failing as never])).toThrow('no');
  expect(getFilterBackend()).toBe(before);
});

test('a picture that goes leaves no texture behind', () => {
  const image = picture(20);
  image.filters = [new filters.Brightness({ brightness: 0.1 })];
  image.applyFilters();
  const backend = getFilterBackend();
  if (backend instanceof WebGLFilterBackend) expect(backend.textureCache[image.cacheKey]).toBeDefined();
  image.applyFilters([Object.assign(new Probe(), { cpuOnly: true }) as never]);
  image.dispose();
  if (backend instanceof WebGLFilterBackend) expect(backend.textureCache[image.cacheKey]).toBeUndefined();
});
