/** Selects objects by id. */
export class SelectObjectHook {
  static hook(): void {}
}
