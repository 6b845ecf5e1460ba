import { WORK_KEYS } from '../../../services/open-work/work-keys.ts';
import type { Command } from '../../../services/shortcuts/command.ts';
import { MediaLibrary } from '../page/incoming/media-library.ts';
import { ARRANGING } from './arranging.ts';
import { DESIGN } from './design.ts';
import { EDITING } from './editing.ts';
import { LETTERING } from './lettering.ts';
import { SELECTING } from './selecting.ts';
import { VIEW } from './view.ts';

/** What follows a paste at once, such as undo or delete, comes after it. */
const inTurn = (command: Command): Command => ({
  ...command,
  run: (get) => get(MediaLibrary).afterPaste(() => command.run(get)),
});

/** Every command of the editor that has a key, in the order in which the help lists them. A feature adds its own list here. */
export const EDITOR_COMMANDS: readonly Command[] = [
  ...WORK_KEYS,
  ...DESIGN,
  ...EDITING,
  ...LETTERING,
  ...SELECTING,
  ...ARRANGING,
  ...VIEW,
].map(inTurn);
