import type { KeptElements, KeptEntry } from '@vantelle/design-format/templates/kept-elements';
import type { TextTemplate } from '@vantelle/design-format/templates/text-template';
import type { LibraryFont } from './files.ts';

/** A group of the template library. */
export interface TemplateGroup {
  id: string;
  name: string;
  /** One sentence. */
  description: string;
  /** Its templates are whole pages, sorted by topic. */
  topics?: { id: string; name: string }[];
}

/** What a panel shows of a template. */
export interface TemplateCard {
  id: string;
  name: string;
  group: string;
  tags: string[];
  topic?: string;
  /** The template is a whole page. */
  fills?: true;
  /** The day it came into the library: "2026-12-23". */
  added?: string;
}

/** A template as the library keeps it. */
export interface LibraryTemplate extends TextTemplate, TemplateCard {
  fills?: true;
  /** Its picture, from the library's folder. */
  thumbnail: string;
}

/** The whole library of templates, as the application ships it. */
export interface TemplateLibrary {
  version: 1;
  groups: TemplateGroup[];
  templates: LibraryTemplate[];
}

/** A template as a panel lists it. */
export interface ListedTemplate extends TemplateCard {
  /** The address of its picture. */
  thumbnail: string;
  /** What people may type to find it, in lower case: its names, its tags and its own words. */
  search: string;
}

/** The fonts of a template, by the keys that its texts name; one that can't be had is missing. */
export type TemplateFonts = Record<string, Pick<LibraryFont, 'family' | 'name' | 'url'>>;

/** A template with what it takes to put it on a page. */
export interface ReadyTemplate {
  template: TextTemplate;
  fonts: TemplateFonts;
}

/** What a panel shows of something that the person keeps. */
export interface KeptCard extends Pick<ListedTemplate, 'id' | 'name' | 'group' | 'thumbnail' | 'added'> {
  /** The library template that it is a copy of. */
  from?: string;
}

/** Elements that the person wants to keep. */
export type NewKept = KeptElements & Pick<KeptEntry, 'name' | 'thumbnail'>;

export type TemplateChannels = {
  'text-templates:list': () => { groups: TemplateGroup[]; cards: ListedTemplate[] };
  'text-templates:get': (id: string) => ReadyTemplate | null;
  /** Newest first, here and below. */
  'my-templates:list': () => KeptCard[];
  'my-templates:save': (entry: NewKept) => KeptCard;
  /** Keeps a copy of a library template, one of each. */
  'my-templates:copy': (libraryId: string) => KeptCard;
  'my-templates:get': (id: string) => ReadyTemplate | KeptElements | null;
  'my-templates:rename': (id: string, name: string) => KeptCard | null;
  'my-templates:remove': (id: string) => true;
  'my-elements:list': () => KeptCard[];
  'my-elements:save': (entry: NewKept) => KeptCard;
  'my-elements:get': (id: string) => KeptElements | null;
  'my-elements:rename': (id: string, name: string) => KeptCard | null;
  'my-elements:duplicate': (id: string) => KeptCard | null;
  'my-elements:remove': (id: string) => true;
};

export const templateOperations = {
  textTemplates: 'text-templates:list',
  textTemplate: 'text-templates:get',
  myTemplates: {
    list: 'my-templates:list',
    save: 'my-templates:save',
    copy: 'my-templates:copy',
    get: 'my-templates:get',
    rename: 'my-templates:rename',
    remove: 'my-templates:remove',
  },
  myElements: {
    list: 'my-elements:list',
    save: 'my-elements:save',
    get: 'my-elements:get',
    rename: 'my-elements:rename',
    duplicate: 'my-elements:duplicate',
    remove: 'my-elements:remove',
  },
} as const;
