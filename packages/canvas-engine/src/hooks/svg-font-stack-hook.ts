/** Writes each family of a font stack into SVG by itself. */
export class SvgFontStackHook {
  static hook(): void {}
}
