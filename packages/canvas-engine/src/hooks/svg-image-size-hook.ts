import { FabricImage, holding, hook, once } from '../scene.ts';
import { attr } from '../svg/markup.ts';
import { type PictureRegion, pictureRegion, showsAll } from '../svg/picture-region.ts';

/** Stretches what a picture shows over its whole box, on the canvas and in an SVG alike. */
export class SvgImageSizeHook {
  static hook(): void {
    once(FabricImage, '__qtvCanvasSizedSvg', () => {
      hook(FabricImage.prototype, '_renderFill', drawRegion);
      hook(FabricImage.prototype, '_toSVG', writeRegion);
    });
  }
}

function drawRegion(
  this: FabricImage,
  own: (context: CanvasRenderingContext2D) => void,
  context: CanvasRenderingContext2D,
): void {
  const region = pictureRegion(this);
  if (!region) return own.call(this, context);
  const { element, x, y, width, height } = region;
  context.drawImage(element, x, y, width, height, -this.width / 2, -this.height / 2, this.width, this.height);
}

/** The picture, and the frame around it, whose line the library would scale with the picture. */
function writeRegion(this: FabricImage, own: () => string[]): string[] {
  const region = pictureRegion(this);
  const pieces = !region || showsAll(this, region) ? own.call(this) : regionSvg(this, region);
  if (!this.strokeUniform) return pieces;
  return pieces.map((piece) =>
    piece.startsWith('\t<rect ') ? piece.replace('<rect', '<rect vector-effect="non-scaling-stroke"') : piece,
  );
}

function regionSvg(picture: FabricImage, region: PictureRegion): string[] {
  // A stranger's record may hold anything in their place.
  const width = Number(picture.width);
  const height = Number(picture.height);
  const box = `x="${-width / 2}" y="${-height / 2}" width="${width}" height="${height}"`;
  const shown = `${region.x} ${region.y} ${region.width} ${region.height}`;
  const size = `width="${region.elementWidth}" height="${region.elementHeight}"`;
  const pieces = [
    `\t<svg ${box} viewBox="${shown}" preserveAspectRatio="none" overflow="hidden">\n`,
    '\t\t<image ',
    // The library puts the object's style here.
    'COMMON_PARTS',
    `xlink:href="${attr(picture.getSrc(true))}" ${size}></image>\n`,
    '\t</svg>\n',
  ];
  if (!picture.stroke && !picture.strokeDashArray) return pieces;
  const style = holding(picture, { fill: null }, () => picture.getSvgStyles());
  const frame = `\t<rect ${box} style="${style}" />\n`;
  return picture.paintFirst === 'fill' ? [...pieces, frame] : [frame, ...pieces];
}
