/** The settings that the program was started with: each stands behind a `-c` as `name=value`. */
export function settingsOf(args: string[]): Record<string, string> {
  const given = args.filter((_, index) => args[index - 1] === '-c');
  return Object.fromEntries(
    given.map((setting) => {
      const at = setting.indexOf('=');
      return [setting.slice(0, at), setting.slice(at + 1).replace(/^"(.*)"$/, '$1')];
    }),
  );
}

/** The key of the tool server: a header whose value is in the variable that the settings name. */
export function keyFrom(settings: Record<string, string>, environment: NodeJS.ProcessEnv): string {
  const [, variable = ''] =
    /Authorization = "(\w+)"/.exec(settings['mcp_servers.vantelle.env_http_headers'] ?? '') ?? [];
  return environment[variable] ?? '';
}
