import { createHash, randomBytes, randomInt } from 'node:crypto';

/** Without signs that people mistake for others. */
const SIGNS = 'ABCDEFGHJKMNPQRSTUVWXYZ23456789';
const CODE_LENGTH = 8;

/** One way into a share: the service keeps no code, only what tells a right one from a wrong one. */
export interface PeerAccess {
  id: string;
  label: string;
  kind: 'code' | 'password';
  expiresAt: number | null;
  revoked: boolean;
  mark: string;
}

export const newId = (bytes = 12): string => randomBytes(bytes).toString('base64url');

const markOf = (shareId: string, code: string): string =>
  createHash('sha256').update(`${shareId} ${code}`).digest('hex');

/** Codes are read out and typed: case and gaps don't count. */
const plain = (code: string): string => code.toUpperCase().replace(/[^A-Z0-9]/g, '');

export const isOver = (end: number | null): boolean => end !== null && end * 1000 <= Date.now();

export function newAccess(
  shareId: string,
  { label, expiresAt = null, password }: { label: string; expiresAt?: number | null; password?: string },
): { access: PeerAccess; code: string } {
  const code = password ?? Array.from({ length: CODE_LENGTH }, () => SIGNS[randomInt(SIGNS.length)]).join('');
  const kind = password ? 'password' : 'code';
  const mark = markOf(shareId, password ?? plain(code));
  return { access: { id: newId(), label, kind, expiresAt, revoked: false, mark }, code };
}

/** The access that a code opens, if it still does. */
export const accessFor = (
  shareId: string,
  accesses: readonly PeerAccess[],
  typed: string,
): PeerAccess | undefined =>
  accesses.find(
    ({ kind, mark, revoked, expiresAt }) =>
      !revoked && !isOver(expiresAt) && mark === markOf(shareId, kind === 'code' ? plain(typed) : typed),
  );
