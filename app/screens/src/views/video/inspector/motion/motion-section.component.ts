import {
  afterNextRender,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  Injector,
  signal,
  viewChild,
} from '@angular/core';
import {
  emphasisDefaults,
  emphasisPlan,
  EMPHASIS_CHOICES,
  isVisual,
  motionDefaults,
  MOTION_CHOICES,
  type ClipEmphasis,
  type ClipMotion,
  type EmphasisPreset,
  type MotionPreset,
  type VisualClip,
} from '@vantelle/design-format/video/index';
import { isCalm } from '../../../../controls/timing/calm.ts';
import { counted } from '../../../../controls/words-and-numbers/counted.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import type { ClipSide } from '../../../../shared/studio/inspector/motion/demos.ts';
import { MotionList } from '../../../../shared/studio/inspector/motion/motion-list.component.ts';
import { TrackMotion } from '../../state/track-motion.ts';
import { VideoPlay } from '../../state/video-play.ts';
import { ClipEditing } from '../clip-editing.ts';
import { choiceGroups } from './choice-groups.ts';
import { EmphasisSettings } from './emphasis-settings.component.ts';
import { noRoom } from './emphasis-words.ts';
import { MotionSettings } from './motion-settings.component.ts';

const SIDES: readonly { id: ClipSide; name: string }[] = [
  { id: 'in', name: 'Comes in' },
  { id: 'emphasis', name: 'Emphasis' },
  { id: 'out', name: 'Goes out' },
];

/** Milliseconds after a choice before its settings come: who tries several finds the cards where they were. */
const SETTLE = 800;

/** Pixels between the settings and what lies above or below them. */
const BESIDE = 8;

/** How a clip comes in, what it does meanwhile, and how it goes out. Every choice is shown on the stage. */
@Component({
  selector: 'pellu-video-motion',
  imports: [EmphasisSettings, Icon, MotionList, MotionSettings],
  templateUrl: './motion-section.component.html',
  styleUrls: ['../../../../shared/studio/inspector/section.css', './motion-section.component.css'],
  host: { '(wheel)': 'stay()', '(touchstart)': 'stay()' },
})
export class MotionSection {
  protected readonly editing = inject(ClipEditing);
  protected readonly track = inject(TrackMotion);
  protected readonly play = inject(VideoPlay);
  protected readonly sides = SIDES;
  protected readonly side = signal<ClipSide>('in');
  protected readonly clip = computed(() => {
    const clip = this.editing.clip();
    return clip && isVisual(clip) ? clip : null;
  });
  protected readonly isMoved = computed(() => SIDES.some(({ id }) => this.clip()?.[id]));
  protected readonly groups = computed(() => choiceGroups(this.clip()!, this.side()));
  protected readonly trouble = computed(() => {
    const clip = this.clip()!;
    const plan = emphasisPlan(clip, clip.emphasis ?? emphasisDefaults('pulse'));
    return this.side() === 'emphasis' && !plan?.ok ? noRoom(clip) : '';
  });
  protected readonly toAll = computed(() => this.track.copyPlan(this.clip()!.id, this.side()));
  protected readonly removal = computed(() => this.track.removalPlan(this.clip()!.id));

  readonly #injector = inject(Injector);
  readonly #host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly strip = viewChild<ElementRef<HTMLElement>>('strip');
  private readonly settings = viewChild<ElementRef<HTMLElement>>('settings');
  #settling?: ReturnType<typeof setTimeout>;

  protected readonly copyTip = computed(() => {
    const { count, track, motion } = this.toAll();
    const name = SIDES.find(({ id }) => id === this.side())!.name;
    const settings = this.side() === 'emphasis' ? 'Intensity, Speed, Repeat' : 'Duration, Delay';
    return `${name}: ${motion}, with these ${settings} and Easing, on the other ${counted(count, 'clip')} of ${track}`;
  });
  protected readonly removalTip = computed(
    () =>
      `Comes in, Emphasis and Goes out set to None on the ${counted(this.removal().count, 'clip')} of this track that have one`,
  );

  constructor() {
    inject(DestroyRef).onDestroy(() => this.stay());
  }

  protected nameOf(clip: VisualClip, side: ClipSide): string {
    const choices = side === 'emphasis' ? EMPHASIS_CHOICES : MOTION_CHOICES;
    return choices.find(({ preset }) => preset === clip[side]?.preset)?.name ?? '';
  }

  /** A chosen animation begins with its usual settings; the one that is there only plays again. */
  protected choose(clip: VisualClip, preset: string | null): void {
    const side = this.side();
    const isThere = preset === clip[side]?.preset;
    const animation = preset === null ? undefined : this.#fresh(clip, side, preset);
    if (!(isThere || this.editing.set({ [side]: animation })) || !preset) return;
    this.#show(clip);
    this.#showSettings();
  }

  /** Changes how the clip's animation on the open side plays, and plays it. */
  protected put(clip: VisualClip, animation: ClipMotion | ClipEmphasis): void {
    if (this.editing.set({ [this.side()]: animation })) this.#show(clip);
  }

  #fresh(clip: VisualClip, side: ClipSide, preset: string): ClipMotion | ClipEmphasis {
    if (side !== 'emphasis') return motionDefaults(preset as MotionPreset, side, clip.duration);
    const delay = clip.emphasis?.delay;
    return { ...emphasisDefaults(preset as EmphasisPreset), ...(delay && { delay }) };
  }

  #show({ id }: VisualClip): void {
    const side = this.side();
    void (side === 'emphasis' ? this.play.playEmphasis(id) : this.play.playMotion(id, side));
  }

  /** Scrolls down as far as the settings need, and never past their heading. */
  #showSettings(): void {
    this.stay();
    const scroll = () =>
      this.#scroll((settings, above, below) => {
        const { top, bottom } = settings.getBoundingClientRect();
        return Math.max(0, Math.min(bottom - below, top - above));
      });
    this.#settling = setTimeout(scroll, SETTLE);
  }

  /** Who scrolls isn't led elsewhere. */
  protected stay(): void {
    clearTimeout(this.#settling);
  }

  /** Goes to the settings of the open side, unless their heading can be seen. */
  protected jump(): void {
    this.stay();
    const scroll = () =>
      this.#scroll((settings, above, below) => {
        const { top, bottom } = settings.firstElementChild!.getBoundingClientRect();
        return top < above - 1 || bottom > below ? top - above : 0;
      });
    afterNextRender(scroll, { injector: this.#injector });
  }

  /** Scrolls the panel by so many pixels, which follow from the settings and the lines between which they are seen. */
  #scroll(by: (settings: Element, above: number, below: number) => number): void {
    const panel = this.#host.closest('[data-inspector-scroll]');
    const settings = this.settings()?.nativeElement;
    if (!panel || !settings) return;
    const { top, bottom } = panel.getBoundingClientRect();
    const above = top + this.strip()!.nativeElement.offsetHeight + BESIDE;
    panel.scrollBy({
      top: by(settings, above, bottom - BESIDE),
      behavior: isCalm() ? 'instant' : 'smooth',
    });
  }
}
