import fs from 'node:fs';
import path from 'node:path';
import type {
  Handlers,
  LibraryVideoTemplate,
  VideoChannels,
  VideoFontChoice,
  VideoFonts,
  VideoTemplateCard,
  VideoTemplateLibrary,
} from '@vantelle/host-bridge';
import type { Vault } from '@vantelle/vault';
import { studioFonts } from '../../base/documents/studio-fonts.ts';
import { APP_ASSETS } from '../../base/paths.ts';
import { textOf, textsOf } from '../../base/read-arguments.ts';
import type { IncludedFonts } from '../../base/documents/included-fonts.ts';

const FOLDER = 'video-templates';

const cardOf = (template: LibraryVideoTemplate): VideoTemplateCard => {
  const { id, name, group, kind, tags, description, keywords, aspectRatio, duration } = template;
  const { visualStyle, animationStyle, mediaTypes, added, thumbnail, project } = template;
  return {
    id,
    name,
    group,
    kind,
    tags,
    description,
    keywords,
    aspectRatio,
    duration,
    visualStyle,
    animationStyle,
    mediaTypes,
    ...(added && { added }),
    thumbnail: `pellu://app/${FOLDER}/${thumbnail}`,
    scenes: project.scenes.length,
  };
};

/** The video templates that come with the application, and the fonts of videos. The library's file is read when it is first asked for. */
export class VideoTemplates {
  readonly #vault: Vault;
  readonly #included: IncludedFonts;
  readonly #file: string;
  #library?: VideoTemplateLibrary;

  constructor(vault: Vault, included: IncludedFonts, assets = APP_ASSETS) {
    this.#vault = vault;
    this.#included = included;
    this.#file = path.join(assets, FOLDER, 'library.json');
  }

  list(): ReturnType<VideoChannels['video:templates']> {
    const { groups, templates } = this.#read();
    return {
      groups: groups.map(({ id, name, description }) => ({ id, name, description })),
      cards: templates.map(cardOf),
    };
  }

  find(id: string): ReturnType<VideoChannels['video:template']> {
    const found = this.#read().templates.find((template) => template.id === id);
    return found ? { project: found.project, fonts: this.fonts(found.fonts) } : null;
  }

  fonts(keys: readonly string[]): VideoFonts {
    return studioFonts(this.#vault, this.#included, keys);
  }

  async fontChoices(): Promise<VideoFontChoice[]> {
    await this.#included.all();
    const fonts = this.#included.listed();
    const held = this.#vault.includedFonts(fonts.map(({ sha256 }) => sha256));
    return fonts.map(({ key, name, weight, style, sha256 }) => {
      const family = held.get(sha256)?.family;
      return { key, name, weight, style, ...(family && { family }) };
    });
  }

  #read(): VideoTemplateLibrary {
    if (!this.#library && !fs.existsSync(this.#file))
      throw new Error(
        'This copy of the application comes without video templates. Begin with an empty video.',
      );
    return (this.#library ??= JSON.parse(fs.readFileSync(this.#file, 'utf8')));
  }
}

export const videoTemplateHandlers = (
  templates: VideoTemplates,
): Omit<Handlers<VideoChannels>, 'video:media-urls' | 'video:cover'> => ({
  'video:templates': () => templates.list(),
  'video:template': (id) => templates.find(textOf(id)),
  'video:fonts': (keys) => templates.fonts(textsOf(keys)),
  'video:font-choices': () => templates.fontChoices(),
});
