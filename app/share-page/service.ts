// What the page behind a link asks of the service that keeps shared designs.
import { isRecord, text, type UnknownRecord } from '@vantelle/design-format/records';
import { reach } from './reach.ts';
import type { DesignSource } from './shared-work.ts';

/** A refusal of the service's, in its own words. */
export class ServiceRefusal extends Error {
  readonly code: string;

  constructor({ error, message }: UnknownRecord) {
    super(text(message) || 'The design could not be opened.');
    this.code = text(error);
  }
}

function parsed(words: string): unknown {
  try {
    return JSON.parse(words);
  } catch {
    return null;
  }
}

function ask(route: string, question: object): Promise<UnknownRecord> {
  const read = async (response: Response): Promise<UnknownRecord> => {
    const answer = parsed(await response.text());
    if (!isRecord(answer))
      throw new Error('The service behind this link answered unexpectedly. Try again later.');
    if (!response.ok || answer.ok === false) throw new ServiceRefusal(answer);
    return answer;
  };
  return reach(`/api/share/${route}/`, read, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(question),
  });
}

/** Opens a share to this browser; fails for a code that doesn't fit. */
export const unlock = (shareId: string, code: string): Promise<unknown> => ask('unlock', { shareId, code });

/** The service has too much to do, and may give the file later. */
const isBusy = ({ status }: Response): boolean => status === 429 || status >= 500;

/** Null for a file that the service refuses: it is gone, or the link has ended while the page was open. */
async function readFile(response: Response): Promise<ArrayBuffer | null> {
  if (response.ok) return response.arrayBuffer();
  if (!isBusy(response)) return null;
  throw new Error('A part of the design could not be fetched. Try again later.');
}

/** A share of the service; its document is refused with `locked` until a code was given. */
export function sharedDesign(shareId: string): DesignSource {
  const addressOf = (revision: number, name: string): string => `/s/${shareId}/${revision}/${name}`;
  return {
    id: shareId,
    unreadable: 'This link holds nothing that can be shown here. Ask whoever sent it for a new one.',
    fetchPackage: async () => (await ask('package', { shareId })).package,
    addressOf,
    // Files keep their names from version to version, and who goes on with an older one may need what only that has.
    async fetchFile(revision, name) {
      for (let version = revision; version > 0; version--) {
        const file = await reach(addressOf(version, name), readFile);
        if (file) return file;
      }
      return null;
    },
  };
}
