import dns from 'node:dns';
import http from 'node:http';
import https from 'node:https';
import { BlockList, isIP, type LookupFunction } from 'node:net';

/**
 * This computer and the network round it, where a stranger's design has nothing to read. 198.18.0.0/15 isn't here: some
 * programs for private connections give every name on the web an address of that range.
 */
const inside = new BlockList();
for (const [network, prefix] of [
  ['0.0.0.0', 8],
  ['10.0.0.0', 8],
  ['100.64.0.0', 10], // networks of providers, and those that join a person's computers over the web
  ['127.0.0.0', 8],
  ['169.254.0.0', 16],
  ['172.16.0.0', 12],
  ['192.0.0.0', 24],
  ['192.168.0.0', 16],
  ['224.0.0.0', 3], // several computers at once, and all of them
] as const) {
  inside.addSubnet(network, prefix);
  // Networks without IPv4 reach its addresses under this one, the private ones too.
  inside.addSubnet(`64:ff9b::${network}`, 96 + prefix, 'ipv6');
}
for (const [network, prefix] of [
  ['::', 127],
  ['fc00::', 7],
  ['fe80::', 9], // also the older form of private networks
  ['ff00::', 8],
] as const)
  inside.addSubnet(network, prefix, 'ipv6');

const isInside = (address: string): boolean => inside.check(address, isIP(address) === 6 ? 'ipv6' : 'ipv4');
const notOutside = (): Error => new Error('not a file on the web');

/** Looks a name up for the connection itself: a name that changes its address between two look-ups gains nothing. */
const lookUpOutside: LookupFunction = (name, options, answer) => {
  dns.lookup(name, { ...options, all: true }, (failure, found) => {
    if (failure) return answer(failure, '');
    if (found.some(({ address }) => isInside(address))) return answer(notOutside(), '');
    if (options.all) answer(null, found);
    else answer(null, found[0]!.address, found[0]!.family);
  });
};

const trusted = new Set<string>();

/** Lets an address of this computer through, such as that of a web shop under test. A setting may name it, a design never. */
export const trustOrigin = (origin: string): void => void trusted.add(origin);

const kept = { keepAlive: true, lookup: lookUpOutside };
/** Some servers refuse whoever doesn't say what he is. */
const HEADERS = { 'accept-encoding': 'identity', accept: '*/*', 'user-agent': 'Vantelle' };

/** Connections of their own, so that none that was opened without the check is ever used. */
const CLIENTS = {
  'http:': { get: http.get, agent: new http.Agent(kept) },
  'https:': { get: https.get, agent: new https.Agent(kept) },
};

/** Asks a server on the web; refuses addresses of this computer and of the network round it. */
export async function askOutside(address: string, signal: AbortSignal): Promise<http.IncomingMessage> {
  const url = URL.parse(address);
  if (!url) throw notOutside();
  const client = CLIENTS[url.protocol as keyof typeof CLIENTS];
  const host = url.hostname.replace(/^\[|\]$/g, '');
  // An address that is written out is never looked up.
  const isTrusted = trusted.has(url.origin);
  if (!client || (isIP(host) && isInside(host) && !isTrusted)) throw notOutside();
  const options = { agent: isTrusted ? undefined : client.agent, signal, headers: HEADERS };
  return new Promise((resolve, reject) => {
    client.get(url, options, resolve).on('error', reject);
  });
}
