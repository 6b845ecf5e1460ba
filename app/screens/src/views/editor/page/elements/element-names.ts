import { isText, type SceneObject } from '@vantelle/canvas-engine';
import { layerKind } from './selection-model.ts';

const MAX_LABEL = 40;

/** Plain shapes are stored with their kind as their name until somebody gives them another. */
export const SHAPE_NAMES: ReadonlyMap<string, string> = new Map([
  ['rect', 'Rectangle'],
  ['ellipse', 'Ellipse'],
  ['shield', 'Shield'],
  ['star', 'Star'],
]);

const kindName = (element: SceneObject): string => {
  if (element.type === 'unreadable') return 'Can’t be shown';
  if (element.videoSrc) return 'Video';
  if (element.type === 'group' && element.qtvElementType === 'group') return 'Group';
  const kind = layerKind(element.type, element.qtvElementType ?? '');
  return { text: 'Text', image: 'Picture', shape: 'Shape', none: 'Element' }[kind ?? 'none'];
};

/** The name that a person can change; null for a text, which is known by its words. */
export function nameFor(element: SceneObject): string | null {
  if (isText(element)) return null;
  const name = element.qtvName?.trim() || kindName(element);
  return element.qtvElementType === 'shape' ? (SHAPE_NAMES.get(name) ?? name) : name;
}

/** How an element is called in lists. */
export function labelFor(element: SceneObject): string {
  const name = nameFor(element);
  if (name !== null) return name;
  const words = String((element as { text?: string }).text ?? '')
    .replace(/\s+/g, ' ')
    .trim();
  return words.length > MAX_LABEL ? `${words.slice(0, MAX_LABEL - 1)}…` : words || 'Text';
}
