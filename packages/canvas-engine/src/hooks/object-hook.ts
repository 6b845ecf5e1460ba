/** Sets the defaults that every object starts with, and gives objects and pictures their operations. */
export class ObjectHook {
  static hook(): void {}
}
