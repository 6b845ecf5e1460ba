import { CanvasHelper } from '../canvas-helper.ts';
import type { SceneObject } from '../contracts.ts';
import { type ElementRecord, freshIds } from '../element-record.ts';
import { ElementFactory } from './element-factory.ts';
import type { ElementOptions } from './element-options.ts';

/** Makes a group from its record. */
export class Group extends ElementFactory {
  async make(options: ElementOptions): Promise<SceneObject | undefined> {
    const { group, qtvElementId, scaleX = 1, scaleY = 1 } = options;
    const record = { ...group, type: 'group', qtvElementType: 'group', qtvElementId, scaleX, scaleY };
    const [made] = await CanvasHelper.makeObjects(freshIds<ElementRecord>([structuredClone(record)]));
    return made;
  }

  async add(options: ElementOptions): Promise<SceneObject | undefined> {
    try {
      const made = await this.make(options);
      if (!made) return undefined;
      this.place(made, options.isCenter);
      this.canvas.qtvDataChanged();
      return made;
    } finally {
      this.canvas.setLoading(false);
    }
  }
}
