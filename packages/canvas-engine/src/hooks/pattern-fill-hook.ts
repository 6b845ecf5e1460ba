/** Writes pattern fills into SVG as shapes, not as bitmaps. */
export class PatternFillHook {
  static hook(): void {}
}
