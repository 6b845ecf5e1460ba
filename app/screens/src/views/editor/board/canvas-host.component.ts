import {
  afterNextRender,
  afterRenderEffect,
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
  signal,
  untracked,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { setControlIconBase, isText } from '@vantelle/canvas-engine';
import { Canvas, type PageRecord } from '@vantelle/canvas-engine/canvas';
import { CanvasHelper } from '@vantelle/canvas-engine/canvas-helper';
import { keepKnobsInSight } from '@vantelle/canvas-engine/guides/turning-knob';
import { waitForPictures } from '@vantelle/canvas-engine/pictures/decoded-pictures';
import { config, type IText } from '@vantelle/canvas-engine/scene';
import { PageFit } from '../open-designs/index.ts';
import { shareHost } from '../../../services/host/share-host.ts';
import { FIELD_NAME } from '../page/texts/await-typing.ts';
import { OpenPage } from '../page/open-page.ts';
import { FontRegistry } from '../../../services/media/font-registry.ts';
import { PageArrivals } from '../page/page-arrivals.ts';
import { Words } from '../page/texts/words.ts';
import { DesignStore } from '../../../services/open-work/design-store.ts';
import { showReached } from '../../../controls/keys-and-pointer/regions.ts';
import { MediaLibrary } from '../page/incoming/media-library.ts';
import { EscapeStack } from '../../../controls/floating/escape-stack.ts';
import { OpenPanel } from '../sidebar/open-panel.ts';
import { Board, type Place } from './board.ts';
import { BoardMenu } from './board-menu.ts';
import { BoardSpeech } from './board-speech.component.ts';
import { chooseClicked, copyDragged } from './click.ts';
import { Desk, type Anchor } from './desk.ts';
import { Drops } from './drops.ts';
import { followFingers } from './fingers.ts';
import { TOOLBAR } from './floating-bars/on-stage.ts';
import { loadFonts } from './fonts-of-design.ts';
import { Hand } from './hand.ts';
import { PageLift } from './page-lift.ts';
import { steadyPresses } from './steady-press.ts';
import type { BoardThing } from './board-thing.ts';
import { ThingsOnBoard } from './things-on-board.component.ts';
import { TypingView } from './typing-view.ts';

/** The engine draws the page as a sheet with room round it. How much there is, the desk says. */
const PAGE_MARGIN = 64;
const WHEEL_RATE = 0.0015;
const LEAST_ZOOM_STEP = 0.0001;
/** So long a page waits for a picture from the web. */
const PICTURES_MS = 10_000;

const messageOf = (failure: unknown): string =>
  failure instanceof Error ? failure.message : String(failure);

/** The board: the open page of the design, drawn and edited. */
@Component({
  selector: 'pellu-canvas',
  imports: [BoardSpeech, ThingsOnBoard],
  templateUrl: './canvas-host.component.html',
  styleUrl: './canvas-host.component.css',
  // The canvases that the engine makes are styled too.
  encapsulation: ViewEncapsulation.None,
  host: {
    '[class.lifted]': 'lift.by() > 0',
    '(document:keydown)': 'hand.key($event)',
    '(document:keyup)': 'hand.key($event)',
    '(document:contextmenu)': 'menu.hearKey($event)',
    '(window:blur)': 'hand.letGo()',
  },
})
export class CanvasHost {
  /** What lies on the board, from the top down. */
  readonly things = input<readonly BoardThing[]>([]);

  protected readonly board = inject(Board);
  protected readonly lift = inject(PageLift);
  protected readonly hand = new Hand();
  protected readonly menu = new BoardMenu();
  protected readonly drops = new Drops();
  readonly #store = inject(DesignStore);
  readonly #page = inject(OpenPage);
  readonly #arrivals = inject(PageArrivals);
  readonly #fonts = inject(FontRegistry);
  readonly #words = inject(Words);
  readonly #media = inject(MediaLibrary);
  readonly #fit = inject(PageFit);
  readonly #panel = inject(OpenPanel);
  readonly #escapes = inject(EscapeStack);
  readonly #life = inject(DestroyRef);

  protected readonly stage = viewChild.required<ElementRef<HTMLElement>>('stage');
  protected readonly canvasId = 'pellu-page';
  protected readonly showReached = showReached;
  protected readonly label = computed(() => {
    const pages = this.#store.document()?.pages.length ?? 0;
    return `Page ${this.#store.pageIndex() + 1} of ${pages}: ${this.#store.title()}`;
  });
  protected readonly error = signal('');
  /** Another page is on its way: what the board still shows can't be edited. */
  protected readonly drawing = signal(false);
  #desk!: Desk;
  #engine: Promise<Canvas> | null = null;
  /** The design of that page. */
  #design: string | undefined;
  /** Which part of the page goes where when the zoom changes. */
  #anchor: Anchor | null = null;
  readonly #typingView = new TypingView((zoom, from, to) => this.#zoomTo(zoom, { from, to }));

  constructor() {
    steadyPresses();
    const resized = new ResizeObserver(() => {
      // Another screen, or larger text in the whole window.
      config.configure({ devicePixelRatio });
      this.#fit.follow();
      this.#typingView.follow();
      this.look();
    });
    afterNextRender(() => {
      const stage = this.stage().nativeElement;
      this.#desk = new Desk(stage);
      this.board.open(stage);
      followFingers(stage, this.board, this.#page, (factor, at) => this.#zoomBy(factor, at));
      resized.observe(stage);
      void this.#ready().catch(() => {});
    });
    afterRenderEffect(() => {
      this.#store.pageToken();
      this.#store.zoom();
      untracked(() => void this.#keepUp());
    });
    effect(() => {
      const words = this.#media.error() ?? this.#media.note();
      // The panels of clips and sounds say it themselves.
      if (words) untracked(() => !this.#panelTellsMedia() && this.board.say(words));
    });
    this.#life.onDestroy(() => {
      resized.disconnect();
      this.#leave();
    });
  }

  /** Draws the open page and sizes it. A page that is opened meanwhile is drawn next; those between never are. */
  async #keepUp(): Promise<void> {
    if (this.drawing()) return;
    for (let page = this.board.coming(); page && !this.#life.destroyed; page = this.board.coming()) {
      this.drawing.set(true);
      await this.#draw(page).catch((failure) => {
        this.error.set(`Render failed: ${messageOf(failure)}`);
        this.#page.refreshLayers();
      });
      this.drawing.set(false);
      this.board.drawn.set(page);
    }
    this.look();
  }

  async #draw(token: string | null): Promise<void> {
    this.error.set('');
    await this.#arrivals.pageLeaving();
    const engine = await this.#ready();
    this.#showSheet(engine);
    await this.#prepare();
    const page = this.#record();
    if (!page || token !== this.#store.pageToken() || this.#life.destroyed) return;
    // The page that leaves must not show in the size of the one that comes.
    if (this.#layOut(page)) engine.clear();
    await engine.update(page);
    if (this.#life.destroyed) return;
    if (this.#page.engine === engine) this.#arrivals.pageLoaded(token);
    else this.#arrivals.attach(engine.getSceneCanvas(), engine, token);
    // What opened the page is gone, or has lost the keyboard with it.
    if (document.activeElement === document.body) this.board.focus();
  }

  /** Under the name of another design nobody sees the one before: until its fonts are here, its page is an empty sheet. */
  #showSheet(engine: Canvas): void {
    const page = this.#record();
    const design = this.#store.document()?.id;
    if (!page || design === this.#design || this.#life.destroyed) return;
    this.#design = design;
    this.#layOut(page);
    engine.clear();
    engine.getSceneCanvas().backgroundColor = page.background ?? '';
    engine.setDimensions(page);
  }

  /** The engine with its canvas. It is made before there is a design, so that the first one finds it warm. */
  #ready(): Promise<Canvas> {
    return (this.#engine ??= this.#makeEngine().catch((failure) => {
      this.#engine = null;
      throw failure;
    }));
  }

  async #makeEngine(): Promise<Canvas> {
    // The application's folders can't be reached from there.
    if (shareHost) {
      setControlIconBase(null);
      waitForPictures(PICTURES_MS);
    }
    const engine = new Canvas();
    engine.setConfig({
      enableContextMenu: false,
      pageMargin: PAGE_MARGIN,
      shownPart: () => this.#desk.hold(),
    });
    const canvas = await engine.draw(this.canvasId, { width: 1, height: 1, zoom: 1, objects: [] });
    // The editor's own shortcuts take the place of the engine's.
    engine.events.remove();
    CanvasHelper.showsTellingMoments = true;
    keepKnobsInSight(canvas, () => (this.#desk.scrolls ? null : TOOLBAR));
    canvas.on('mouse:up:before', (event) => copyDragged(this.#page, event));
    canvas.on('mouse:up', (event) => chooseClicked(this.#page, event));
    canvas.on('text:editing:entered', ({ target }) => this.#hearTyping(target as IText));
    canvas.on('mouse:dblclick', ({ target }) => {
      if (!target || this.#page.isEditingText()) return;
      const isTaken = this.board.doubleClicks.ask(target);
      if (!isTaken && target === this.#page.activeObject() && isText(target)) this.#words.startTyping();
    });
    return engine;
  }

  /** Escape ends the typing before it closes what was open already. */
  #hearTyping(text: IText): void {
    text.hiddenTextarea!.ariaLabel = FIELD_NAME;
    text.hiddenTextarea!.dataset['typing'] = '';
    const end = (): void => void text.exitEditing();
    this.#escapes.add(end);
    text.once('editing:exited', () => this.#escapes.remove(end));
    this.#typingView.begin(text);
  }

  /** Gets ready what the design brings with it for drawing. */
  async #prepare(): Promise<void> {
    const design = this.#store.document();
    const page = this.#store.page();
    if (!design || !page) return;
    if (design.controlIconBase) setControlIconBase(design.controlIconBase);
    await loadFonts(this.#fonts, design, page);
  }

  #record(): PageRecord | null {
    const design = this.#store.document();
    const page = this.#store.page();
    if (!design || !page) return null;
    const { width, height } = design;
    const { elements, background, backgroundImage } = page;
    return { width, height, zoom: this.#store.zoom(), objects: elements, background, backgroundImage };
  }

  #panelTellsMedia(): boolean {
    const tab = this.#panel.tab();
    return this.#store.isVideo() && (tab === 'video' || tab === 'audio');
  }

  #layOut({ width, height, zoom }: PageRecord): boolean {
    const anchor = this.#anchor;
    this.#anchor = null;
    return this.#desk.lay(width * zoom, height * zoom, anchor);
  }

  /** Follows the zoom, the board's own size and its scrolling: the canvas gets what has come into sight. */
  protected look(): void {
    const page = this.#record();
    const { engine } = this.#page;
    if (!page || !engine || this.drawing()) return;
    if (!this.#layOut(page) && this.#desk.isHeld()) return;
    try {
      engine.setDimensions(page);
    } catch (failure) {
      this.error.set(`Zoom failed: ${messageOf(failure)}`);
    }
  }

  #leave(): void {
    this.board.close();
    if (this.#page.canvas) this.#arrivals.detach(this.#page.canvas);
    void this.#engine?.then(async (engine) => {
      await this.#page.afterUndo();
      await engine.getSceneCanvas().dispose();
    });
  }

  protected wheel(event: WheelEvent): void {
    if (!event.ctrlKey && !event.metaKey) return;
    event.preventDefault();
    this.#zoomBy(Math.exp(-WHEEL_RATE * event.deltaY), { x: event.clientX, y: event.clientY });
  }

  #zoomBy(factor: number, at: Place): void {
    const next = this.#store.zoom() * factor;
    if (Math.abs(next - this.#store.zoom()) < LEAST_ZOOM_STEP) return;
    this.#zoomTo(next, { from: at, to: at });
  }

  #zoomTo(next: number, anchor: Anchor): void {
    const zoom = this.#store.zoom();
    this.#store.setZoom(next);
    this.#anchor = anchor;
    // Else the page is laid with the next drawing.
    if (this.#store.zoom() === zoom) this.look();
  }
}
