import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import type { VideoProject } from '@vantelle/design-format/video/index';

/** What is known of a template whose picture has been drawn. */
export interface Card {
  /** The day of its first picture: "2026-12-23". */
  added: string;
  /** What the picture was drawn from. */
  drawn: string;
}

export type Cards = Readonly<Record<string, Card>>;

/** The pictures of all templates, as the application ships them. */
export const PICTURES = path.join(import.meta.dirname, '../assets/video-templates');

const FILE = path.join(import.meta.dirname, 'cards.json');

export const readCards = (): Cards => (fs.existsSync(FILE) ? JSON.parse(fs.readFileSync(FILE, 'utf8')) : {});

/** Keeps the cards in the order of their ids. */
export function writeCards(cards: Cards): void {
  const sorted = Object.entries(cards).toSorted(([one], [other]) => (one < other ? -1 : 1));
  fs.writeFileSync(FILE, `${JSON.stringify(Object.fromEntries(sorted), null, 2)}\n`);
}

/** Another text as soon as the template looks different. */
export const lookOf = ({ tracks, media, background }: VideoProject): string =>
  createHash('sha256')
    .update(JSON.stringify([tracks, media, background]))
    .digest('hex')
    .slice(0, 12);
