import type { LibraryTemplate, TemplateGroup } from '@vantelle/host-bridge/templates';
import { type Block, framed } from './dsl/index.ts';
import type { Use } from './tags.table.ts';

export interface TemplateOptions {
  topic?: string;
  /** The layout is a whole page, without a margin. */
  fills?: true;
  margin?: number;
  /** Words may lie on other words. */
  layered?: true;
  /** A collage mixes as many fonts as it likes. */
  isCollage?: true;
}

/** A template before it is laid out. */
export interface Draft extends TemplateOptions {
  name: string;
  tags: readonly string[];
  layOut(): Block;
}

/** One template: its name, what it is for and other tags, and what its look asks for. */
export type Row<Content> = [
  name: string,
  tags: readonly [Use, ...string[]],
  content: Content,
  options?: TemplateOptions,
];

/** A look with its templates, the best one first. */
export const look = <Content>(layOut: (content: Content) => Block, rows: readonly Row<Content>[]): Draft[] =>
  rows.map(([name, tags, content, options]) => ({ name, tags, ...options, layOut: () => layOut(content) }));

/** A layout that also comes on a card, in templates that name a ground. */
export const carded =
  <Content extends object>(layOut: (content: Content) => Block) =>
  (content: Content & { ground?: string }): Block =>
    content.ground ? framed(layOut(content), 80, { fill: content.ground }) : layOut(content);

/** A group with its looks. The library shows the first template of each look, then the second of each, and so on. */
export interface GroupOfLooks extends TemplateGroup {
  looks: readonly Draft[][];
}

/** What the application ships of a template, but for the day it came into the library. */
export type LaidOut = Omit<LibraryTemplate, 'added'>;
