import { Canvas } from '../canvas.ts';
import type { SceneObject } from '../contracts.ts';
import type { StaticCanvas } from '../scene.ts';
import { castPage, isShown, type PageCast, type Role, staysOn } from './cast.ts';
import { Clips } from './clips.ts';
import { secondsOf } from './film.ts';
import type { Playable } from './on-screen.ts';
import type { Film } from './records.ts';

/** Below every page: one without a colour is see-through, and a video shows that as black. */
const GROUND = '#ffffff';

/** Pages that stay loaded. A long film of large photos would else fill the memory. */
const KEPT_PAGES = 6;

const objectsOf = (roles: readonly Role[]): SceneObject[] => roles.map(({ object }) => object);

/**
 * Plays a film on an empty canvas. It has no clock: whoever shows or records the film says which moment is next, in any
 * order. Pages are loaded when their time comes near.
 */
export class Player implements Playable {
  readonly seconds: number;
  readonly #canvas: StaticCanvas;
  readonly #film: Film;
  /** When each page starts. */
  readonly #starts: readonly number[];
  readonly #pages = new Map<number, PageCast>();
  readonly #coming = new Map<number, Promise<void>>();
  readonly #clips: Clips;

  constructor(canvas: StaticCanvas, film: Film) {
    this.#canvas = canvas;
    this.#film = film;
    this.seconds = secondsOf(film);
    this.#clips = new Clips(this.seconds);
    this.#starts = film.pages.map((_, index) => secondsOf({ pages: film.pages.slice(0, index) }));
    Canvas.registerHooks();
    Object.assign(canvas, { qtv_canvas_width: film.width, qtv_canvas_height: film.height });
    Object.assign(canvas, { backgroundColor: GROUND, renderOnAddRemove: false });
  }

  /** Loads what a moment shows; undefined when it is there. */
  prepare(seconds: number): Promise<void> | undefined {
    const missing = this.#neededAt(seconds).filter((index) => !this.#pages.has(index));
    return missing.length ? Promise.all(missing.map((index) => this.#load(index))).then(() => {}) : undefined;
  }

  /** Shows a moment that is there; clips run on by themselves. */
  advance(seconds: number): void {
    this.#clips.run(this.#place(seconds), seconds);
    this.#loadAhead(seconds);
    this.#canvas.renderAll();
  }

  /** Shows a moment once all of it is there and its clips stand at exactly that moment: for taking pictures one by one. */
  async step(seconds: number): Promise<void> {
    await this.prepare(seconds);
    await this.#clips.seek(this.#place(seconds), seconds);
    this.#canvas.renderAll();
  }

  /** Stops the clips. What is on the screen stays there. */
  end(): void {
    this.#clips.stop();
  }

  #pageAt(seconds: number): number {
    return Math.max(
      0,
      this.#starts.findLastIndex((start) => start <= seconds),
    );
  }

  /** The page of a moment, and those before it that have left something on the screen. */
  #neededAt(seconds: number): number[] {
    const { pages } = this.#film;
    const now = this.#pageAt(seconds);
    return pages.flatMap((page, index) => (index === now || (index < now && staysOn(page)) ? [index] : []));
  }

  #load(index: number): Promise<void> {
    const coming = this.#coming.get(index) ?? this.#enter(index).finally(() => this.#coming.delete(index));
    this.#coming.set(index, coming);
    return coming;
  }

  async #enter(index: number): Promise<void> {
    const page = this.#film.pages[index]!;
    const from = this.#starts[index]!;
    const until = index === this.#starts.length - 1 ? Infinity : from + page.time;
    const cast = await castPage(this.#film, page, from, until);
    const below = [...this.#pages].flatMap(([at, { grounds, elements }]) =>
      at < index ? [...grounds, ...elements] : grounds,
    );
    this.#canvas.insertAt(below.length, ...objectsOf(cast.elements));
    this.#canvas.insertAt(0, ...objectsOf(cast.grounds));
    this.#pages.set(index, cast);
  }

  /** Fetches the next page before its time comes. */
  #loadAhead(seconds: number): void {
    const next = this.#pageAt(seconds) + 1;
    // Whoever needs it is told when it can't be had.
    if (next < this.#starts.length && !this.#pages.has(next)) this.#load(next).catch(() => {});
  }

  /** Puts everybody where they are at a moment, and lets go of pages far from it. */
  #place(seconds: number): Role[] {
    const roles = [...this.#pages.values()].flatMap(({ grounds, elements }) => [...grounds, ...elements]);
    for (const role of roles) {
      role.object.visible = isShown(role, seconds);
      if (role.object.visible) role.part?.advance(seconds - role.from);
    }
    this.#forget([...this.#neededAt(seconds), this.#pageAt(seconds) + 1]);
    return roles;
  }

  #forget(needed: readonly number[]): void {
    const others = [...this.#pages.keys()].filter((index) => !needed.includes(index));
    for (const index of others.slice(0, Math.max(0, this.#pages.size - KEPT_PAGES))) {
      const { grounds, elements } = this.#pages.get(index)!;
      const objects = objectsOf([...grounds, ...elements]);
      this.#canvas.remove(...objects);
      for (const object of objects) object.dispose();
      this.#pages.delete(index);
    }
  }
}
