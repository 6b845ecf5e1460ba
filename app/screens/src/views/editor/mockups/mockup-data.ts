import type { SceneObject } from '@vantelle/canvas-engine';
import type { ElementRecord } from '@vantelle/design-format';
import { clampPlace, isMockupElementData } from '@vantelle/design-format/mockup/element';
import type { MockupElementData, MockupPlace } from '@vantelle/design-format/mockup/types';

/** A change of what a mockup shows; of its place, too, only a part may change. */
export type MockupChange = Partial<Omit<MockupElementData, 'place'>> & { place?: Partial<MockupPlace> };

/** What an element was drawn from, when it shows a mockup. */
export function mockupData(element?: Partial<SceneObject> | ElementRecord | null): MockupElementData | null {
  const data: unknown = element?.qtvMockup;
  return isMockupElementData(data) ? data : null;
}

export const changedData = (data: MockupElementData, change: MockupChange): MockupElementData => ({
  ...data,
  ...change,
  place: clampPlace({ ...data.place, ...change.place }),
});
