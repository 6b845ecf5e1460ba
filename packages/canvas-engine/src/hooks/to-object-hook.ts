import { STORED_KEYS } from '../element-record.ts';
import { BaseFabricObject, FabricObject } from '../scene.ts';

/** Writes the application's keys into every element record, nested ones included. */
export class ToObjectHook {
  static hook(): void {
    BaseFabricObject.customProperties = [...STORED_KEYS];
    // The library reads these keys and those of the object's class, which inherits them: they would be read twice.
    FabricObject.customProperties = [];
  }
}
