import { text } from '@vantelle/design-format';
import type { SceneObject } from '../contracts.ts';
import type { StaticCanvas } from '../scene.ts';
import { Clips } from './clips.ts';
import { groundIds, idOnPage, secondsOf } from './film.ts';
import { Part } from './part.ts';
import { playable } from './reading.ts';
import type { Film, FilmPage } from './records.ts';
import { carrierOf, movesOf } from './schedule.ts';

/** An object of the film, and when it is on the screen. */
interface Role {
  object: SceneObject;
  /** Seconds from the start of the film. */
  from: number;
  until: number;
  part?: Part;
  /** Who it comes and goes with. */
  carrier?: Role;
}

/** Below every page: one without a colour is see-through, and a video shows that as black. */
const GROUND = '#ffffff';

/**
 * Plays a design on a canvas that holds everything of `filmRecords`. It has no clock: whoever shows or records the film
 * says which moment is next, in any order.
 */
export class Player {
  readonly seconds: number;
  readonly #canvas: StaticCanvas;
  readonly #film: Film;
  readonly #objects: ReadonlyMap<string, SceneObject>;
  readonly #roles: readonly Role[];
  readonly #clips: Clips;

  constructor(canvas: StaticCanvas, film: Film) {
    this.#canvas = canvas;
    this.#film = film;
    this.seconds = secondsOf(film);
    this.#objects = new Map(
      (canvas.getObjects() as SceneObject[]).map((object) => [text(object.id), object]),
    );
    let from = 0;
    this.#roles = film.pages.flatMap((page, index) => {
      const until = index === film.pages.length - 1 ? Infinity : from + page.time;
      const roles = [...this.#groundsOf(index, from, until), ...this.#rolesOf(page, index, from, until)];
      from += page.time;
      return roles;
    });
    this.#clips = new Clips(
      this.#roles.map(({ object, from, part }) => ({ object, from: from + (part?.entersAt ?? 0) })),
    );
    canvas.backgroundColor = GROUND;
  }

  /** Shows a moment of the film; clips run on by themselves. */
  advance(seconds: number): void {
    this.#place(seconds);
    this.#clips.run(seconds);
    this.#canvas.renderAll();
  }

  /** Shows a moment of the film once its clips stand at exactly that moment, for whoever takes the pictures one by one. */
  async step(seconds: number): Promise<void> {
    this.#place(seconds);
    await this.#clips.seek(seconds);
    this.#canvas.renderAll();
  }

  /** Stops the clips and puts every object back as it is stored; what is on the screen stays there. */
  end(): void {
    this.#clips.stop();
    for (const { part } of this.#roles) part?.end();
  }

  #place(seconds: number): void {
    for (const role of this.#roles) {
      role.object.visible = isShown(role, seconds);
      if (role.object.visible) role.part?.advance(seconds - role.from);
    }
  }

  #groundsOf(page: number, from: number, until: number): Role[] {
    const objects = groundIds(page).map((id) => this.#objects.get(id));
    return objects.flatMap((object) => (object ? [{ object, from, until }] : []));
  }

  #rolesOf(page: FilmPage, index: number, from: number, until: number): Role[] {
    const elements = playable(page);
    const moves = new Map(movesOf(page, this.#film).map((move) => [move.element, move]));
    const roles = new Map<string, Role>();
    for (const element of elements) {
      const object = this.#objects.get(idOnPage(index, element.id));
      const end = element.qtvShowOnAllPages ? Infinity : until;
      if (object) roles.set(text(element.id), { object, from, until: end });
    }
    const ids = new Set(roles.keys());
    const photos = Map.groupBy(elements, (element) => (element.clipPath ? carrierOf(element, ids) : null));
    for (const element of elements) {
      const role = roles.get(text(element.id));
      const carrier = carrierOf(element, ids);
      if (!role) continue;
      if (carrier !== null) role.carrier = roles.get(carrier);
      // A text that repeats another one moves as that does; a photo is carried by its frame.
      const move = moves.get(carrier !== null && !element.clipPath ? carrier : text(element.id));
      const framed = (photos.get(text(element.id)) ?? []).flatMap(
        ({ id }) => roles.get(text(id))?.object ?? [],
      );
      if (move) role.part = new Part(role.object, this.#film, move, framed);
    }
    return [...roles.values()];
  }
}

/** The one rule for what is on the screen: its page is, and it has come in, as has what it belongs to. */
function isShown({ from, until, part, carrier }: Role, seconds: number): boolean {
  if (seconds < from || seconds >= until) return false;
  return seconds - from >= (part?.entersAt ?? 0) && (!carrier || isShown(carrier, seconds));
}
