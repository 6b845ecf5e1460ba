import { canBe, kindOf, type KindWith, type ResolvedDocument } from '@vantelle/design-format';
import { collageFilm } from './collage-film.ts';
import { designFilm } from './design-film.ts';
import type { FilmKind } from './film-kind.ts';
import { projectFilm } from './project-film.ts';

/** Every kind of document that can be filmed; its length and size stand in `FILM_FACTS`. */
const FILM_KINDS: Record<KindWith<'film'>, FilmKind> = {
  design: designFilm,
  video: projectFilm,
  collage: collageFilm,
};

export function filmKindOf(doc: ResolvedDocument): FilmKind {
  const kind = kindOf(doc);
  if (!canBe(kind, 'film')) throw new Error(`Nothing here films a ${kindOf(doc)}.`);
  return FILM_KINDS[kind];
}
