/** Repeats an object in rows and columns. */
export class AddGridHook {
  static hook(): void {}
}
