/** Tells the host that the page changed. */
export class QtvDataChangedHook {
  static hook(): void {}
}
