// What the page asks of the service that keeps shared designs.
import { isRecord, text, type UnknownRecord } from '@vantelle/design-format/records';

const UNREACHABLE = 'The design could not be reached. Check the internet connection and try again.';

/** A refusal of the service's, in its own words. */
export class ServiceRefusal extends Error {
  readonly code: string;

  constructor({ error, message }: UnknownRecord) {
    super(text(message) || 'The design could not be opened.');
    this.code = text(error);
  }
}

const reach = (address: string, request?: RequestInit): Promise<Response> =>
  fetch(address, { ...request, redirect: 'error' }).catch((cause: unknown) => {
    throw new Error(UNREACHABLE, { cause });
  });

async function ask(route: string, question: object): Promise<UnknownRecord> {
  const response = await reach(`/api/share/${route}/`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(question),
  });
  const answer: unknown = await response.json().catch(() => null);
  if (!isRecord(answer))
    throw new Error('The service behind this link answered unexpectedly. Try again later.');
  if (!response.ok || answer.ok === false) throw new ServiceRefusal(answer);
  return answer;
}

/** Opens a share to this browser; fails for a code that doesn't fit. */
export const unlock = (shareId: string, code: string): Promise<unknown> => ask('unlock', { shareId, code });

/** The document of a share as it is stored, which is a stranger's; refuses with `locked` until a code was given. */
export const fetchPackage = async (shareId: string): Promise<unknown> =>
  (await ask('package', { shareId })).package;

/** A file of a share. */
export async function fetchFile(shareId: string, revision: number, name: string): Promise<ArrayBuffer> {
  const response = await reach(`/s/${shareId}/${revision}/${name}`);
  if (!response.ok)
    throw new Error('A part of the design is missing. Ask whoever sent the link for a new one.');
  return response.arrayBuffer();
}
