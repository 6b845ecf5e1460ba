/*
 * Sorts the elements of a design into texts, photos and shapes, and describes each as something a
 * customer may change or as something with a problem. Relations are worked out once per page and
 * serve all three kinds.
 */
import { isVideoDesign, list, text, type DesignDocument, type Variable } from '@vantelle/design-format';
import { permissionsOf, type ItemKind } from '@vantelle/design-format/share/share-permissions';
import type { ShareCandidate, ShareItems } from '@vantelle/host-bridge';
import { capabilitiesOf, kindOfItem, problemOf } from './refusals.ts';
import { elementId, relationsOf, type Placed, type Relations } from './relations.ts';

/** What of a design customers could be allowed to change, and why they can't change the rest. */
export function candidatesIn(document: DesignDocument): Omit<ShareItems, 'suggested'> {
  const pages = relationsOf(document);
  // Elements without an id are passed over, since a candidate is referred to by its id.
  const offered = (kind: ItemKind) =>
    pages.flatMap((relations) =>
      relations.all
        .filter(({ element }) => elementId(element) && kindOfItem(element) === kind)
        .map((placed) => candidateOf(kind, placed, relations)),
    );
  // Music counts only with a url. Its name is cut to 80 characters, and an empty one becomes
  // “Soundtrack”.
  const { music } = document;
  return {
    fields: offered('text'),
    slots: offered('photo'),
    shapes: offered('shape'),
    video: isVideoDesign(document),
    music: music?.url ? text(music.name).slice(0, 80) || 'Soundtrack' : null,
    variables: (list(document.variables) as Variable[]).map(({ id, label, type }) => ({ id, label, type })),
  };
}

function candidateOf(kind: ItemKind, { element, page }: Placed, relations: Relations): ShareCandidate {
  const problem = problemOf(kind, element, relations);
  const name = text(kind === 'text' ? element.text : element.qtvName).slice(0, 80);
  const capable = permissionsOf(kind, capabilitiesOf(kind, element, relations), 'full');
  // With a problem, false is spread, which adds nothing: capable is then absent, not null.
  return { elementId: elementId(element), page, name, problem, ...(problem === null && { capable }) };
}
