import type { ListedShare, ShareAccess } from '@vantelle/host-bridge';
import { DAY } from '../../controls/words-and-numbers/dates.ts';

/** How long links may work, in days; 0 stands for no end. */
export const EXPIRIES = [
  { days: 7, label: '7 days' },
  { days: 30, label: '30 days' },
  { days: 90, label: '90 days' },
  { days: 365, label: 'A year' },
  { days: 0, label: 'No expiry' },
] as const;

export const USUAL_DAYS = 30;

/** For whom a code is when nobody is named. */
export const ANYBODY = 'Customer';

const DAY_S = 24 * 60 * 60;

/** The moment so many days from now, as links know it. */
export const expiryIn = (days: number): number | null =>
  days ? Math.floor(Date.now() / 1000) + days * DAY_S : null;

export const dateText = (seconds: number): string => DAY.format(seconds * 1000);

export const endText = ({ expiresAt }: Pick<ListedShare, 'expiresAt'>): string =>
  expiresAt === null ? 'no expiry' : `ends ${dateText(expiresAt)}`;

const isOver = ({ expiresAt }: Pick<ListedShare, 'expiresAt'>): boolean =>
  expiresAt !== null && expiresAt * 1000 <= Date.now();

/** What customers meet when they open a link. */
export function statusText(link: Pick<ListedShare, 'status' | 'expiresAt' | 'undone'>): string {
  if (link.undone) return link.undone === 'disabled' ? 'Still on' : 'Still turned off';
  if (link.status === 'disabled') return 'Turned off';
  if (link.status !== 'active') return link.status;
  return isOver(link) ? 'Expired' : 'On';
}

export function accessText({ revoked, expired, kind }: ShareAccess): string {
  if (revoked) return 'revoked';
  if (expired) return 'expired';
  return kind === 'password' ? 'your password' : 'code';
}
