import type { TextTemplate } from '@vantelle/design-format/text-template';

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
