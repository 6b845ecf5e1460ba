import { text } from '@vantelle/design-format';
import { asSprite, CanvasHelper } from '../canvas-helper.ts';
import type { SceneObject } from '../contracts.ts';
import type { ElementRecord } from '../element-record.ts';
import { groundsOf } from './film.ts';
import { Part } from './part.ts';
import { animateFrames, playable } from './reading.ts';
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

const isCarriedBy = (role: Role | undefined, other: Role): boolean =>
  !!role && (role === other || isCarriedBy(role.carrier, other));

/** Says who comes and goes with whom. Two that name each other belong to nobody, or neither would ever come. */
function joinCarriers(roles: readonly Role[], carriers: readonly (Role | undefined)[]): void {
  roles.forEach((role, index) => {
    const carrier = carriers[index];
    if (carrier && !isCarriedBy(carrier, role)) role.carrier = carrier;
  });
}

/** Gives everybody who moves a part. Photos are carried by their frame, and a text that repeats another moves as that does. */
function castParts(
  film: Film,
  page: FilmPage,
  records: readonly ElementRecord[],
  roles: readonly Role[],
): void {
  const moves = new Map(movesOf(page, film).map((move) => [move.element, move]));
  roles.forEach((role, index) => {
    const leader = role.carrier && !records[index]!.clipPath ? roles.indexOf(role.carrier) : index;
    const move = moves.get(records[leader]!);
    const photos = roles.filter(({ carrier }, at) => carrier === role && records[at]!.clipPath);
    const framed = photos.map(({ object }) => object);
    if (move) role.part = new Part(role.object, film, move, framed);
  });
}

/** Makes the objects of a page, which is on the screen from one second to another. */
export async function castPage(film: Film, stored: FilmPage, from: number, until: number): Promise<PageCast> {
  const page = animateFrames(stored);
  const records = playable(page);
  const behind = groundsOf(page, film);
  const objects = await CanvasHelper.makeObjects([...behind, ...records].map(asSprite));
  const roles = objects.map((object): Role => ({ object, from, until }));
  const grounds = roles.slice(0, behind.length);
  const elements = roles.slice(behind.length);
  records.forEach(({ qtvShowOnAllPages }, index) => {
    if (qtvShowOnAllPages) elements[index]!.until = Infinity;
  });
  const byId = new Map(records.map(({ id }, index) => [text(id), elements[index]!]));
  byId.delete('');
  joinCarriers(
    elements,
    records.map((record) => byId.get(carrierOf(record, byId) ?? '')),
  );
  castParts(film, page, records, elements);
  return { grounds, elements };
}
