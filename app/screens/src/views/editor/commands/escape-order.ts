import type { IText } from '@vantelle/canvas-engine/scene';
import type { OpenPage } from '../page/open-page.ts';
import { EnteredParts } from '../page/entered-parts.ts';
import { Placing } from '../page/arranging/placing.ts';
import { Choosing } from '../page/arranging/choosing.ts';

/** What Escape ends on the board: the first that answers true has taken it. Open layers of the window and the tool in hand come before all of them. */
const ESCAPES: readonly ((page: OpenPage) => boolean)[] = [
  (page) => page.use(Placing).cancelDrag(),
  (page) => endTyping(page),
  (page) => page.use(EnteredParts).escape(),
  (page) => letGo(page),
];

/** The text stays chosen, so that its font or colour can be changed next. */
function endTyping(page: OpenPage): boolean {
  if (!page.isEditingText()) return false;
  (page.activeObject() as IText).exitEditing();
  return true;
}

function letGo(page: OpenPage): boolean {
  if (page.activeObject() === null) return false;
  page.use(Choosing).deselect();
  return true;
}

/** Ends the one thing that Escape ends now; false when there is none. */
export const takeEscape = (page: OpenPage): boolean => ESCAPES.some((take) => take(page));
