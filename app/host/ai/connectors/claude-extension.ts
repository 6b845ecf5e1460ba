import { storedZip } from '@vantelle/package-io';
import { INSTRUCTIONS, PROTOCOLS, SERVER_NAME, TOOLS, type ToolDefinition } from '../tool-catalogue/index.ts';

/** What the program inside the extension knows, also while Vantelle is closed. */
export interface ProxySettings {
  url: string;
  key: string;
  protocols: readonly string[];
  instructions: string;
  serverInfo: { name: string; title: string; version: string };
  tools: readonly ToolDefinition[];
  /** What a tool answers while nobody listens. */
  closed: string;
  /** What a tool answers once the person has made a new key. */
  oldKey: string;
}

export interface ExtensionOptions {
  /** Of the tool server. */
  url: string;
  key: string;
  version: string;
  /** The built program that Claude Desktop starts. */
  program: string;
}

const settingsFor = ({ url, key, version }: ExtensionOptions): ProxySettings => ({
  url,
  key,
  protocols: PROTOCOLS,
  instructions: INSTRUCTIONS,
  serverInfo: { name: SERVER_NAME, title: 'Vantelle', version: version || '0.0.0' },
  tools: TOOLS,
  closed:
    'Vantelle is not open on this computer, or its AI connection is off. Ask the person to open Vantelle, open the design, and turn on Settings › AI connection; then try again.',
  oldKey:
    "Vantelle's AI key was changed. Ask the person to click Connect Claude again in Vantelle (Settings › AI connection) and install the new extension.",
});

const manifestFor = (version: string): object => ({
  manifest_version: '0.3',
  name: SERVER_NAME,
  display_name: 'Vantelle',
  version: /^\d+\.\d+\.\d+/.test(version) ? version : '0.0.0',
  description:
    'Lets Claude work on the design open in Vantelle on this computer: texts, fonts, colours, pictures, pages, and a preview to check.',
  long_description:
    'Turn on Settings › AI connection in Vantelle, open a design, and ask Claude to change it. Each change is one Undo in Vantelle. Nothing leaves your computer through this extension: it only talks to Vantelle on this computer.',
  author: { name: 'Vantelle' },
  server: {
    type: 'node',
    entry_point: 'server/index.js',
    mcp_config: { command: 'node', args: ['${__dirname}/server/index.js'] },
  },
  tools: TOOLS.map(({ name, description }) => ({ name, description })),
  keywords: ['design', 'invitation', 'printable', 'Vantelle'],
  compatibility: { platforms: ['darwin', 'win32'], runtimes: { node: '>=18.0.0' } },
});

/** The extension that Claude Desktop installs, as the bytes of its file. It holds the key. */
export function claudeExtension(options: ExtensionOptions): Uint8Array {
  const program = `// Vantelle for Claude: passes Claude's messages to Vantelle on this computer (Settings › AI connection).
const VANTELLE = ${JSON.stringify(settingsFor(options))};
${options.program}`;
  const file = (name: string, text: string) => ({ name, bytes: Buffer.from(text) });
  return storedZip([
    file('manifest.json', `${JSON.stringify(manifestFor(options.version), null, 2)}\n`),
    file('server/index.js', program),
  ]);
}
