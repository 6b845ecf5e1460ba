import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import type { LaidOut } from './group.ts';

/** What is known of a template whose picture has been drawn. */
export interface Card {
  /** The day of its first picture: "2026-12-23". */
  added: string;
  /** What the picture was drawn from. */
  drawn: string;
}

export type Cards = Readonly<Record<string, Card>>;

/** The pictures of all templates, as the application ships them. */
export const PICTURES = path.join(import.meta.dirname, '../assets/text-templates');

const fileOf = (group: string): string => path.join(import.meta.dirname, 'groups', group, 'cards.json');

export const readCards = (group: string): Cards =>
  fs.existsSync(fileOf(group)) ? JSON.parse(fs.readFileSync(fileOf(group), 'utf8')) : {};

/** Keeps the cards of a group, in the order of their ids. */
export function writeCards(group: string, cards: Cards): void {
  const sorted = Object.fromEntries(
    Object.entries(cards).toSorted(([one], [other]) => (one < other ? -1 : 1)),
  );
  fs.writeFileSync(fileOf(group), `${JSON.stringify(sorted, null, 2)}\n`);
}

/** Another text as soon as the template would look different; what comes in a group looks the same. */
export const lookOf = ({ size, elements }: LaidOut): string =>
  createHash('sha256')
    .update(JSON.stringify([size, elements.map(({ inDrawing: _group, ...look }) => look)]))
    .digest('hex')
    .slice(0, 12);
