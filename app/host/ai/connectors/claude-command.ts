import { SERVER_NAME } from '../tool-catalogue/index.ts';
import { authorizationOf, type ServerEntry } from './settings-file.ts';

/** What people run in a terminal to add Vantelle to Claude Code. */
export const claudeCommand = (entry: ServerEntry): string =>
  `claude mcp add --transport http ${SERVER_NAME} ${entry.url} --header "Authorization: ${authorizationOf(entry)}"`;
