/** A window that is never at rest, as on a busy computer, gets to the work all the same. */
const LONGEST_MS = 500;

/** Resolves once the window has nothing else to do: what people press comes first. */
export const idle = (): Promise<unknown> =>
  new Promise((resolve) =>
    'requestIdleCallback' in window
      ? requestIdleCallback(resolve, { timeout: LONGEST_MS })
      : setTimeout(resolve, 200),
  );
