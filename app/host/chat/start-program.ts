import fs from 'node:fs';
import path from 'node:path';
import { authorizationOf, type ServerEntry } from '../ai/connectors/settings-file.ts';
import { ProgramLink, type ProgramStart, type ProgramTalk } from './program-link.ts';

const HANDSHAKE_MS = 30_000;
/** Holds the key of the tool server. Other people on the computer can read command lines, not this. */
const KEY_VARIABLE = 'VANTELLE_CHAT_KEY';

export interface ChatFolders {
  /** The program's own, apart from the settings that it has for the person's other work. */
  home: string;
  /** Where it works. */
  work: string;
}

/**
 * The program gets the design's tools. Without the last settings it could also run commands, look at any picture on this
 * computer, and use the other services that the person's account is connected with.
 */
function commandLine(url: string): string[] {
  const settings = [
    ['mcp_servers.vantelle.url', JSON.stringify(url)],
    ['mcp_servers.vantelle.env_http_headers', `{ Authorization = "${KEY_VARIABLE}" }`],
    ['mcp_servers.vantelle.startup_timeout_sec', '10'],
    ['mcp_servers.vantelle.tool_timeout_sec', '90'],
    ['mcp_servers.vantelle.default_tools_approval_mode', '"approve"'],
    ['features.shell_tool', 'false'],
    ['features.view_image', 'false'],
    ['features.apps', 'false'],
  ];
  return ['app-server', ...settings.flatMap(([name, value]) => ['-c', `${name}=${value}`])];
}

/** The program's folder goes first: what it needs to run may lie beside it, where a desktop application doesn't look. */
function searchPath(program: string): string {
  const folder = path.dirname(program);
  const companions = path.resolve(folder, '..', 'codex-path');
  const own = process.env.PATH || process.env.Path;
  const usual = process.platform === 'win32' ? '' : '/usr/bin:/bin';
  const parts = [folder, fs.existsSync(companions) ? companions : '', own || usual];
  return parts.filter(Boolean).join(path.delimiter);
}

function environmentOf(program: string, home: string, server: ServerEntry): NodeJS.ProcessEnv {
  const inherited = Object.entries(process.env).filter(([name]) => name.toLowerCase() !== 'path');
  return {
    ...Object.fromEntries(inherited),
    CODEX_HOME: home,
    PATH: searchPath(program),
    [KEY_VARIABLE]: authorizationOf(server),
  };
}

/** Starts a program and settles once it has answered; one that doesn't is ended. */
export async function startProgram(
  program: string,
  { home, work }: ChatFolders,
  server: ServerEntry,
  version: string,
  talk: ProgramTalk,
): Promise<ProgramLink> {
  fs.mkdirSync(home, { recursive: true, mode: 0o700 });
  fs.mkdirSync(work, { recursive: true });
  const start: ProgramStart = {
    program,
    args: commandLine(server.url),
    folder: work,
    environment: environmentOf(program, home, server),
  };
  const link = new ProgramLink(start, talk);
  const clientInfo = { name: 'vantelle', title: 'Vantelle', version };
  try {
    await link.request('initialize', { clientInfo }, HANDSHAKE_MS);
  } catch (failure) {
    link.end();
    throw failure;
  }
  link.notify('initialized', {});
  return link;
}
