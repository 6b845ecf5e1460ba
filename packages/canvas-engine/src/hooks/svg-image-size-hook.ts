import { FabricImage, holding, hook, once } from '../scene.ts';
import { attr } from '../svg/markup.ts';
import { pictureRegion, showsAll } from '../svg/picture-region.ts';

/** Stretches what a picture shows over its whole box, on the canvas and in an SVG alike. */
export class SvgImageSizeHook {
  static hook(): void {
    once(FabricImage, '__qtvCanvasSizedSvg', () => {
      hook(FabricImage.prototype, '_renderFill', drawRegion);
      hook(FabricImage.prototype, '_toSVG', writeRegion);
    });
  }
}

function drawRegion(this: FabricImage, own: () => void, context: CanvasRenderingContext2D): void {
  const region = pictureRegion(this);
  if (!region) return own.call(this);
  const { element, x, y, width, height } = region;
  context.drawImage(element, x, y, width, height, -this.width / 2, -this.height / 2, this.width, this.height);
}

function writeRegion(this: FabricImage, own: () => string[]): string[] {
  const region = pictureRegion(this);
  if (!region || showsAll(this, region)) return own.call(this);
  const box = `x="${-this.width / 2}" y="${-this.height / 2}" width="${this.width}" height="${this.height}"`;
  const shown = `${region.x} ${region.y} ${region.width} ${region.height}`;
  const picture = [
    `\t<svg ${box} viewBox="${shown}" preserveAspectRatio="none" overflow="hidden">\n`,
    '\t\t<image ',
    // The library puts the object's style here.
    'COMMON_PARTS',
    `xlink:href="${attr(this.getSrc(true))}" width="${region.elementWidth}" height="${region.elementHeight}"></image>\n`,
    '\t</svg>\n',
  ];
  if (!this.stroke && !this.strokeDashArray) return picture;
  const style = holding(this, { fill: null }, () => this.getSvgStyles());
  const outline = `\t<rect ${box} style="${style}" />\n`;
  return this.paintFirst === 'fill' ? [...picture, outline] : [outline, ...picture];
}
