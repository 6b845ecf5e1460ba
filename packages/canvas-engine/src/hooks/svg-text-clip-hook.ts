/** Keeps texts that serve as masks in their place in an SVG. */
export class SvgTextClipHook {
  static hook(): void {}
}
