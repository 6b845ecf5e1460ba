import type { DesignTool, OPEN_DOCUMENT, ToolAnswer } from '@vantelle/host-bridge';
import { addIllustration, searchIllustrations } from './art-tools.ts';
import { deleteElement, moveElement } from './element-tools.ts';
import { listFonts } from './fonts.ts';
import { setText } from './new-words.ts';
import type { PageCall } from './page-call.ts';
import { addPage, goToPage, preview, undo } from './page-tools.ts';
import { addPhoto, searchPhotos } from './photo-tools.ts';
import { addImage, replaceImage, setBackground } from './picture-tools.ts';
import { addText, styleElement } from './text-tools.ts';

export interface PageTool {
  /** Refuses with a whole sentence before anything has changed. */
  run(call: PageCall): ToolAnswer | Promise<ToolAnswer>;
  /** `changes`: only the page that the assistant knows. `reads`: the assistant knows the open page from now on. */
  does?: 'changes' | 'reads' | 'both';
}

/** What each tool does with the open design. */
export const PAGE_TOOLS: Readonly<Record<DesignTool | typeof OPEN_DOCUMENT, PageTool>> = {
  _design: { run: ({ page }) => ({ id: page.store.document()!.id }), does: 'changes' },
  get_design: { run: (call) => call.facts(), does: 'reads' },
  go_to_page: { run: goToPage, does: 'reads' },
  set_text: { run: setText, does: 'changes' },
  style_element: { run: styleElement, does: 'changes' },
  move_element: { run: moveElement, does: 'changes' },
  add_text: { run: addText, does: 'changes' },
  add_image: { run: addImage, does: 'changes' },
  replace_image: { run: replaceImage, does: 'changes' },
  set_background: { run: setBackground, does: 'changes' },
  search_illustrations: { run: searchIllustrations },
  add_illustration: { run: addIllustration, does: 'changes' },
  search_photos: { run: searchPhotos },
  add_photo: { run: addPhoto, does: 'changes' },
  add_page: { run: addPage, does: 'both' },
  delete_element: { run: deleteElement, does: 'changes' },
  list_fonts: { run: listFonts },
  preview: { run: preview },
  undo: { run: undo, does: 'changes' },
};
