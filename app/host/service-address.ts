import { isThisComputer } from './this-computer.ts';

/** Whether nobody on the way can read or change what travels: encrypted, or within this computer. */
function isSealed({ protocol, hostname, username, password }: URL): boolean {
  const isSafe = protocol === 'https:' || (protocol === 'http:' && isThisComputer(hostname));
  return isSafe && !username && !password;
}

/** Whether an address that a service has named may be asked, and sent files. */
export function isSafeAddress(address: string): boolean {
  const url = URL.parse(address);
  return url !== null && isSealed(url);
}

/**
 * The address of a service, without a slash at its end; null for one that must not get tokens or name what is run here.
 * Whoever sends a token there follows no redirects: it would travel along.
 */
export function serviceAddress(named: string): string | null {
  const url = URL.parse(named.trim());
  if (!url || url.search || url.hash || !isSealed(url)) return null;
  return url.href.replace(/\/+$/, '');
}
