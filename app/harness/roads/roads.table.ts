import type { HostContext } from '../../base/context.ts';
import type { Choices } from '../given-answers.ts';
import type { Hand } from '../hand.ts';

/** What a road works with. It makes designs of its own, and begins and ends on the home. */
export interface RoadTools {
  host: HostContext;
  hand: Hand;
  /** Every export goes there without a question. */
  folder: string;
  /** What dialogs are answered: the road puts the files here that it adds. */
  choices: Choices;
  check(label: string, ok: boolean, detail?: string): void;
}

export interface RoadRow {
  name: string;
  /** The switch that runs this road alone; `command-line.ts` lists it, too. */
  only?: `--${string}-only`;
  /** A road that takes longer has failed. */
  seconds: number;
  load(): Promise<(tools: RoadTools) => Promise<void>>;
}

/** The ways through the application that `--selftest` goes; each is a file beside this one. */
export const ROADS: readonly RoadRow[] = [
  { name: 'card', seconds: 60, load: async () => (await import('./card.ts')).cardRoad },
  {
    name: 'files',
    only: '--files-only',
    seconds: 60,
    load: async () => (await import('./files.ts')).filesRoad,
  },
  {
    name: 'deleted photo',
    seconds: 60,
    load: async () => (await import('./deleted-photo.ts')).deletedPhotoRoad,
  },
  { name: 'imports', seconds: 60, load: async () => (await import('./imports.ts')).importsRoad },
  { name: 'listing', seconds: 90, load: async () => (await import('./listing.ts')).listingRoad },
  {
    name: 'prices',
    only: '--prices-only',
    seconds: 150,
    load: async () => (await import('./prices.ts')).pricesRoad,
  },
  {
    name: 'set',
    only: '--set-only',
    seconds: 240,
    load: async () => (await import('./set.ts')).setRoad,
  },
  {
    name: 'collage',
    only: '--collage-only',
    seconds: 60,
    load: async () => (await import('./collage.ts')).collageRoad,
  },
  {
    name: 'video',
    only: '--video-only',
    seconds: 90,
    load: async () => (await import('./video.ts')).videoRoad,
  },
  {
    name: 'mockup',
    only: '--mockups-only',
    seconds: 60,
    load: async () => (await import('./mockup.ts')).mockupRoad,
  },
  {
    name: 'share',
    only: '--share-only',
    seconds: 90,
    load: async () => (await import('./share.ts')).shareRoad,
  },
  {
    name: 'link',
    only: '--link-only',
    seconds: 180,
    load: async () => (await import('./link.ts')).linkRoad,
  },
  {
    name: 'template',
    only: '--template-only',
    seconds: 90,
    load: async () => (await import('./template.ts')).templateRoad,
  },
  {
    name: 'phone',
    only: '--phone-only',
    seconds: 90,
    load: async () => (await import('./phone.ts')).phoneRoad,
  },
  {
    name: 'keyboard',
    only: '--keyboard-only',
    seconds: 60,
    load: async () => (await import('./keyboard.ts')).keyboardRoad,
  },
  { name: 'purchase', seconds: 60, load: async () => (await import('./purchase.ts')).purchaseRoad },
];
