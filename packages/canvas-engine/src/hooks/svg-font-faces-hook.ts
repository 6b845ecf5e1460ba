/** Lets the font faces of an SVG reach the texts in tiled objects. */
export class SvgFontFacesHook {
  static hook(): void {}
}
