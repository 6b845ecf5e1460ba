/*
 * Builds an extension from the connection's address and key, the version and the program's text,
 * writes it to the downloads folder and has the desktop open it. Both steps turn a failure into an
 * answer, but only the second one's still names the file, because by then it exists.
 */
import fs from 'node:fs';
import path from 'node:path';
import type { ClaudeAnswer } from '@vantelle/host-bridge';
import { writeFileWhole } from '@vantelle/vault/stores/json-files';
import type { HostContext } from '../../base/context.ts';
import { CLAUDE_PROGRAM } from '../../base/paths.ts';
import type { AiConnection } from './connection.ts';
import { claudeExtension } from './connectors/claude-extension.ts';

const NAME = 'Vantelle for Claude.mcpb';

/** Makes the extension in the person's downloads, and hands it to Claude Desktop. */
export async function openInClaude(
  { desktop, version }: HostContext,
  connection: AiConnection,
  program = CLAUDE_PROGRAM,
): Promise<ClaudeAnswer> {
  const folder = desktop.folders.downloads;
  const file = path.join(folder, NAME);
  try {
    const { url, key } = connection.entry();
    const extension = claudeExtension({ url, key, version, program: fs.readFileSync(program, 'utf8') });
    fs.mkdirSync(folder, { recursive: true });
    // The extension contains the connection's key, so the mode asks for reading and writing by the
    // file's owner alone.
    writeFileWhole(file, extension, 0o600);
  } catch (failure) {
    return { ok: false, message: connection.sentence(failure) };
  }
  try {
    await desktop.shell.openFile(file);
    return { ok: true, file, opened: true };
  } catch (failure) {
    // The message puts its own full stop after the bracket: "Not found." becomes "(Not found)."
    const reason = (failure as Error).message.replace(/\.$/, '');
    const message = `Claude Desktop did not open it (${reason}). Install Claude Desktop, then double-click "${NAME}" in Downloads.`;
    return { ok: false, file, message };
  }
}
