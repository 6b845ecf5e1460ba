/*
 * Defines the wording shared by decorated looks and stacks it as two lines. Only the main line is
 * fitted; the small one keeps size 54, and accent is left to callers.
 */
import { type Block, text, vstack } from '../../dsl/index.ts';

/** What every decorated template says. */
export interface Words {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  ink?: string;
  accent?: string;
}

/** The words without their decoration. */
export const wordsOf = (
  { main, sub, fonts: [face, small] }: Words,
  ink: string,
  fit = 620,
  maxSize = 260,
): Block =>
  vstack(
    [
      text(main, face, { fit, maxSize, lineHeight: 1.12, color: ink }),
      text(sub, small, { size: 54, track: 60, color: ink }),
    ],
    { gap: 40 },
  );
