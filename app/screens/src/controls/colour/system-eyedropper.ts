import { hex } from './colour.ts';

interface EyeDropper {
  open(options: { signal: AbortSignal }): Promise<{ sRGBHex: string }>;
}

const runtime = globalThis as { EyeDropper?: new () => EyeDropper };

/** Whether the system offers an eyedropper that reaches beyond the window. */
export const canSample = runtime.EyeDropper !== undefined;

let dropper: AbortController | undefined;

/** A colour from anywhere on the screen, or null when the person cancels. A second call ends the first. */
export async function sampleHex(): Promise<string | null> {
  dropper?.abort();
  const own = (dropper = new AbortController());
  try {
    const result = await new runtime.EyeDropper!().open({ signal: own.signal });
    return hex(result.sRGBHex);
  } catch {
    return null;
  } finally {
    if (dropper === own) dropper = undefined;
  }
}
