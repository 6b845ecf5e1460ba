/** Lines selected objects up with each other or with the page. */
export class AlignObjectsActiveHook {
  static hook(): void {}
}
