import {
  afterNextRender,
  Component,
  computed,
  inject,
  signal,
  viewChild,
  type ElementRef,
  type OnDestroy,
} from '@angular/core';
import { CollageFilm } from '@vantelle/canvas-engine/collage/index';
import { VideoPlayer } from '@vantelle/canvas-engine/video/index';
import { pageFonts, pageProjects } from '@vantelle/design-format/collage/index';
import { TICKS_PER_SECOND, toSeconds, type Ticks } from '@vantelle/design-format/video/index';
import { ipcMessage } from '@vantelle/host-bridge';
import { NowPlaying } from '../../../services/window/now-playing.ts';
import { isCalm } from '../../../controls/timing/calm.ts';
import { thisDialog } from '../../../controls/floating/dialogs/dialogs.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { QHelp } from '../../../controls/floating/tooltips/qhelp.component.ts';
import { Sheet } from '../../../controls/floating/sheet.component.ts';
import { clock } from '../../../shared/studio/time-text.ts';
import { CollageStudio } from '../state/collage-studio.ts';

/** The shorter side of the pages' pictures, and the longest side of the canvas. */
const SHARPNESS = 540;
const LONGEST = 720;

/** The longest step of the clock: it waits for a page that is still being drawn. */
const STEP_MS = 100;

function waitingClock(from: Ticks): () => Ticks {
  let [ticks, last] = [from, performance.now()];
  return () => {
    const now = performance.now();
    ticks += (Math.min(STEP_MS, now - last) / 1000) * TICKS_PER_SECOND;
    last = now;
    return ticks;
  };
}

/** Plays the open collage as the video that it is exported as. */
@Component({
  selector: 'pellu-collage-preview',
  imports: [Icon, ModelValue, QHelp, Sheet],
  templateUrl: './preview.dialog.html',
  styleUrl: './preview.dialog.css',
})
export class CollagePreviewDialog implements OnDestroy {
  readonly dialog = thisDialog();
  readonly #studio = inject(CollageStudio);
  readonly #nowPlaying = inject(NowPlaying);
  private readonly surface = viewChild.required<ElementRef<HTMLCanvasElement>>('surface');

  protected readonly message = signal('Drawing the pages…');
  protected readonly playing = signal(false);
  protected readonly at = signal<Ticks>(0);
  protected readonly total = signal<Ticks>(0);
  protected readonly time = computed(() =>
    [this.at(), this.total()].map((ticks) => clock(Math.floor(toSeconds(ticks)))).join(' / '),
  );
  #film?: CollageFilm;
  #isGone = false;
  readonly #player = new VideoPlayer({
    draw: (_canvas, _project, ticks) => this.#draw(ticks),
    play: async (_project, from) => waitingClock(from),
    stop: () => {},
  });
  readonly #stop = (): void => this.#player.stop();

  constructor() {
    afterNextRender(() => this.#orTell(() => this.#open()));
  }

  ngOnDestroy(): void {
    this.#isGone = true;
    this.#player.stop();
  }

  protected toggle(): void {
    if (this.playing()) this.#player.stop();
    else void this.#orTell(() => this.#play());
  }

  protected seek(ticks: Ticks): void {
    this.at.set(ticks);
    void this.#orTell(() => (this.playing() ? this.#play() : this.#draw(ticks)));
  }

  async #open(): Promise<void> {
    this.#studio.work.finish();
    const collage = this.#studio.work.present();
    const engine = this.#studio.engine();
    if (!collage || !engine) return this.message.set('Nothing to play yet.');
    await engine.fontsReady(pageProjects(collage).flatMap(([, page]) => pageFonts(page)));
    const { width, height } = collage;
    const files = { family: engine.host.family, urlOf: (id: string) => engine.urlOf(id) };
    const scale = SHARPNESS / Math.min(width, height);
    const film = (this.#film = new CollageFilm(collage, {
      id: 'collage-preview',
      scale,
      keeps: true,
      ...files,
    }));
    const fit = Math.min(1, LONGEST / Math.max(width, height));
    const size = { width: Math.round(width * fit), height: Math.round(height * fit) };
    Object.assign(this.surface().nativeElement, size);
    await this.#draw(0);
    if (this.#isGone) return;
    this.message.set('');
    this.total.set(film.video.duration);
    void this.#orTell(() => film.cutAll(() => this.#isGone));
    if (!isCalm()) await this.#play();
  }

  async #draw(ticks: Ticks): Promise<void> {
    const g = this.surface().nativeElement.getContext('2d');
    // At its end a video shows nothing any more.
    if (g) await this.#film?.draw(g, Math.min(ticks, this.#film.video.duration - 1));
  }

  async #play(): Promise<void> {
    const project = this.#film!.video;
    const from = this.at() >= project.duration ? 0 : this.at();
    this.#nowPlaying.begin(this.#stop);
    this.playing.set(true);
    const shows = (ticks: Ticks): void => this.at.set(ticks);
    await this.#player.play({ canvas: this.surface().nativeElement, project, from, shows });
    // Another start may have taken this one's place.
    if (this.#player.isPlaying) return;
    this.playing.set(false);
    if (this.at() >= project.duration - 2 * (TICKS_PER_SECOND / project.fps)) this.at.set(project.duration);
  }

  async #orTell(step: () => Promise<void>): Promise<void> {
    try {
      await step();
    } catch (failure) {
      if (!this.#isGone) this.message.set(`Could not make the preview: ${ipcMessage(failure)}`);
      this.playing.set(false);
    }
  }
}
