import type { Handlers, MockupChannels } from '@vantelle/host-bridge';
import { untilWritten } from '../../exports/running-export.ts';
import type { HostContext } from '../../base/context.ts';
import type { DrawingQueue } from '../designs/covers.ts';
import { idOf, optionsOf, textOf } from '../../base/read-arguments.ts';
import { designPicture, pageMarks, storeDesignPicture } from './design-pictures.ts';
import type { Mockups } from './mockup-library.ts';
import { drawFileAgain } from './draw-again.ts';
import { madeOfFiles } from './made-files.ts';
import { saveMockups } from './save-mockups.ts';

/** The channels of the mockups; pages are drawn in the queue of all page pictures. */
export const mockupHandlers = (
  host: HostContext,
  mockups: Mockups,
  queue: DrawingQueue,
): Handlers<MockupChannels> => ({
  'mockups:list': mockups.list,
  'mockups:design-picture': (page) => designPicture(host, queue, page),
  'mockups:design-asset': (source) => storeDesignPicture(host, queue, optionsOf(source)),
  'mockups:design-marks': (pages) => pageMarks(host, pages),
  'pictures:made': (refs) => madeOfFiles(host, refs),
  'pictures:draw-again': (into, ref) => drawFileAgain(host, idOf(into), textOf(ref)),
  'mockups:save': (drawn) => untilWritten(host, () => saveMockups(host, optionsOf(drawn))),
});
