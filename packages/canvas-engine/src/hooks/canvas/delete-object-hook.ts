/** Deletes objects together with what belongs to them. */
export class DeleteObjectHook {
  static hook(): void {}
}
