import http from 'node:http';
import type { AddressInfo } from 'node:net';

/** A server on this computer, in place of one on the web. */
export interface LocalServer {
  /** Its address, without a slash at its end. */
  base: string;
  /** Ends it at once, with every answer that is still under way. */
  close(): void;
}

/** Starts a server, at a port of its own unless one is named. */
export async function serveHere(answer: http.RequestListener, port = 0): Promise<LocalServer> {
  const server = http.createServer(answer);
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject).listen(port, '127.0.0.1', resolve);
  });
  const close = (): void => {
    server.closeAllConnections();
    server.close();
  };
  return { base: `http://127.0.0.1:${(server.address() as AddressInfo).port}`, close };
}

/** All that a request has sent. */
export async function bytesOf(request: http.IncomingMessage): Promise<Buffer<ArrayBuffer>> {
  const parts: Buffer[] = [];
  for await (const part of request) parts.push(part as Buffer);
  return Buffer.concat(parts);
}
