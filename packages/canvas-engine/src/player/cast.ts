import { text } from '@vantelle/design-format';
import { asSprite, CanvasHelper } from '../canvas-helper.ts';
import type { SceneObject } from '../contracts.ts';
import { groundsOf } from './film.ts';
import { Part } from './part.ts';
import { playable } from './reading.ts';
import type { Film, FilmPage } from './records.ts';
import { carrierOf, movesOf } from './schedule.ts';

/** An object of the film, and when it is on the screen. */
export interface Role {
  object: SceneObject;
  /** Seconds from the start of the film. */
  from: number;
  until: number;
  part?: Part;
  /** Who it comes and goes with. */
  carrier?: Role;
}

/** The objects of one page. What stands behind its elements is kept apart: it lies below the elements of all pages. */
export interface PageCast {
  grounds: readonly Role[];
  elements: readonly Role[];
}

/** Whether an element stays on the screen when its page is over. */
export const staysOn = ({ elements }: FilmPage): boolean =>
  playable({ elements }).some(({ qtvShowOnAllPages }) => !!qtvShowOnAllPages);

/** The one rule for what is on the screen: its page is, and it has come in, as has what it belongs to. */
export function isShown({ from, until, part, carrier }: Role, seconds: number): boolean {
  if (seconds < from || seconds >= until) return false;
  return seconds - from >= (part?.entersAt ?? 0) && (!carrier || isShown(carrier, seconds));
}

/** Makes the objects of a page, which is on the screen from one second to another, and gives each its part. */
export async function castPage(film: Film, page: FilmPage, from: number, until: number): Promise<PageCast> {
  const records = playable(page);
  const grounds = groundsOf(page, film);
  const objects = await CanvasHelper.makeObjects([...grounds, ...records].map(asSprite));
  const roleOf = (object: SceneObject): Role => ({ object, from, until });
  const elements = objects.slice(grounds.length).map(roleOf);
  const byId = new Map(records.map(({ id }, index) => [text(id), elements[index]!]));
  const carriers = records.map((record) => carrierOf(record, byId));
  const moves = new Map(movesOf(page, film).map((move) => [move.element, move]));
  records.forEach((record, index) => {
    const role = elements[index]!;
    const carrier = carriers[index];
    if (record.qtvShowOnAllPages) role.until = Infinity;
    if (carrier) role.carrier = byId.get(carrier);
    // A text that repeats another one moves as that does; a photo is carried by its frame.
    const leader = carrier && !record.clipPath ? records.find(({ id }) => id === carrier) : record;
    const move = moves.get(leader!);
    const framed = elements.filter((_, at) => records[at]!.clipPath && carriers[at] === record.id);
    if (move)
      role.part = new Part(
        role.object,
        film,
        move,
        framed.map(({ object }) => object),
      );
  });
  return { grounds: objects.slice(0, grounds.length).map(roleOf), elements };
}
