const UNREACHABLE = 'The design could not be reached. Check the internet connection and try again.';

/** Milliseconds before the second and the third try. */
const PAUSES = [500, 2000];

/** Asks a server and reads its whole answer. A connection that breaks is given another chance, also in the middle. */
export async function reach<Content>(
  address: string,
  read: (response: Response) => Promise<Content>,
  request?: RequestInit,
): Promise<Content> {
  for (let tries = 0; ; tries++) {
    try {
      const response = await fetch(address, { ...request, redirect: 'error' });
      return await read(response);
    } catch (cause) {
      // Whatever else `read` refuses is a whole answer.
      if (!isBroken(cause)) throw cause;
      if (tries === PAUSES.length) throw new Error(UNREACHABLE, { cause });
      await new Promise((resolve) => setTimeout(resolve, PAUSES[tries]));
    }
  }
}

/** Browsers tell so of a connection that can't be made or breaks. */
const isBroken = (failure: unknown): boolean =>
  failure instanceof TypeError || (failure instanceof DOMException && failure.name !== 'AbortError');
