import type { AiChannels, Handlers } from '@vantelle/host-bridge';
import type { HostContext } from '../../base/context.ts';
import type { AiConnection } from './connection.ts';
import { antigravity } from './connectors/antigravity-settings.ts';
import { claudeCommand } from './connectors/claude-command.ts';
import { codex } from './connectors/codex-settings.ts';
import { openInClaude } from './open-in-claude.ts';

/** The channels that let AI assistants on this computer work on the open design. */
export const aiHandlers = (host: HostContext, connection: AiConnection): Handlers<AiChannels> => ({
  'ai:status': () => connection.status(),
  'ai:enable': (on) => connection.enable(on === true),
  'ai:codex': (on) => connection.connect(codex, on === true),
  'ai:gemini': (on) => connection.connect(antigravity, on === true),
  'ai:ask-again': () => connection.askAgain(),
  'ai:new-key': () => connection.replaceKey(),
  'ai:claude-desktop': () => openInClaude(host, connection),
  'ai:claude-code': () => host.desktop.clipboard.writeText(claudeCommand(connection.entry())),
});
