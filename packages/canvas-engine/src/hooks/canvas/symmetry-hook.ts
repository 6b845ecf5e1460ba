/** Copies an object into the other half of the page. */
export class SymmetryHook {
  static hook(): void {}
}
