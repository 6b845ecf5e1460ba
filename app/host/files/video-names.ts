import { list, projectsOf, record } from '@vantelle/design-format';
import type { AssetRow, Vault } from '@vantelle/vault';
import { textOf } from '../../base/read-arguments.ts';
import { CLIP_TYPES, SOUND_TYPES } from './media-types.ts';

/** Names that say nothing of a file. */
const GENERIC = /^(?:sound|media|audio|clip|video)(?:\.[a-z0-9]{1,5})?$/i;

interface NamedMedia {
  ref: string;
  name: string;
}

/** What files are called; clips and sounds without a name of their own have the one that studios’ projects give them. */
export class VideoNames {
  readonly #vault: Vault;
  /** The media of each design that was looked at. */
  readonly #media = new Map<string, NamedMedia[]>();

  constructor(vault: Vault) {
    this.#vault = vault;
  }

  nameOf({ hash, ext, name }: Pick<AssetRow, 'hash' | 'ext' | 'name'>): string | null {
    if (name) return name;
    if (ext === 'gif' || !(ext in CLIP_TYPES || ext in SOUND_TYPES)) return null;
    const media = this.#vault.designsUsing(hash).flatMap(({ id }) => this.#mediaOf(id));
    const names = media.filter(({ ref }) => ref.endsWith(`${hash}.${ext}`)).map((found) => found.name);
    const telling = new Set(names.filter((found) => found && !GENERIC.test(found)));
    return telling.size === 1 ? [...telling][0]! : null;
  }

  #mediaOf(designId: string): NamedMedia[] {
    const known = this.#media.get(designId);
    if (known) return known;
    const media = this.#readMedia(designId);
    this.#media.set(designId, media);
    return media;
  }

  #readMedia(designId: string): NamedMedia[] {
    try {
      const projects = projectsOf(this.#vault.get(designId)?.document ?? {});
      const media = projects.flatMap(({ project }) => list(record(project).media));
      return media.map(record).map(({ ref, name }) => ({
        ref: textOf(ref).toLowerCase(),
        name: textOf(name).trim(),
      }));
    } catch {
      // A design that can't be read names nothing.
      return [];
    }
  }
}
