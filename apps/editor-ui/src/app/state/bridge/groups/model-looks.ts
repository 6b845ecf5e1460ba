import type { FabricImage } from '@vantelle/canvas-engine/scene';
import { CutOut, Painted } from '@vantelle/canvas-engine/filters/index';
import type { PictureFilter } from '../adjustments.ts';
import type { BridgeGroup } from '../bridge-groups.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';
import { filterable, setFilters } from '../picture-filtering.ts';
import { maskAddress, paintedAddress, rgbOf } from '../rgb-pixels.ts';
import { loadPicture, stillThere } from './pictures.ts';

/** What trained networks on this computer make of a picture. What can't be done is answered in a sentence. */
export interface ModelLooks {
  /** Hides the chosen picture's background. */
  removeBackground(): Promise<string | undefined>;
  restoreBackground(): void;
  /** Paints the chosen picture in a painterly style. */
  setPaintedLook(styleId: string, strength?: number): Promise<string | undefined>;
  setPaintedStrength(strength: number, commit?: boolean): void;
  /** A small picture in a painterly style; nothing when it can't be had. */
  paintPreview(small: HTMLCanvasElement, styleId: string): Promise<string | undefined>;
}

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends ModelLooks {}
}

const NO_PICTURE = 'Choose a picture first.';
const NO_MODEL = 'The background remover is not installed in this copy of Vantelle.';
/** The longest side of the copy that is painted; the painter takes no more than this much in each direction. */
const PAINT_SIZE = 1024;

/** These go over what a cut-out leaves. */
const OVER_A_CUT_OUT = new Set(['BlendColor', 'ImageStroke']);
const PAINTS = new Set(['Stylize', 'Painted']);

const without = (picture: FabricImage, types: ReadonlySet<string>): PictureFilter[] =>
  picture.filters.filter(({ type }) => !types.has(type));

function withCutOut(picture: FabricImage, mask: FabricImage): PictureFilter[] {
  const list = without(picture, new Set(['CutOut']));
  const over = list.findIndex(({ type }) => OVER_A_CUT_OUT.has(type));
  return list.toSpliced(over < 0 ? list.length : over, 0, new CutOut({ image: mask }));
}

const sourceOf = (picture: FabricImage): HTMLImageElement => picture._originalElement as HTMLImageElement;

/** The size at which a picture is painted. */
function paintedSize({ naturalWidth, naturalHeight }: HTMLImageElement): [width: number, height: number] {
  const scale = Math.min(1, PAINT_SIZE / Math.max(naturalWidth, naturalHeight));
  return [Math.max(1, Math.round(naturalWidth * scale)), Math.max(1, Math.round(naturalHeight * scale))];
}

const operations: ModelLooks & ThisType<CanvasBridge> = {
  async removeBackground() {
    const picture = filterable(this.activeObject());
    if (!picture) return NO_PICTURE;
    const { backgroundModel, removeBackground } = this.platform;
    if (!backgroundModel || !removeBackground) return 'Remove background needs the desktop app.';
    const { installed, size } = await backgroundModel();
    if (!installed) return NO_MODEL;
    const rgb = rgbOf(sourceOf(picture), size, size);
    if (!rgb) return 'This picture cannot be read, so its background cannot be removed.';
    const answer = await removeBackground(rgb);
    if (!('mask' in answer)) {
      if (answer.error === 'not-installed') return NO_MODEL;
      return `Could not remove the background: ${answer.error || 'no answer'}`;
    }
    return await this.whenHere(loadPicture(maskAddress(answer.mask, size)), (mask) => {
      const there = stillThere(this, picture);
      if (!mask) return 'Could not remove the background.';
      if (there) setFilters(this, there, withCutOut(there, mask), true);
    });
  },
  restoreBackground() {
    const picture = filterable(this.activeObject());
    if (picture) setFilters(this, picture, without(picture, new Set(['CutOut'])), true);
  },
  async setPaintedLook(styleId, strength = 1) {
    const picture = filterable(this.activeObject());
    if (!picture) return NO_PICTURE;
    const { paint } = this.platform;
    if (!paint) return 'Painterly styles need the desktop app.';
    const source = sourceOf(picture);
    const [width, height] = paintedSize(source);
    const rgb = rgbOf(source, width, height);
    if (!rgb) return 'This picture cannot be read, so it cannot be painted.';
    const answer = await paint(rgb, width, height, styleId);
    if (!('rgb' in answer)) {
      if (answer.error === 'not-installed') return 'Install Painterly styles first (Settings › AI models).';
      return `Could not paint the picture: ${answer.error || 'no answer'}`;
    }
    return await this.whenHere(loadPicture(paintedAddress(answer.rgb, width, height, 0.9)), (image) => {
      const there = stillThere(this, picture);
      if (!image) return 'Could not paint the picture.';
      const painted = new Painted({ style: styleId, strength, image });
      if (there) setFilters(this, there, [painted, ...without(there, PAINTS)], true);
    });
  },
  setPaintedStrength(strength, commit = true) {
    const picture = filterable(this.activeObject());
    const painted = picture?.filters.find((filter) => filter instanceof Painted);
    if (!picture || !painted) return;
    painted.strength = strength;
    setFilters(this, picture, picture.filters, commit);
  },
  async paintPreview(small, styleId) {
    const { width, height } = small;
    const rgb = rgbOf(small, width, height);
    const answer = rgb && (await this.platform.paint?.(rgb, width, height, styleId).catch(() => null));
    return answer && 'rgb' in answer ? paintedAddress(answer.rgb, width, height, 0.85) : undefined;
  },
};

export const modelLooks: BridgeGroup = { install: (bridge) => Object.assign(bridge, operations) };
