/** Writes the application's keys into every element record. */
export class ToObjectHook {
  static hook(): void {}
}
