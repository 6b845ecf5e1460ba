import type { LibraryRow, PlatformBridge } from '@vantelle/host-bridge';

/** The host answers no more rows at a time. */
const MOST = 500;

/** Every design of the library, however many there are; the one edited last comes first. */
export async function allDesigns(host: PlatformBridge, offset = 0): Promise<readonly LibraryRow[]> {
  const rows = (await host.listDesigns?.('', { limit: MOST, offset, sort: 'edited' })) ?? [];
  return rows.length < MOST ? rows : [...rows, ...(await allDesigns(host, offset + MOST))];
}
