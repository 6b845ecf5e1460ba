import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { pathToFileURL } from 'node:url';
import { redact } from './redact.ts';

const MAX_BYTES = 2 * 1024 * 1024;

const textOf = (part: unknown): string => {
  if (typeof part === 'string') return part;
  if (part instanceof Error) return part.stack ?? part.message;
  return JSON.stringify(part) ?? '';
};

const moment = (): string => new Date().toISOString();

/**
 * One file of messages with its predecessor beside it. People send it when they ask for help, so it holds no credential.
 * It never stops the program: a line that can't be written is dropped.
 */
export class Log {
  readonly file: string;

  constructor(file: string) {
    this.file = file;
  }

  write(level: string, ...parts: unknown[]): void {
    try {
      const line = `${moment()} ${level} ${redact(parts.map(textOf).join(' '))}\n`;
      if ((fs.statSync(this.file, { throwIfNoEntry: false })?.size ?? 0) > MAX_BYTES) {
        fs.renameSync(this.file, `${this.file}.1`);
      }
      fs.appendFileSync(this.file, line);
    } catch {
      // The console has the message.
    }
  }

  /** The predecessor's text, then the current one. */
  texts(): [string, string] {
    const read = (file: string): string => {
      try {
        return fs.readFileSync(file, 'utf8');
      } catch {
        return '';
      }
    };
    return [read(`${this.file}.1`), read(this.file)];
  }
}

/** "linux x64, Node 24.1.0": what the program runs on. */
export const systemLine = (): string => `${process.platform} ${process.arch}, Node ${process.versions.node}`;

/** Copies the console into the log from here on, and notes every error that nobody caught. */
export function startLog(file: string, version: string): Log {
  const log = new Log(file);
  try {
    fs.mkdirSync(path.dirname(file), { recursive: true, mode: 0o700 });
  } catch {
    // Without a folder every line is dropped.
  }
  // Once nobody reads them any more, as behind `| head`, each line would be the next error that nobody caught.
  for (const output of [process.stdout, process.stderr]) output.on('error', () => {});
  const tell = console.error.bind(console);
  for (const level of ['log', 'warn', 'error'] as const) {
    const own = console[level].bind(console);
    console[level] = (...parts: unknown[]) => {
      own(...parts);
      log.write(level.toUpperCase(), ...parts);
    };
  }
  for (const event of ['uncaughtException', 'unhandledRejection'] as const) {
    process.on(event, (reason: unknown) => {
      tell(textOf(reason));
      log.write('CRASH', reason);
    });
  }
  log.write('LOG', `Vantelle ${version} starting — ${systemLine()}`);
  return log;
}

export interface ReportFacts {
  version: string;
  /** Name and version of the page engine. */
  engine: string;
  library: string;
  /** Fails when the library is the trouble that is being reported. */
  stats(): { designs: number; assets: number; bytes: number };
}

/** The text with "~" for the person's own folder, which often bears their full name. */
function withoutHome(text: string): string {
  const home = os.homedir();
  if (path.dirname(home) === home) return text;
  // As it is, inside of JSON, and in the address of a file.
  const forms = new Set([home, JSON.stringify(home).slice(1, -1), pathToFileURL(home).pathname]);
  return [...forms].reduce(
    (cleaned, form) => cleaned.replaceAll(`${form}/`, '~/').replaceAll(`${form}\\`, '~\\'),
    text,
  );
}

/** The text that a person saves and sends when something went wrong. */
export function logReport(log: Log, { version, engine, library, stats }: ReportFacts): string {
  let size = '';
  try {
    const { designs, assets, bytes } = stats();
    size = ` (designs ${designs}, files ${assets}, ${Math.round(bytes / 1024 / 1024)}MB)`;
  } catch {
    // The line names the folder alone.
  }
  const report = [
    `Vantelle ${version}`,
    `${systemLine()}, ${engine}`,
    `library: ${library}${size}`,
    `saved: ${moment()}`,
    '',
    ...log.texts(),
  ].join('\n');
  return withoutHome(report);
}
