import type { SceneRecord } from '@vantelle/canvas-engine/canvas-helper';
import type { Page } from '@vantelle/design-format';
import { clamp } from '../../../controls/rounding.ts';
import { resizePages, type PixelSize } from '../../../services/open-work/page-edits.ts';
import { isLongPath, textOfPath } from './path-texts.ts';

type Snapshot = SceneRecord & { size: PixelSize };

/** How the snapshot of a page of this size begins. */
const head = ({ width, height }: PixelSize): string =>
  JSON.stringify({ size: { width, height } }).slice(0, -1);

/** Stands for a long path while the rest of its page is written. */
const PATH = crypto.randomUUID();

/** A page as a step keeps it: as one text, with the size that it has. */
export function snapshotOf(scene: SceneRecord, { width, height }: PixelSize): string {
  const paths: string[] = [];
  const objects = scene.objects.map((element) => {
    if (!isLongPath(element.path)) return element;
    paths.push(textOfPath(element.path));
    return { ...element, path: PATH };
  });
  const text = JSON.stringify({ size: { width, height }, ...scene, objects });
  const [start, ...rest] = paths.length ? text.split(`"${PATH}"`) : [text];
  return rest.reduce((page, part, index) => page + paths[index]! + part, start!);
}

/** What the snapshot's page has on the canvas. */
export function sceneOf(snapshot: string): SceneRecord {
  const { size: _size, ...scene } = JSON.parse(snapshot) as Snapshot;
  return scene;
}

/** The snapshot for a design that has another size by now. */
export function fitSnapshot(snapshot: string, to: PixelSize): string {
  if (snapshot.startsWith(head(to))) return snapshot;
  const { size, objects, ...scene } = JSON.parse(snapshot) as Snapshot;
  const page = { ...scene, page_num: 1, elements: objects } as Page;
  const [{ elements, backgroundImage }] = resizePages([page], size, to, true) as [Page];
  return snapshotOf({ ...scene, objects: elements, backgroundImage }, to);
}

/** How far apart two numbers may be that stand for the same: a scale or an opacity far less than a length in pixels. */
const tolerance = (value: number): number => clamp(Math.abs(value) / 1000, 0.001, 0.1);

function isAlike(one: unknown, other: unknown): boolean {
  if (typeof one === 'number' && typeof other === 'number') return Math.abs(one - other) <= tolerance(one);
  if (typeof one !== 'object' || typeof other !== 'object' || !one || !other) return one === other;
  const [fields, others] = [new Map(Object.entries(one)), new Map(Object.entries(other))];
  return (
    fields.size === others.size && fields.entries().every(([key, value]) => isAlike(value, others.get(key)))
  );
}

/** Whether two snapshots show the same. */
export function isSamePage(one: string, other: string): boolean {
  const [first, second] = [one, other].map((snapshot) => {
    const { objects, background, backgroundImage } = sceneOf(snapshot);
    return { objects, background: background || null, backgroundImage: backgroundImage ?? null };
  });
  return isAlike(first, second);
}
