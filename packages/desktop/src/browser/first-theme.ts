import fs from 'node:fs';
import path from 'node:path';
import { runProgram } from '../system/run-program.ts';
import type { Theme } from '../types.ts';

/** The browser's own numbers for them, in its settings. */
const SCHEMES: Readonly<Record<Theme, number>> = { system: 0, light: 1, dark: 2 };

const fileIn = (profile: string): string => path.join(profile, 'last-theme');

/** The theme that the window had last. The next one begins in it, before its page has drawn anything. */
export function firstTheme(profile: string): Theme {
  try {
    const theme = fs.readFileSync(fileIn(profile), 'utf8');
    return theme in SCHEMES ? (theme as Theme) : 'system';
  } catch {
    return 'system'; // nobody has chosen one
  }
}

export function keepTheme(profile: string, theme: Theme): void {
  if (theme in SCHEMES && theme !== firstTheme(profile)) fs.writeFileSync(fileIn(profile), theme);
}

/** What the browser's settings say of a theme. */
export const themeSettings = (theme: Theme): object => ({
  color_scheme: SCHEMES[theme],
  color_scheme2: SCHEMES[theme],
});

/** On Linux the system's toolkit paints the window's ground until the browser does. */
export const themeEnvironment = (theme: Theme): Record<string, string> =>
  theme === 'system' ? {} : { GTK_THEME: theme === 'dark' ? 'Adwaita:dark' : 'Adwaita' };

/** How each system tells that it is dark. */
const QUESTIONS: Partial<Record<NodeJS.Platform, [program: string, args: string[], dark: RegExp]>> = {
  linux: ['gsettings', ['get', 'org.gnome.desktop.interface', 'color-scheme'], /dark/],
  darwin: ['defaults', ['read', '-g', 'AppleInterfaceStyle'], /dark/i],
  win32: [
    'reg',
    [
      'query',
      'HKCU\\Software\\Microsoft\\Windows\\CurrentVersion\\Themes\\Personalize',
      '/v',
      'AppsUseLightTheme',
    ],
    /0x0\b/,
  ],
};

/** The computer's own theme, which a browser that began in another one can't tell. */
export async function systemTheme(): Promise<'light' | 'dark'> {
  const question = QUESTIONS[process.platform];
  if (!question) return 'light';
  const [program, args, dark] = question;
  return dark.test((await runProgram(program, args)).output) ? 'dark' : 'light';
}
