// The page's end of its connection to the host. The page script opens it; the bridge script finds it here.
import { PLACE, type HostRequest, type Outcome, type PageRequest } from '../connection/channels.ts';
import type { Frame } from '../connection/message-codec.ts';
import { Listeners, Peer } from '../connection/peer.ts';

export interface Connection {
  call<T>(request: PageRequest, ...args: unknown[]): Promise<T>;
  tell(request: PageRequest, ...args: unknown[]): void;
  /** Hears an event of the application; answers the function that stops listening. */
  on(event: string, listener: (value: unknown) => void): () => void;
  /** Answers a call of the host. */
  answer(request: HostRequest, answer: (...args: any[]) => unknown): void;
  pathForFile(file: File): Promise<string | null>;
}

/** What the host finds in a page by evaluating an expression. */
interface Place {
  connection?: Connection;
  /** Files whose paths the host is asked for. */
  files: Map<number, File>;
  /** Runs an expression that the host evaluates. */
  outcome?(run: () => unknown): Promise<Outcome>;
}

export const place = (): Place => {
  const key = Symbol.for(PLACE);
  return ((globalThis as any)[key] ??= { files: new Map() });
};

/** The connection of this page, which the page script has opened. */
export function connection(): Connection {
  const open = place().connection;
  if (!open) throw new Error('This page has no connection to the host.');
  return open;
}

/** Opens the connection. What is said before it stands waits for it. */
export function openConnection(address: string): Connection {
  const socket = new WebSocket(address);
  socket.binaryType = 'arraybuffer';
  const early: Frame[] = [];
  const events = new Listeners();
  const answers = new Map<string, (...args: any[]) => unknown>();
  const peer = new Peer({
    post(frame) {
      if (socket.readyState === WebSocket.CONNECTING) early.push(frame);
      else socket.send(frame);
    },
    answer: (request, args) => answers.get(request)?.(...args),
    hear: (_request, [event, value]) => events.emit(String(event), value),
  });
  socket.onopen = () => early.splice(0).forEach((frame) => socket.send(frame));
  socket.onmessage = ({ data }) => peer.receive(typeof data === 'string' ? data : new Uint8Array(data));
  socket.onclose = () => peer.close('The application has ended.');

  const { files } = place();
  let nextFile = 0;
  const opened: Connection = {
    call: (request, ...args) => peer.call(request, args),
    tell: (request, ...args) => peer.tell(request, args),
    on: (event, listener) => events.add(event, listener),
    answer: (request, answer) => void answers.set(request, answer),
    async pathForFile(file) {
      const id = ++nextFile;
      files.set(id, file);
      try {
        return await peer.call<string | null>('file-path', [id]);
      } finally {
        files.delete(id);
      }
    },
  };
  place().connection = opened;
  return opened;
}
