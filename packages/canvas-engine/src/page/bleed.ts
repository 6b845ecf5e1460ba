import type { SceneCanvas } from '../contracts.ts';
import { pageSize } from '../maths.ts';
import { Group, Line } from '../scene.ts';

export interface BleedOptions {
  /** Whether the lines show. */
  bleed: boolean;
  /** Their distance from the page's edges, in page units. */
  bleedValue: number;
}

/** Four lines that show where the page will be cut. They are never saved or exported. */
export class Bleed {
  private options: BleedOptions = { bleed: false, bleedValue: 0 };
  private group: Group | undefined;

  setBleedOptions(options: BleedOptions): void {
    this.options = options;
  }

  /** Shows or removes the lines, as the options say. */
  toggle(canvas: SceneCanvas): void {
    if (this.group) canvas.remove(this.group);
    this.group = undefined;
    if (this.options.bleed) this.draw(canvas);
  }

  draw(canvas: SceneCanvas): void {
    const { width, height } = pageSize(canvas);
    const inset = this.options.bleedValue;
    const ends: [number, number, number, number][] = [
      [inset, 0, inset, height],
      [width - inset, 0, width - inset, height],
      [0, inset, width, inset],
      [0, height - inset, width, height - inset],
    ];
    this.group = new Group(
      ends.map((points) => new Line(points, { stroke: '#000' })),
      { id: 'bleed-line-group', excludeFromExport: true, selectable: false, evented: false },
    );
    canvas.add(this.group);
    this.bringToFront();
  }

  bringToFront(): void {
    if (this.group) this.group.canvas?.bringObjectToFront(this.group);
  }
}
