const UNREACHABLE = 'The design could not be reached. Check the internet connection and try again.';

/** Milliseconds before the second and the third try. */
const PAUSES = [500, 2000];

/** A connection is broken when nothing comes for so many milliseconds. */
const SILENCE_MS = 15_000;

/** Asks a server and reads its whole answer. A connection that breaks is given another chance, also in the middle. */
export async function reach<Content>(
  address: string,
  read: (response: Response) => Promise<Content>,
  request?: RequestInit,
): Promise<Content> {
  for (let tries = 0; ; tries++) {
    try {
      return await readAlive(address, read, request);
    } catch (cause) {
      // Whatever else `read` refuses is a whole answer.
      if (!isBroken(cause)) throw cause;
      if (tries === PAUSES.length) throw new Error(UNREACHABLE, { cause });
      await new Promise((resolve) => setTimeout(resolve, PAUSES[tries]));
    }
  }
}

/** Reads an answer, however long that takes, as long as more of it keeps coming. */
async function readAlive<Content>(
  address: string,
  read: (response: Response) => Promise<Content>,
  request?: RequestInit,
): Promise<Content> {
  const silence = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const hear = (): void => {
    clearTimeout(timer);
    timer = setTimeout(() => silence.abort(new TypeError('Nothing comes any more.')), SILENCE_MS);
  };
  const heard = new TransformStream<Uint8Array, Uint8Array>({
    transform(part, stream) {
      hear();
      stream.enqueue(part);
    },
  });
  hear();
  try {
    const { signal } = silence;
    const response = await fetch(address, { ...request, redirect: 'error', signal });
    return await read(new Response(response.body?.pipeThrough(heard, { signal }), response));
  } finally {
    clearTimeout(timer);
  }
}

/** Browsers tell so of a connection that can't be made or breaks. */
const isBroken = (failure: unknown): boolean =>
  failure instanceof TypeError || (failure instanceof DOMException && failure.name !== 'AbortError');
