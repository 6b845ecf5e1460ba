import { isRecord, list, number, oneOf, record, text, type UnknownRecord } from '@vantelle/design-format';
import { SHARE_FORMATS } from '@vantelle/design-format/share/types';
import type { ListedShare, ShareAccess } from '@vantelle/host-bridge';
import type { Answer } from '../ask-service.ts';
import { jsonOrNull } from '../json-or-null.ts';
import { ShareError, unexpected } from './share-error.ts';

/** More than the longest list of links. */
const MOST_BYTES = 8 * 1024 * 1024;

/** What the service answers; fails with its own sentence when it has refused. */
export async function readAnswer(answer: Answer): Promise<UnknownRecord> {
  const { status } = answer;
  const told = jsonOrNull((await answer.body(MOST_BYTES)).toString());
  if (!isRecord(told))
    throw status === 403
      ? new ShareError('server', 'The request was blocked on its way to the server.')
      : unexpected();
  if (status >= 200 && status < 300 && told.ok !== false) return told;
  const { ok: _, error, message, ...detail } = told;
  throw new ShareError(text(error) || 'server', text(message) || 'The share server refused that.', detail);
}

/** A link as the service lists it, without what this computer knows of it. */
export interface ServiceShare extends Omit<ListedShare, 'canUpdate'> {
  /** Whether there is a version that customers can see. */
  isFilled: boolean;
  nextRevision: number | null;
}

export const sharesIn = (told: UnknownRecord): ServiceShare[] => list(told.shares).map(record).map(readShare);

const readShare = (told: UnknownRecord): ServiceShare => ({
  id: text(told.id),
  title: text(told.title),
  status: text(told.status),
  revision: number(told.revision),
  isFilled: told.revision !== 0,
  nextRevision: number(told.nextRevision) || null,
  formats: SHARE_FORMATS.filter((format) => list(told.formats).includes(format)),
  expiresAt: number(told.expiresAt) || null,
  url: text(told.url),
  access: list(told.access).map(record).map(readAccess),
});

const readAccess = (told: UnknownRecord): ShareAccess => ({
  id: text(told.id),
  label: text(told.label),
  kind: oneOf(told.kind, ['code', 'password'], 'code'),
  revoked: told.revoked === true,
  expired: told.expired === true,
});
