import path from 'node:path';
import type { AiAnswer, AiStatus } from '@vantelle/host-bridge';
import type { HostContext } from '../../base/context.ts';
import { tellDiskTrouble } from '../disk-trouble.ts';
import { ConnectionStore, type ConnectionSettings } from './connection-settings.ts';
import { antigravity } from './connectors/antigravity-settings.ts';
import { codex } from './connectors/codex-settings.ts';
import { serverEntry, type Connector, type ServerEntry } from './connectors/settings-file.ts';
import type { ToolCalls } from './tool-calls.ts';
import { DEFAULT_PORT, ToolServer } from './tool-server.ts';

const portTaken = (port: number): string =>
  `Another program uses port ${port}, where assistants look for Vantelle. Close that program, then turn the connection off and on again. If you don’t know the program, make a new key as well: assistants may have shown it the old one.`;

/** The person's wish to let assistants in, the server that they reach, and what their own settings say of it. */
export class AiConnection {
  readonly #host: HostContext;
  readonly #store: ConnectionStore;
  readonly #server: ToolServer;
  readonly #port: number;
  readonly #calls: ToolCalls;
  /** Why the server doesn't run although it should. */
  #trouble: string | null = null;

  constructor(host: HostContext, calls: ToolCalls, port = DEFAULT_PORT) {
    this.#host = host;
    this.#port = port;
    this.#calls = calls;
    this.#store = new ConnectionStore(path.join(host.desktop.folders.userData, 'ai-connection.json'));
    this.#server = new ToolServer({
      key: () => this.#store.get().token,
      call: (tool, args, caller) => calls.call(tool, args, caller),
      version: host.version,
    });
  }

  /** Lets assistants in again when the person had turned that on. */
  async resume(): Promise<void> {
    if (this.#settings().enabled) await this.#startServer();
  }

  status(): AiStatus {
    const { enabled, trouble } = this.#settings();
    const running = this.#server.port > 0;
    const entry = this.entry();
    return {
      enabled,
      running,
      port: this.#server.port || this.#port,
      url: entry.url,
      error: trouble ?? this.#trouble,
      codex: codex.status(entry),
      gemini: antigravity.status(entry),
      client: running ? this.#server.lastClient : null,
      refusedFolders: this.#calls.folders.refused,
    };
  }

  /** Takes back what the person has refused assistants: they are asked again. */
  askAgain(): AiStatus {
    this.#calls.folders.askAgain();
    return this.status();
  }

  enable(on: boolean): Promise<AiStatus> {
    return this.#change(() => this.#store.setEnabled(on));
  }

  /** Writes Vantelle into an assistant's settings, or takes it out. */
  connect(connector: Connector, on: boolean): AiAnswer {
    try {
      if (on) connector.connect(this.entry());
      else connector.disconnect();
      return { ok: true, ...this.status() };
    } catch (failure) {
      return { ok: false, message: this.sentence(failure), ...this.status() };
    }
  }

  /** Shuts out whoever has the old key, and gives the new one to the assistants whose settings name Vantelle. */
  replaceKey(): Promise<AiStatus> {
    const before = this.status();
    return this.#change(() => {
      this.#store.replaceKey();
      if (before.codex.present) this.connect(codex, true);
      if (before.gemini.present) this.connect(antigravity, true);
    });
  }

  /** How assistants reach the server. */
  entry(): ServerEntry {
    return serverEntry(this.#server.port || this.#port, this.#settings().token);
  }

  /** What went wrong, for the person. */
  sentence(failure: unknown): string {
    const told = tellDiskTrouble(failure, this.#host.vault.root) as NodeJS.ErrnoException;
    return told.code && told.path
      ? `Vantelle may not read or change ${told.path} (${told.code}). Give yourself the right to, then try again.`
      : told.message;
  }

  /** Changes the settings, and lets the server follow them. */
  async #change(change: () => void): Promise<AiStatus> {
    this.#trouble = null;
    try {
      change();
      await (this.#settings().enabled ? this.#startServer() : this.#server.stop());
    } catch (failure) {
      this.#trouble = this.sentence(failure);
    }
    return this.status();
  }

  #settings(): ConnectionSettings & { trouble?: string } {
    try {
      return this.#store.get();
    } catch (failure) {
      return { enabled: false, token: '', trouble: this.sentence(failure) };
    }
  }

  async #startServer(): Promise<void> {
    try {
      await this.#server.start(this.#port);
    } catch (failure) {
      const { code, message } = failure as NodeJS.ErrnoException;
      this.#trouble = code === 'EADDRINUSE' ? portTaken(this.#port) : message;
    }
  }
}
