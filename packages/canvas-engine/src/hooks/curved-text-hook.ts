/** Turns texts into curved texts and back. */
export class CurvedTextHook {
  static hook(): void {}
}
