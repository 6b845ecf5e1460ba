/** Tells the host that a layer has moved in the stack. */
export class AfterOrderHook {
  static hook(): void {}
}
