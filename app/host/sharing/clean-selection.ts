import { isRecord, list, oneOf, record, text, type UnknownRecord } from '@vantelle/design-format';
import { DESIGN_ID } from '@vantelle/selling/products/ids';
import { ITEM_ID } from '@vantelle/design-format/share/share-fields';
import { firstOf, matching, positiveWhole } from '@vantelle/design-format/record-fields';
import {
  SHARE_PERMISSIONS,
  type SharedItem,
  type SharePermission,
  type ShareSelection,
} from '@vantelle/design-format/share/types';

const MOST = { fields: 120, slots: 36, shapes: 120, pages: 50, label: 80, length: 500 };

/** A selection made afresh of what a window sent or an earlier run has written. */
export function cleanSelection(given: unknown): ShareSelection {
  const sent = record(given);
  const preset = oneOf<ShareSelection['preset']>(
    sent.preset,
    ['full', 'flexible', 'personalize'],
    'personalize',
  );
  return {
    schema: oneOf(sent.schema, ['v4', 'v3', 'v2'], 'v3'),
    preset,
    add: cleanAdditions(sent.add, preset !== 'personalize'),
    fields: itemsOf(sent.fields, MOST.fields),
    slots: itemsOf(sent.slots, MOST.slots),
    shapes: itemsOf(sent.shapes, MOST.shapes),
    pages: list(sent.pages)
      .filter((page): page is number => Number.isInteger(page))
      .slice(0, MOST.pages),
    sound: { replace: record(sent.sound).replace !== false },
    wholeSong: sent.wholeSong === true,
  };
}

function cleanAdditions(sent: unknown, usual: boolean): ShareSelection['add'] {
  const { text: words, photo, shape } = isRecord(sent) ? sent : { text: usual, photo: usual, shape: usual };
  return { text: words === true, photo: photo === true, shape: shape === true };
}

const itemsOf = (sent: unknown, most: number): SharedItem[] =>
  firstOf(sent, most)
    .map(record)
    .filter(({ elementId }) => DESIGN_ID.test(String(elementId)))
    .map(cleanItem);

function cleanItem(sent: UnknownRecord): SharedItem {
  const fieldId = matching(sent.fieldId, ITEM_ID);
  const maxLength = positiveWhole(sent.maxLength);
  return {
    elementId: String(sent.elementId),
    label: text(sent.label).slice(0, MOST.label),
    ...(fieldId && { fieldId }),
    ...(maxLength && { maxLength: Math.min(maxLength, MOST.length) }),
    ...(isRecord(sent.permissions) && { permissions: cleanPermissions(sent.permissions) }),
  };
}

function cleanPermissions(sent: UnknownRecord): SharedItem['permissions'] {
  const given = SHARE_PERMISSIONS.filter((key) => typeof sent[key] === 'boolean');
  return Object.fromEntries(given.map((key) => [key, sent[key]])) as Partial<
    Record<SharePermission, boolean>
  >;
}
