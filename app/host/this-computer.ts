import { BlockList, isIP } from 'node:net';

const loopback = new BlockList();
loopback.addSubnet('127.0.0.0', 8);
loopback.addAddress('::1', 'ipv6');

/** Whether the host name of an address stands for this computer, which unsealed words never leave. */
export function isThisComputer(hostname: string): boolean {
  const host = hostname.replace(/^\[|\]$/g, '');
  return host === 'localhost' || (isIP(host) > 0 && loopback.check(host, isIP(host) === 6 ? 'ipv6' : 'ipv4'));
}

/**
 * Whether a path names a file of another computer. Windows signs the person in there as soon as anything asks for such a
 * file, so this is asked before the file system is.
 */
export const isOnAnotherComputer = (file: string): boolean => /^[\\/]{2}/.test(file);
