/** Wraps an element that carries a link in that link in SVG. */
export class SvgLinkHook {
  static hook(): void {}
}
