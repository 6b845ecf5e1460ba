import os from 'node:os';

const KINDS: Readonly<Record<string, string>> = { darwin: 'Mac', win32: 'Windows PC' };

/** What the customer's account on the shop calls this computer. */
export function deviceLabel(hostname = os.hostname(), platform: string = process.platform): string {
  const kind = KINDS[platform] ?? 'Computer';
  const name = hostname
    .replace(/\.local$/i, '')
    .replace(/[^\p{L}\p{Nd} ._'()-]+/gu, ' ')
    .trim()
    .slice(0, 40);
  return name ? `${name} (${kind})` : kind;
}
