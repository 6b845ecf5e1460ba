/** Finds an object's place in the stack. */
export class GetIndexByIdHook {
  static hook(): void {}
}
