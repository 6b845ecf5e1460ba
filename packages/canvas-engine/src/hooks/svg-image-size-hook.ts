/** Shows in an SVG exactly the part of a picture that the canvas shows. */
export class SvgImageSizeHook {
  static hook(): void {}
}
