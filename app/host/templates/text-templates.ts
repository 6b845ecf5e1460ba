import fs from 'node:fs';
import path from 'node:path';
import type {
  Handlers,
  LibraryTemplate,
  ListedTemplate,
  ReadyTemplate,
  TemplateChannels,
  TemplateLibrary,
} from '@vantelle/host-bridge';
import { APP_ASSETS } from '../../base/paths.ts';
import { textOf } from '../../base/read-arguments.ts';
import type { IncludedFonts } from '../../base/documents/included-fonts.ts';

const FOLDER = 'text-templates';

/** The fonts that a template's texts name, each once. */
const fontsIn = ({ elements }: Pick<LibraryTemplate, 'elements'>): string[] => [
  ...new Set(elements.flatMap(({ font }) => font ?? [])),
];

function cardOf(
  { size: _size, elements, thumbnail, ...card }: LibraryTemplate,
  groupName: string,
): ListedTemplate {
  const words = elements.flatMap(({ text }) => text ?? []);
  const search = [card.name, groupName, ...card.tags, ...words].join(' ').toLowerCase().replace(/\s+/g, ' ');
  return { ...card, thumbnail: `pellu://app/${FOLDER}/${thumbnail}`, search };
}

/** The text templates that come with the application. The library's file is read when it is first asked for. */
export class TextTemplates {
  readonly #fonts: IncludedFonts;
  readonly #folder: string;
  #library?: TemplateLibrary;

  constructor(fonts: IncludedFonts, assets = APP_ASSETS) {
    this.#fonts = fonts;
    this.#folder = path.join(assets, FOLDER);
  }

  list(): ReturnType<TemplateChannels['text-templates:list']> {
    const { groups, templates } = this.#read();
    const names = new Map(groups.map(({ id, name }) => [id, name]));
    return { groups, cards: templates.map((each) => cardOf(each, names.get(each.group) ?? '')) };
  }

  find(id: string): LibraryTemplate | null {
    return this.#read().templates.find((template) => template.id === id) ?? null;
  }

  /** A template's picture as a data address. */
  pictureOf({ thumbnail }: LibraryTemplate): string {
    return `data:image/webp;base64,${fs.readFileSync(path.join(this.#folder, thumbnail), 'base64')}`;
  }

  async ready(template: ReadyTemplate['template']): Promise<ReadyTemplate> {
    return { template, fonts: await this.#fonts.of(fontsIn(template)) };
  }

  #read(): TemplateLibrary {
    return (this.#library ??= JSON.parse(fs.readFileSync(path.join(this.#folder, 'library.json'), 'utf8')));
  }
}

export const textTemplateHandlers = (
  templates: TextTemplates,
): Pick<Handlers<TemplateChannels>, 'text-templates:list' | 'text-templates:get'> => ({
  'text-templates:list': () => templates.list(),
  'text-templates:get': (id) => {
    const template = templates.find(textOf(id));
    return template && templates.ready(template);
  },
});
