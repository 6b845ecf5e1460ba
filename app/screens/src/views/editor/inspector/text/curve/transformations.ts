import type { OpenPage } from '../../../page/open-page.ts';
import type { TextStyle } from '../../../page/letters/typography.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';

export type Bent = Pick<TextStyle, 'curved' | 'path'>;

export type TransformationValue = number | boolean | string;

/** Something that can be set about a bent text. */
export type TransformationControl = {
  key: string;
  label: string;
  /** Where a reset leads back to. */
  usual: TransformationValue;
  read(text: Bent): TransformationValue;
  write(page: OpenPage, text: Bent, value: TransformationValue, how?: Ending): void;
} & (
  | { kind: 'number'; min: number; max: number; unit?: string }
  | { kind: 'switch' }
  | { kind: 'choice'; options: readonly { value: string; label: string }[] }
);

/** A way in which the letters of a text can run. */
export interface Transformation {
  id: string;
  label: string;
  hint: string;
  /** Known on texts that have it, but no longer offered. */
  legacy?: true;
  /** A handle on the page shapes it too. */
  handle?: true;
  controls: readonly TransformationControl[];
  active(text: Bent): boolean;
  /** Takes back what can be changed about it on the page only. */
  reset?(page: OpenPage): void;
  /** Gives it to the chosen text. */
  enable(page: OpenPage): Promise<void>;
}
