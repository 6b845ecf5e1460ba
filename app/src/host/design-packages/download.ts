import dns from 'node:dns/promises';
import { BlockList } from 'node:net';
import { PACKAGE_LIMITS, type FetchedAsset } from '@vantelle/package-io';

const DOWNLOAD_MS = 60_000;
const MOST_REDIRECTS = 5;

/** This computer and the network round it, where a stranger's design has nothing to read. */
const inside = new BlockList();
for (const [network, prefix] of [
  ['0.0.0.0', 8],
  ['10.0.0.0', 8],
  ['127.0.0.0', 8],
  ['169.254.0.0', 16],
  ['172.16.0.0', 12],
  ['192.168.0.0', 16],
] as const)
  inside.addSubnet(network, prefix);
for (const [network, prefix] of [
  ['::', 127],
  ['fc00::', 7],
  ['fe80::', 10],
] as const)
  inside.addSubnet(network, prefix, 'ipv6');

async function refuseInside({ protocol, hostname }: URL): Promise<void> {
  const host = hostname.replace(/^\[|\]$/g, '');
  // A name that nobody knows fails by itself.
  const found = await dns.lookup(host, { all: true }).catch(() => []);
  const isInside = found.some(({ address, family }) => inside.check(address, family === 6 ? 'ipv6' : 'ipv4'));
  if (isInside || !/^https?:$/.test(protocol)) throw new Error('not a file on the web');
}

/** Asks for an address, and for those that it leads on to. */
async function follow(address: string, signal: AbortSignal): Promise<Response> {
  const lost = (): Error => new Error(signal.aborted ? 'timed out' : 'no connection');
  let url = new URL(address);
  for (let redirects = 0; redirects <= MOST_REDIRECTS; redirects++) {
    await refuseInside(url);
    const response = await fetch(url, { signal, redirect: 'manual' }).catch(() => {
      throw lost();
    });
    const next = response.status >= 300 && response.status < 400 && response.headers.get('location');
    if (!next) return response;
    await response.body?.cancel();
    url = new URL(next, url);
  }
  throw lost();
}

/** The answer's body, given up as soon as it is larger than any file of a package may be. */
async function bodyOf(response: Response): Promise<Uint8Array> {
  const parts: Uint8Array[] = [];
  let size = 0;
  for await (const part of response.body ?? []) {
    size += part.length;
    if (size > PACKAGE_LIMITS.entryBytes) throw new Error('too large');
    parts.push(part);
  }
  return Buffer.concat(parts);
}

/** Downloads one file that a design names; the failures are words for the import's report. */
export async function download(address: string): Promise<FetchedAsset> {
  const signal = AbortSignal.timeout(DOWNLOAD_MS);
  const response = await follow(address, signal);
  if (response.status === 404) throw new Error('no longer on the server');
  if (!response.ok) throw new Error(`server said ${response.status}`);
  const bytes = await bodyOf(response).catch((failure: Error) => {
    if (failure.message === 'too large') throw failure;
    throw new Error(signal.aborted ? 'timed out' : 'no connection');
  });
  return { bytes, contentType: response.headers.get('content-type') };
}
