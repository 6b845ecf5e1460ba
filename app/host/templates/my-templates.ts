/*
 * Answers the channels for the templates and elements that a person keeps, from two stores under
 * the vault's root. Lists give small cards, and the content follows only when one entry is asked
 * for. The template store holds two forms of entry: copies from the app's library, which have a
 * "template", and designs saved from a window, which have "objects". The code tells them apart by
 * which of these fields is there.
 */
import type { KeptElements, KeptEntry } from '@vantelle/design-format/templates/kept-elements';
import type { Handlers, KeptCard, NewKept, TemplateChannels } from '@vantelle/host-bridge';
import { KeptStore, type Vault } from '@vantelle/vault';
import { optionsOf, textOf } from '../../base/read-arguments.ts';
import type { TextTemplates } from './text-templates.ts';

/** The day of a moment on this computer's calendar: "2026-12-23". */
const dayOf = (moment: number): string => new Date(moment).toLocaleDateString('sv');

/**
 * "from" is set only for a copy from the library, and "added" is left out when the entry has no
 * time of creation.
 */
const cardOf = (entry: KeptEntry): KeptCard => ({
  id: entry.id,
  name: entry.name,
  group: 'mine',
  thumbnail: entry.thumbnail,
  ...('template' in entry && entry.from && { from: entry.from }),
  ...(entry.createdAt && { added: dayOf(entry.createdAt) }),
});

const cardOrNull = (entry: KeptEntry | null): KeptCard | null => entry && cardOf(entry);

/**
 * Picks out the content alone, so that the entry's id, name and thumbnail don't go along with it.
 */
const elementsOf = ({ objects, size, page }: KeptElements): KeptElements => ({ objects, size, page });

/** Keeps what a window sends, with deleted files in it. Its fonts may have come with a design: they stay when that one goes. */
function save(vault: Vault, store: KeptStore, sent: unknown): KeptCard {
  const { name, objects, size, page, thumbnail } = optionsOf(sent);
  // First of all: what is kept without its photos, since the disk is full, would stay so.
  vault.takeFromBin(JSON.stringify(objects) ?? '');
  const entry = store.save({ name: textOf(name), objects, size, page, thumbnail } as NewKept);
  // Comes after the save and reads the objects from the stored entry, so a save that fails holds
  // on to no fonts.
  vault.keepFonts((entry as KeptElements).objects);
  return cardOf(entry);
}

function copyFromLibrary(store: KeptStore, templates: TextTemplates, from: string): KeptCard {
  // An earlier copy is looked for first, so asking twice gives the same card, even if the library
  // no longer has the template.
  const known = store.list().find((entry) => 'template' in entry && entry.from === from);
  if (known) return cardOf(known);
  const template = templates.find(from);
  if (!template) throw new Error('That template is not in this version of the app.');
  return cardOf(store.add({ from, template, name: template.name, thumbnail: templates.pictureOf(template) }));
}

function remove(store: KeptStore, id: unknown): true {
  store.remove(textOf(id));
  return true;
}

/**
 * The channel names that begin with "my-". The handlers below must cover them all, so a new one
 * without a handler fails the type check.
 */
type Mine = Extract<keyof TemplateChannels, `my-${string}`>;

/** The templates and elements that people keep for themselves. */
export function myTemplateHandlers(
  vault: Vault,
  library: TextTemplates,
): Pick<Handlers<TemplateChannels>, Mine> {
  // Both stores have the same root, and the kind keeps them apart: an id from one is to be looked
  // up in that one only.
  const templates = new KeptStore(vault.root, 'template');
  const elements = new KeptStore(vault.root, 'element');
  return {
    'my-templates:list': () => templates.list().map(cardOf),
    'my-templates:save': (entry) => save(vault, templates, entry),
    'my-templates:copy': (id) => copyFromLibrary(templates, library, textOf(id)),
    'my-templates:get': (id) => {
      const entry = templates.get(textOf(id));
      // A missing entry is passed on as it is. A copy from the library is made ready together with
      // its fonts, while a saved design gives its objects, size and page.
      return entry && ('template' in entry ? library.ready(entry.template) : elementsOf(entry));
    },
    'my-templates:rename': (id, name) => cardOrNull(templates.rename(textOf(id), textOf(name))),
    'my-templates:remove': (id) => remove(templates, id),
    'my-elements:list': () => elements.list().map(cardOf),
    'my-elements:save': (entry) => save(vault, elements, entry),
    'my-elements:get': (id) => {
      const entry = elements.get(textOf(id));
      // The check also narrows the type: an entry without objects is answered with null.
      return entry && 'objects' in entry ? elementsOf(entry) : null;
    },
    'my-elements:rename': (id, name) => cardOrNull(elements.rename(textOf(id), textOf(name))),
    'my-elements:duplicate': (id) => cardOrNull(elements.duplicate(textOf(id))),
    'my-elements:remove': (id) => remove(elements, id),
  };
}
