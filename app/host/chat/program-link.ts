import { spawn, type ChildProcessWithoutNullStreams } from 'node:child_process';
import { createInterface } from 'node:readline';
import { record, text, type UnknownRecord } from '@vantelle/design-format';

const PATIENCE_MS = 60_000;
/** A program that is told to end and doesn't is ended by the system. */
const LAST_PATIENCE_MS = 2000;

/** What the program says of its own accord. */
export interface ProgramTalk {
  onNotice(method: string, params: UnknownRecord): void;
  /** The answer to a question of the program; null for one that nobody here answers. */
  answer(method: string): UnknownRecord | null;
  onExit(code: number | null): void;
  /** A whole line, so that secrets in it can be told. */
  log(line: string): void;
}

export interface ProgramStart {
  program: string;
  args: string[];
  folder: string;
  environment: NodeJS.ProcessEnv;
}

interface Waiting {
  resolve(result: UnknownRecord): void;
  reject(failure: Error): void;
  timer: NodeJS.Timeout;
}

/** The running program of the assistant. Both sides say one JSON text a line. */
export class ProgramLink {
  readonly #child: ChildProcessWithoutNullStreams;
  readonly #talk: ProgramTalk;
  readonly #waiting = new Map<number, Waiting>();
  #asked = 0;
  #gone = false;

  constructor({ program, args, folder, environment }: ProgramStart, talk: ProgramTalk) {
    this.#talk = talk;
    this.#child = spawn(program, args, { cwd: folder, env: environment, windowsHide: true });
    this.#readLines();
    createInterface({ input: this.#child.stderr }).on('line', (said) => talk.log(said.trim()));
    // What is written to a program that has just ended fails there; its end is told below.
    this.#child.stdin.on('error', () => {});
    this.#child.on('error', (failure) => this.#leave(null, failure));
    this.#child.on('exit', (code) => this.#leave(code, new Error('Codex stopped.')));
    process.on('exit', this.end);
  }

  /** A program that leaves a request unanswered is ended: the next one to need it starts it anew. */
  request(method: string, params?: UnknownRecord, patience = PATIENCE_MS): Promise<UnknownRecord> {
    if (this.#gone) return Promise.reject(new Error('Codex stopped.'));
    const id = ++this.#asked;
    return new Promise((resolve, reject) => {
      const giveUp = (): void => this.#leave(null, new Error('Codex does not answer. Try again.'));
      this.#waiting.set(id, { resolve, reject, timer: setTimeout(giveUp, patience) });
      this.#say({ method, id, params });
    });
  }

  notify = (method: string, params: UnknownRecord): void => this.#say({ method, params });

  end = (): void => this.#leave(null, new Error('Codex stopped.'));

  #say(message: UnknownRecord): void {
    if (this.#child.stdin.writable) this.#child.stdin.write(`${JSON.stringify(message)}\n`);
  }

  /** Lines may hold whole pictures, so each piece is looked through once. */
  #readLines(): void {
    let rest = '';
    this.#child.stdout.setEncoding('utf8').on('data', (piece: string) => {
      const lines = piece.split('\n');
      lines[0] = rest + lines[0]!;
      rest = lines.pop()!;
      for (const line of lines) this.#hear(line);
    });
  }

  #hear(line: string): void {
    if (this.#gone) return;
    let said: UnknownRecord;
    try {
      said = record(JSON.parse(line));
    } catch {
      return; // not meant for us
    }
    const { id, method, params } = said;
    if (typeof method === 'string') {
      if (id === undefined) this.#talk.onNotice(method, record(params));
      else this.#reply(id, method);
    } else if (typeof id === 'number') this.#settle(id, said);
  }

  #reply(id: unknown, method: string): void {
    const result = this.#talk.answer(method);
    const error = { code: -32601, message: `Vantelle does not handle ${method}` };
    this.#say(result ? { id, result } : { id, error });
  }

  #settle(id: number, { error, result }: UnknownRecord): void {
    const waiting = this.#waiting.get(id);
    if (!waiting) return;
    this.#waiting.delete(id);
    clearTimeout(waiting.timer);
    if (error) waiting.reject(new Error(text(record(error).message, 'Codex error')));
    else waiting.resolve(record(result));
  }

  #leave(code: number | null, reason: Error): void {
    if (this.#gone) return;
    this.#gone = true;
    process.off('exit', this.end);
    this.#child.stdin.end();
    this.#child.kill();
    setTimeout(() => this.#child.kill('SIGKILL'), LAST_PATIENCE_MS).unref();
    for (const { reject, timer } of this.#waiting.values()) {
      clearTimeout(timer);
      reject(reason);
    }
    this.#waiting.clear();
    this.#talk.onExit(code);
  }
}
