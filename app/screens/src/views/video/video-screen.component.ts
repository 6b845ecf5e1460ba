import { Component, computed, effect, inject } from '@angular/core';
import { ChatPlace } from '../../shared/assistant/index.ts';
import { EditorPrefs } from '../../services/preferences/editor-prefs.ts';
import { LazyScreen } from '../../controls/timing/lazy-screen.component.ts';
import { Dialogs } from '../../controls/floating/dialogs/dialogs.ts';
import { SideBar } from '../../shared/side-bar/side-bar.component.ts';
import { VideoInspector } from './inspector/video-inspector.component.ts';
import { VIDEO_PANELS } from './panels/video-panels.ts';
import { VideoStage } from './stage/stage.component.ts';
import { VideoSpeech } from './speech.component.ts';
import { OpenPanel } from './state/open-panel.ts';
import { VideoStudio } from './state/video-studio.ts';
import { VideoTimeline } from './timeline/timeline.component.ts';

const START = async () => (await import('./start/start.component.ts')).VideoStart;
const QUESTION = async () => (await import('./dialogs/question.dialog.ts')).QuestionDialog;
const REPLACE = async () => (await import('./dialogs/replace.dialog.ts')).ReplaceDialog;

/** The video studio: the ways to a video, or the open one with everything round it. */
@Component({
  selector: 'pellu-video-studio',
  imports: [LazyScreen, SideBar, VideoInspector, VideoSpeech, VideoStage, VideoTimeline],
  template: `
    @if (studio.designId(); as id) {
      <pellu-video-speech />
      <div class="studio" [attr.data-design]="id">
        <pellu-side-bar
          data-region
          name="Add to the video"
          [panels]="panels()"
          [(open)]="panel"
          [guest]="chat.guestOf('video')"
          (guestLeft)="chat.isOpen.set(false)"
        />
        <pellu-video-stage data-region />
        <pellu-video-inspector data-region />
      </div>
      <pellu-video-timeline data-region />
    } @else {
      <pellu-lazy-screen [load]="start" />
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      min-height: 0;
    }
    .studio {
      display: flex;
      flex: 1;
      min-height: 0;
    }
    pellu-video-stage {
      flex: 1;
      min-width: 0;
    }
  `,
})
export class VideoScreen {
  protected readonly studio = inject(VideoStudio);
  protected readonly chat = inject(ChatPlace);
  readonly #dialogs = inject(Dialogs);
  readonly #prefs = inject(EditorPrefs);
  /** Overlays can be switched off among the visible features. */
  protected readonly panels = computed(() =>
    VIDEO_PANELS.filter(({ tab }) => tab !== 'overlays' || this.#prefs.visible('video-overlays')),
  );
  protected readonly panel = inject(OpenPanel).tab;
  protected readonly start = START;

  constructor() {
    effect(() => {
      if (this.studio.question()) void this.#dialogs.open(QUESTION);
    });
    effect(() => {
      if (this.studio.replacing()) void this.#dialogs.open(REPLACE);
    });
  }
}
