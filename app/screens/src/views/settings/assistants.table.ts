import type { AiStatus } from '@vantelle/host-bridge';

/** An assistant whose own settings Vantelle can write itself into. */
export interface Assistant {
  id: keyof Pick<AiStatus, 'codex' | 'gemini'>;
  name: string;
  connect: 'connectCodex' | 'connectGemini';
  /** What connecting changes, round the name of the settings file. */
  changes: readonly [before: string, after: string];
  /** What to do once it is connected. */
  next: string;
}

const COPY = 'a copy of the file as it was is kept beside it.';

export const ASSISTANTS: readonly Assistant[] = [
  {
    id: 'codex',
    name: 'ChatGPT',
    connect: 'connectCodex',
    changes: [
      'Adds Vantelle to the settings that ChatGPT desktop, the Codex app and the Codex CLI share',
      `Everything else in them stays, and ${COPY}`,
    ],
    next: 'Quit and reopen ChatGPT. Then, in a Codex chat with this computer as its workspace, ask for example “In Vantelle, change the name on this invitation to Emma and check that it fits.” or “Make a watercolour picture of two balloons and put it at the top of my Vantelle design.”',
  },
  {
    id: 'gemini',
    name: 'Gemini',
    connect: 'connectGemini',
    changes: [
      'Adds Vantelle to the MCP servers of the Antigravity app, CLI and IDE',
      `Your other servers stay as they are, and ${COPY}`,
    ],
    next: 'Quit and reopen Antigravity. Then ask its agent, for example “In Vantelle, make three colour variations of this page and show me each one.”',
  },
];

export const CLAUDE_CODE = {
  changes: 'Copies the command that adds Vantelle to Claude Code. It holds your key, so show it to nobody.',
  next: 'Paste the command into a terminal and run it. Then ask Claude Code, for example “In Vantelle, show me the page and tell me what is hard to read.”',
};

export const CLAUDE = {
  changes: 'Makes an extension in your Downloads and opens it in Claude Desktop.',
  next: 'In Claude, click Install. If Claude didn’t open, double-click “Vantelle for Claude.mcpb” in your Downloads. Then ask Claude, for example “In Vantelle, change the date to June 14 and make the names a little bigger.”',
};
