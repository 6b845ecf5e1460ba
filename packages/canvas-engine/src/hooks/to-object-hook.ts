import { STORED_KEYS } from '../element-record.ts';
import { BaseFabricObject } from '../scene.ts';

/** Writes the application's keys into every element record, nested ones included. */
export class ToObjectHook {
  static hook(): void {
    BaseFabricObject.customProperties = [...STORED_KEYS];
  }
}
