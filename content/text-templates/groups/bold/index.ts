/*
 * Gathers the looks of the neighbouring modules into one group and exports it as the default.
 * Inside this module the name window means the imported look, not the browser's global.
 */
import type { GroupOfLooks } from '../../group.ts';
import { blast } from './blast.ts';
import { burst } from './burst.ts';
import { deal } from './deal.ts';
import { disc } from './disc.ts';
import { edge } from './edge.ts';
import { halves } from './halves.ts';
import { hazard } from './hazard.ts';
import { shout } from './shout.ts';
import { slab } from './slab.ts';
import { slapped } from './slapped.ts';
import { statement } from './statement.ts';
import { towers } from './towers.ts';
import { wall } from './wall.ts';
import { window } from './window.ts';

/**
 * The list has its own order, unlike the alphabetical imports, so a new look needs a place chosen
 * here.
 */
const group: GroupOfLooks = {
  id: 'bold',
  name: 'Bold & Impact',
  description: 'Heavy, high-contrast type that grabs attention.',
  looks: [
    slab,
    deal,
    wall,
    window,
    blast,
    slapped,
    halves,
    burst,
    shout,
    disc,
    towers,
    hazard,
    edge,
    statement,
  ],
};

export default group;
