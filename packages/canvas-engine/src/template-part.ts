import type { SceneObject } from './contracts.ts';

/** What an element knows of the template that it was placed with. */
export interface TemplatePart {
  template: string;
  /** How many lines a text had then. */
  lines?: number;
  /** How far its further lines have moved the parts below it. */
  moved?: number;
}

export const partOf = ({ qtvStyles }: Pick<SceneObject, 'qtvStyles'>): TemplatePart | undefined =>
  qtvStyles?.part as TemplatePart | undefined;

/** Whether elements are parts of one and the same template. */
export function isOneTemplate(elements: readonly SceneObject[]): boolean {
  const template = elements[0] && partOf(elements[0])?.template;
  return template !== undefined && elements.every((one) => partOf(one)?.template === template);
}
