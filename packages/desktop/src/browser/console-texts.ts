/*
 * Turns three kinds of debugging protocol events into a line of text and a level each, and hands
 * them to the caller's report function. Values written to the console and thrown ones share one
 * conversion to text, while log entries bring their own text and address.
 */
import type { BrowserPage } from './browser-page.ts';

interface RemoteValue {
  value?: unknown;
  description?: string;
  subtype?: string;
  preview?: { properties: { name: string; value?: string }[] };
}

/** Reports what a page writes to its console, what it fails to load and the errors that nobody caught. */
export async function followConsole(
  page: BrowserPage,
  report: (text: string, level: string) => void,
): Promise<void> {
  page.onProtocol((method, params: any) => {
    if (method === 'Runtime.consoleAPICalled') report(params.args.map(textOf).join(' '), params.type);
    else if (method === 'Log.entryAdded')
      report([params.entry.text, params.entry.url].filter(Boolean).join(' '), params.entry.level);
    else if (method === 'Runtime.exceptionThrown')
      report(textOf(params.exceptionDetails.exception ?? params.exceptionDetails), 'error');
  });
  // Enabling the log also sends the entries collected so far, so the listener above has to be in
  // place first.
  await Promise.all([page.protocol('Runtime.enable'), page.protocol('Log.enable')]);
}

function textOf({ value, description, subtype, preview }: RemoteValue): string {
  if (value !== undefined) return String(value);
  // An error may come with a preview too, but its description holds the message and the stack.
  if (!preview || subtype === 'error') return description ?? '';
  return `{${preview.properties.map((one) => `${one.name}: ${one.value}`).join(', ')}}`;
}
