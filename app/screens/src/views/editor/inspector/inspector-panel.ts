import type { Type } from '@angular/core';
import type { SelectionModel } from '../page/elements/selection-model.ts';
import type { Services } from '../../../services/host/services.ts';
import type { IconName } from '../../../controls/icons/icons.ts';

/** What the inspector is about: the page while nothing is chosen, one element, or several. */
export type Subject = 'page' | 'text' | 'image' | 'shape' | 'several';

/** One thing that can be changed about what is chosen: a row of the overview, and the panel that it opens. */
export interface InspectorPanel {
  /** Whoever opens a panel names its subject and its key. */
  subject: Exclude<Subject, 'several'>;
  key: string;
  /** The row's words and the panel's heading. */
  title: string;
  /** What the row says while the pointer rests on it. */
  tip?: string;
  icon: IconName;
  /** Rows with the same number stand together, with a line between the groups. */
  group: number;
  /** It may open for several chosen elements too. */
  several?: boolean;
  /** Whether the element can take it now; always, when left out. */
  allowed?(chosen: SelectionModel, get: Services): boolean;
  /** What is set now, in a word or two. */
  value?(chosen: SelectionModel, get: Services): string;
  /** The font that the value is shown in, where it names one. */
  font?(chosen: SelectionModel): string | undefined;
  /** The value is a setting in use, which the row shows in the accent colour. */
  inUse?(chosen: SelectionModel, get: Services): boolean;
  /** What people should know about it now; a line under the row. */
  note?(chosen: SelectionModel): string | null;
  /** A small control that stands in the row in place of the value. */
  control?(): Promise<Type<unknown>>;
  /** Without a panel, the row only holds its control. */
  load?(): Promise<Type<unknown>>;
}
