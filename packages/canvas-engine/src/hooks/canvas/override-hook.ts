/** Keeps the selection while a colour is being picked; shuffles pictures and texts. */
export class OverrideHook {
  static hook(): void {}
}
