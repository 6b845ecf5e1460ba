import type { LibraryRow, PlatformBridge } from '@vantelle/host-bridge';

/** The host answers no more rows at a time. */
const MOST = 500;

/** Every design of the library, however many there are; the one edited last comes first. */
export async function allDesigns(bridge: PlatformBridge, offset = 0): Promise<readonly LibraryRow[]> {
  const rows = (await bridge.listDesigns?.('', { limit: MOST, offset, sort: 'edited' })) ?? [];
  return rows.length < MOST ? rows : [...rows, ...(await allDesigns(bridge, offset + MOST))];
}
