import type { StudioKind } from '@vantelle/design-format';
import type { PlatformBridge } from '@vantelle/host-bridge';

/** So many documents with one name are told apart. */
const MOST_ALIKE = 500;

/** The name for a new document of a studio: with a number where the library has one that is called so. */
export async function freeName(host: PlatformBridge, kind: StudioKind, name: string): Promise<string> {
  const asked = host.listDesigns?.(name, { limit: MOST_ALIKE, madeWith: kind });
  const rows = (await asked?.catch(() => [])) ?? [];
  const taken = new Set(rows.map((row) => row.name));
  let free = name;
  for (let number = 2; taken.has(free); number++) free = `${name} ${number}`;
  return free;
}
