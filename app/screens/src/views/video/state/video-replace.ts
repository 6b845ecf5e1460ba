import { inject, Injectable } from '@angular/core';
import { findClip, type MediaEntry } from '@vantelle/design-format/video/index';
import type { VideoTemplateCard } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { overlayLabel } from '../../../shared/studio/items/overlays.table.ts';
import { ownMedia } from './media-use.ts';
import { newId } from './new-id.ts';
import { replaceCheck, replaceTarget, withKept, withReplaced, type Refusal } from './replace-media.ts';
import { overlayOf, overlayReplaceCheck, withOverlay } from './replace-overlay.ts';
import type { StudioItem } from '../../../shared/studio/items/studio-item.ts';
import { shortName, UNDO_KEYS } from '../../../shared/studio/undo-words.ts';
import { shorterNote } from './timing-notes.ts';
import { VideoFiles } from './video-files.ts';
import { VideoPlay } from './video-play.ts';
import { NO_ROOM, VideoStudio } from './video-studio.ts';

const LOCKED = 'That clip is on a locked track.';
const CHOICES = [
  { id: 'cancel', label: 'Cancel' },
  { id: 'replace', label: 'Replace', primary: true },
];
const SOUND_STAYS = 'Where it starts, how long it is, its volume and fades stay.';
const PICTURE_STAYS = 'Where it starts, how long it is, its size, movement and transition stay.';

/** Puts another file, overlay or template in the place of what is there. Each replacing is one step. */
@Injectable({ providedIn: 'root' })
export class VideoReplace {
  readonly #studio = inject(VideoStudio);
  readonly #files = inject(VideoFiles);
  readonly #play = inject(VideoPlay);
  readonly #platform = inject(PLATFORM_BRIDGE);

  /** Whether a file can take the place of what a clip shows; empty words when it can. */
  replaceCheck(id: string, entry: MediaEntry): Refusal {
    const project = this.#studio.project();
    return project ? replaceCheck(project, id, entry) : 'kind';
  }

  /** Lets a clip show another file. The note says why it can't. */
  replaceMedia(id: string, entry: MediaEntry): boolean {
    const why = this.replaceCheck(id, entry);
    if (why) return this.#refuse(why, entry);
    const before = this.#studio.project()!;
    if (!this.#studio.apply((project) => withReplaced(project, id, entry), LOCKED)) return false;
    this.#studio.select([id]);
    return this.#say(shorterNote(before, this.#studio.project()!, [id]), true);
  }

  /** A file was dropped on a clip: asks before it takes that one's place. */
  async dropOnClip(id: string, entry: MediaEntry): Promise<boolean> {
    const why = this.replaceCheck(id, entry);
    if (why) return why !== 'locked' && this.#refuse(why, entry);
    const isSound = entry.kind === 'audio';
    const track = findClip(this.#studio.project()!, id)!.track.kind;
    const sound = track === 'sfx' ? 'sound effect' : 'music';
    const answer = await this.#studio.ask({
      title: `Replace this ${isSound ? sound : 'clip'}?`,
      message: isSound ? SOUND_STAYS : PICTURE_STAYS,
      choices: CHOICES,
      swap: { clipId: id, media: entry },
    });
    return answer?.id === 'replace' && this.replaceMedia(id, entry);
  }

  /** Whether an overlay of a panel can take a clip's place; empty words when it can. */
  overlayReplaceCheck(id: string, item: StudioItem): Refusal {
    const project = this.#studio.project();
    return project ? overlayReplaceCheck(project, id, item) : 'kind';
  }

  /** An overlay was dropped on another one: asks before it takes that one's place. */
  async dropOverlayOnClip(id: string, item: StudioItem): Promise<boolean> {
    const project = this.#studio.project();
    const clip = project && overlayOf(project, id);
    const why = this.overlayReplaceCheck(id, item);
    if (!clip || why === 'locked' || why === 'kind') return false;
    const before = overlayLabel(clip);
    if (why) return this.#say(`That overlay is already ${before}.`, false);
    const answer = await this.#studio.ask({
      title: `Replace ${before} with ${item.name}?`,
      message:
        'Where it starts, how long it is, its opacity, blending, animation and fades stay. Its own settings ' +
        `(colour, density, size and the rest) start from ${item.name}'s own.`,
      choices: CHOICES,
    });
    if (answer?.id !== 'replace' || !this.#studio.apply((now) => withOverlay(now, id, item), LOCKED))
      return false;
    this.#studio.select([id]);
    return this.#say(`Replaced with ${item.name}. ${UNDO_KEYS} puts ${before} back.`, true);
  }

  /** The clip that a track's Replace button is for, or why there is none. */
  replaceTarget(trackId: string): { clip: string | null; why: string } {
    const project = this.#studio.project();
    return project ? replaceTarget(project, trackId, this.#studio.selection()) : { clip: null, why: '' };
  }

  /** Puts a template in the place of the whole video, with or without the person's files; fails for one that is gone. */
  async replaceWithTemplate(
    { id, name }: Pick<VideoTemplateCard, 'id' | 'name'>,
    keepFiles = false,
  ): Promise<boolean> {
    const read = async () => this.#platform.video?.template?.(id);
    const isDone = await this.#studio.work.whenHere(read(), (template) => {
      if (!template) throw new Error('That template is not in this version of the app.');
      return this.#studio.apply((project) => {
        const own = keepFiles ? ownMedia(project) : [];
        const media = withKept(template.project.media, own, newId);
        return { ...template.project, id: project.id, name: project.name, templateId: id, media };
      }, '');
    });
    if (!isDone) return false;
    this.#play.goToStart();
    return this.#say(`Now “${shortName(name)}” — ${UNDO_KEYS} puts your video back.`, true);
  }

  #refuse(why: Refusal, entry: MediaEntry): false {
    const name = shortName(this.#files.nameOf(entry) || 'this file');
    const words = { '': '', kind: NO_ROOM, locked: LOCKED, same: `That clip already shows ${name}.` };
    return this.#say(words[why], false);
  }

  #say<Done extends boolean>(words: string, done: Done): Done {
    this.#studio.note.set(words);
    return done;
  }
}
