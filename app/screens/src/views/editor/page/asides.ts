import type { SceneObject } from '@vantelle/canvas-engine';
import { holding, type IText } from '@vantelle/canvas-engine/scene';
import type { BoardPage } from './board-page.ts';

/** Work on elements as if they were chosen, while the person's own choice stays. */
export interface Aside {
  elements: readonly SceneObject[];
  /** Settles when what was waited for may go on the page; rejects when it came too late. */
  free?(): Promise<void>;
  /** Runs after each part of the work, within its step. */
  then?(): void;
}

/** The field behind a text that is being typed gets the words that the text has now, with the cursor within them. */
function typeOn(text: IText): void {
  const field = text.hiddenTextarea;
  if (!field || field.value === text.text) return;
  field.value = text.text;
  const end = text.graphemeSplit(text.text).length;
  const [from, to] = [text.selectionStart, text.selectionEnd].map((place) => Math.min(place, end));
  text.setSelectionStart(from!);
  text.setSelectionEnd(to!);
}

/** Does one part of such work, which waits for nothing, as a step of its own. */
export function doAside<Result>(
  page: BoardPage,
  aside: Aside,
  alone: (work: () => Result) => Result,
  work: () => Result,
): Result {
  // The words that were typed until now are the person's own step.
  if (page.isEditingText()) page.commit();
  const chosen = page.eachTarget();
  // Chosen with others, an element counts its place from theirs.
  const isShared = chosen.length > 1 && aside.elements.some((element) => chosen.includes(element));
  if (isShared) page.chooseElements([]);
  const typed = (aside.elements as readonly IText[]).filter(({ isEditing }) => isEditing);
  page.aside = aside;
  try {
    return alone(() => {
      // The change is meant for all letters, whichever are selected.
      const result = typed[0] ? holding(typed[0], { isEditing: false }, work) : work();
      aside.then?.();
      return result;
    });
  } finally {
    page.aside = null;
    typed.forEach(typeOn);
    if (isShared) page.chooseElements(chosen.filter(({ canvas }) => canvas === page.canvas));
    else page.readChoice();
  }
}
