/** Loads SVG pictures that state no size at a usable one, and keeps their own address. */
export class SvgIntrinsicSizeHook {
  static hook(): void {}
}
