/** Tells the host that something is on its way. */
export class LoadingHook {
  static hook(): void {}
}
