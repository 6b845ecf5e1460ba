/*
 * Puts into words, for a screen reader, what differs between two moments of the collage. A
 * computed snapshot of the project, page and choice goes to spokenChanges with a function that
 * compares an earlier snapshot to a later one, and the resulting words are shown in a status
 * paragraph. The comparison tries its cases in a fixed order and the first that fits wins, so
 * their order decides what is said when one step changes several things. An empty string means
 * there is nothing to say.
 */
import { Component, computed, inject } from '@angular/core';
import { itemBox, type CollageItem, type CollageProject } from '@vantelle/design-format/collage/index';
import { counted } from '../../controls/words-and-numbers/counted.ts';
import { spokenChanges } from '../../shared/studio/spoken-changes.ts';
import { nameOf } from './layers/item-words.ts';
import { CollageStudio } from './state/collage-studio.ts';

/**
 * The items in chosen have to be the project's own objects: changeInWords tells an untouched item
 * by identity.
 */
interface Heard {
  page: unknown;
  pages: number;
  project: CollageProject;
  chosen: readonly CollageItem[];
}

/**
 * An edit keeps the ids and so isn't another choice; the same items in another order are.
 */
const idsOf = (items: readonly CollageItem[]): string => items.map(({ id }) => id).join();

/**
 * No item, another kind and an empty frame all give undefined, so a photo counts as new against
 * each of them.
 */
const photoOf = (item: CollageItem | undefined): string | undefined =>
  item?.kind === 'frame' ? item.image?.media : undefined;

/**
 * The project must be the one that holds the items, which for deleted ones is the earlier project.
 */
function named(project: CollageProject, items: readonly CollageItem[]): string {
  const [only, ...more] = items;
  return only && !more.length ? nameOf(project, only) : counted(items.length, 'item');
}

/**
 * Goes by id, since an edited item may be another object and would otherwise count as both gone
 * and come.
 */
const without = (items: readonly CollageItem[], others: readonly CollageItem[]): CollageItem[] =>
  items.filter(({ id }) => !others.some((other) => other.id === id));

/** What has happened to the one item that is chosen. */
function changeInWords(before: Heard, { project, chosen: [only] }: Heard): string {
  const was = before.project.items.find(({ id }) => id === only?.id);
  if (!only || !was || was === only) return '';
  const name = nameOf(project, only);
  const from = itemBox(before.project, was);
  const to = itemBox(project, only);
  const place = (value: number): number => Math.round(value);
  // Size comes first, because dragging a left or upper side changes the place too. The values are
  // compared before rounding: from 10 to 10.3 across is a move, spoken as 10.
  if (from.width !== to.width || from.height !== to.height)
    return `${name} now ${place(to.width)} by ${place(to.height)} pixels`;
  if (from.x !== to.x || from.y !== to.y)
    return `${name} moved to ${place(to.x)} pixels across, ${place(to.y)} down`;
  return `${name} changed`;
}

/** What there is to say after the collage has become another; empty for nothing. */
export function spokenOfCollage(before: Heard, now: Heard): string {
  // The count goes before the page's id, as adding or deleting a page can also switch to another
  // one.
  if (before.pages !== now.pages) return now.pages > before.pages ? 'Page added' : 'Page deleted';
  // Another page has its own items, which would all sound added or deleted.
  if (before.page !== now.page) return '';
  const { items } = now.project;
  const came = without(items, before.project.items);
  const went = without(before.project.items, items);
  if (came.length && !went.length) return `${named(now.project, came)} added`;
  if (went.length && !came.length) return `${named(before.project, went)} deleted`;
  // Counts a first photo and a replaced one, but not a frame that was emptied.
  const filled = items.filter((item) => {
    const photo = photoOf(item);
    return photo && photo !== photoOf(before.project.items.find(({ id }) => id === item.id));
  });
  if (filled.length > 1 && !came.length) return `${filled.length} photos in their frames`;
  if (filled.length && !came.length) return `${named(now.project, filled)} in its frame`;
  // Stands after the changes to items, so that something added and chosen in one step is heard as
  // added.
  if (idsOf(before.chosen) !== idsOf(now.chosen))
    return now.chosen.length ? `${named(now.project, now.chosen)} chosen` : 'Nothing chosen';
  return changeInWords(before, now);
}

/** Says what is chosen in the collage, and what a key or a button did there. */
@Component({
  selector: 'pellu-collage-speech',
  template: `<p class="only-heard" role="status">{{ words() }}</p>`,
})
export class CollageSpeech {
  readonly #studio = inject(CollageStudio);
  readonly #now = computed<Heard | null>(() => {
    const project = this.#studio.project();
    const { pageId, pages, selected } = this.#studio;
    return project && { page: pageId(), pages: pages().length, project, chosen: selected() };
  });
  // What is written is heard from its field.
  protected readonly words = spokenChanges(this.#now, this.#studio.note, (before, now) =>
    this.#studio.typing() === null ? spokenOfCollage(before, now) : '',
  );
}
