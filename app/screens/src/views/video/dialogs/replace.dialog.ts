import { Component, computed, effect, inject, signal } from '@angular/core';
import { findClip, type MediaEntry } from '@vantelle/design-format/video/index';
import { thisDialog } from '../../../controls/floating/dialogs/dialogs.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { Sheet } from '../../../controls/floating/sheet.component.ts';
import { BACKDROP_GROUPS } from '../../../shared/studio/items/backdrops.table.ts';
import { EFFECT_GROUPS, MUSIC_GROUPS } from '../../../shared/studio/items/sounds.table.ts';
import { MediaCard } from '../media/media-card.component.ts';
import { MediaTile } from '../media/media-tile.component.ts';
import { OwnSounds } from '../media/own-sounds.component.ts';
import { ItemGroups } from '../panels/item-groups.component.ts';
import { SoundGroups } from '../panels/sound-groups.component.ts';
import { hasMedia } from '../state/replace-media.ts';
import { ownMedia } from '../state/media-use.ts';
import { VideoIntake } from '../state/video-intake.ts';
import { VideoReplace } from '../state/video-replace.ts';
import { VideoStudio } from '../state/video-studio.ts';

const NOUNS = { image: 'this photo', gif: 'this GIF', video: 'this clip', audio: 'this music' } as const;

const PICTURE_UPLOADS = [
  { kind: 'clip', icon: 'video', label: 'Upload a clip…' },
  { kind: 'image', icon: 'image', label: 'Upload a photo…' },
] as const;
const SOUND_UPLOADS = [{ kind: 'audio', icon: 'audio', label: 'Upload an audio file…' }] as const;

/** Lets the person choose another file for a clip. */
@Component({
  selector: 'pellu-video-replace',
  imports: [Icon, ItemGroups, MediaCard, MediaTile, OwnSounds, Sheet, SoundGroups],
  templateUrl: './replace.dialog.html',
  styleUrl: './replace.dialog.css',
})
export class ReplaceDialog {
  readonly dialog = thisDialog();
  readonly #studio = inject(VideoStudio);
  readonly #intake = inject(VideoIntake);
  readonly #replace = inject(VideoReplace);
  /** The clip stays the same, whatever is chosen on the timeline meanwhile. */
  readonly #id = this.#studio.replacing() ?? '';
  readonly #found = computed(() => {
    const project = this.#studio.project();
    return project && findClip(project, this.#id);
  });
  protected readonly clip = computed(() => {
    const clip = this.#found()?.clip;
    return clip && hasMedia(clip) ? clip : null;
  });
  protected readonly media = computed(() => this.#studio.project()?.media ?? []);
  protected readonly current = computed(() => this.media().find(({ id }) => id === this.clip()?.media));
  protected readonly part = computed(() =>
    this.clip()?.kind === 'audio' ? (this.#found()!.track.kind as 'audio' | 'sfx') : 'picture',
  );
  protected readonly what = computed(() =>
    this.part() === 'sfx' ? 'this sound effect' : NOUNS[this.clip()?.kind ?? 'video'],
  );
  protected readonly files = computed(() =>
    ownMedia({ media: this.media() }).filter(({ kind }) => kind !== 'audio'),
  );
  protected readonly sounds = computed(() => [
    { name: '', groups: this.part() === 'sfx' ? EFFECT_GROUPS : MUSIC_GROUPS },
  ]);
  protected readonly uploads = computed(() => (this.part() === 'picture' ? PICTURE_UPLOADS : SOUND_UPLOADS));
  protected readonly backdrops = BACKDROP_GROUPS;
  protected readonly busy = signal(false);
  protected readonly said = signal('');

  constructor() {
    // It goes with its clip, and with its video.
    effect(() => {
      if (!this.clip() || !this.#isOpen()) this.close();
    });
  }

  protected close(): void {
    if (this.#isOpen()) this.#studio.replacing.set(null);
    this.dialog.close();
  }

  protected put(entry: MediaEntry | undefined): void {
    if (!entry || this.busy()) return;
    if (this.#replace.replaceMedia(this.#id, entry)) this.close();
    else this.said.set(this.#studio.note());
  }

  protected async take(kind: 'clip' | 'image' | 'audio'): Promise<void> {
    if (this.busy()) return;
    this.busy.set(true);
    this.said.set('');
    const before = this.#studio.note();
    const entry = await this.#intake.addFile(
      kind,
      (file) => this.#isOpen() && this.#replace.replaceMedia(this.#id, file),
    );
    this.busy.set(false);
    if (entry && this.current() === entry) this.close();
    else if (this.#studio.note() !== before) this.said.set(this.#studio.note());
  }

  /** Closed while a file was being uploaded, it replaces nothing any more. */
  #isOpen(): boolean {
    return this.#studio.replacing() === this.#id;
  }
}
