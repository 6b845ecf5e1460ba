import { tell, type HostContext } from '../context.ts';

/** Whoever makes something of a design means all that it shows: deleted files that it names are back as after a save. */
export function bringBackFiles(host: HostContext, id: string): void {
  if (host.vault.bringBackFilesOf(id)) tell(host, 'files:changed', null);
}
