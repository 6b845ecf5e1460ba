import { Component, inject } from '@angular/core';
import type { MediaEntry } from '@vantelle/design-format/video/index';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { EFFECT_GROUPS, MUSIC_GROUPS } from '../../../shared/studio/items/sounds.table.ts';
import { OwnFiles } from '../media/own-files.component.ts';
import { OwnSounds } from '../media/own-sounds.component.ts';
import { itemOf } from '../../../shared/studio/items/media-item.ts';
import { VideoIntake } from '../state/video-intake.ts';
import { VideoItems } from '../state/video-items.ts';
import { SoundGroups } from './sound-groups.component.ts';

/** The person's own sounds, and music and sound effects that the application makes. */
@Component({
  selector: 'pellu-video-audio-panel',
  imports: [Icon, OwnFiles, OwnSounds, SoundGroups],
  template: `
    <div class="ways">
      <button type="button" class="button btn-block" data-add-file="audio" (click)="intake.addFile('audio')">
        <pellu-icon name="audio" [size]="14" />
        Add audio file
      </button>
      <button type="button" class="button btn-block" (click)="files.choose('audio')">
        <pellu-icon name="folder" [size]="14" />
        Choose uploaded audios
      </button>
    </div>
    <pellu-own-sounds #own (pick)="add($event)" (more)="files.open($event.entry, $event.event)" />
    @if (own.sounds().length) {
      <p class="muted">Click a sound to put it on the timeline at the playhead, or drag it to a track.</p>
    }
    <pellu-sound-groups [parts]="parts" (pick)="items.addItem($event)" />
    <p class="muted">Music and effects here are made by the app, so there is nothing to credit or license.</p>
    <pellu-own-files #files />
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
    }
    .ways {
      display: grid;
      gap: var(--space-2);
    }
    p {
      margin: 0;
    }
  `,
})
export class AudioPanel {
  protected readonly intake = inject(VideoIntake);
  protected readonly items = inject(VideoItems);
  protected readonly parts = [
    { name: 'Music', groups: MUSIC_GROUPS },
    { name: 'Sound effects', groups: EFFECT_GROUPS },
  ];

  protected add(entry: MediaEntry): void {
    this.items.addItem(itemOf(entry));
  }
}
