/** Finds objects by id, and what masks cut out. */
export class GetItemHook {
  static hook(): void {}
}
