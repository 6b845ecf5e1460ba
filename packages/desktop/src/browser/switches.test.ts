/*
 * Checks that preparing a profile copes with unusable settings and carries the last theme into
 * them. Each test works on a real temporary profile, because the theme and the settings pass
 * between the functions as files.
 */
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { firstTheme, keepTheme } from './first-theme.ts';
import { prepareProfile } from './switches.ts';

// The third text fails to parse; null, a list and a number parse but are replaced by empty
// settings. In the last, spreading the null profile adds nothing.
test.each(['null', '[]', '{"profile":', '7', '{"profile":null,"kept":1}'])(
  'a browser whose settings are %s starts all the same',
  (settings) => {
    const profile = fs.mkdtempSync(path.join(os.tmpdir(), 'profile-'));
    onTestFinished(() => fs.rmSync(profile, { recursive: true }));
    const file = path.join(profile, 'Default', 'Preferences');
    fs.mkdirSync(path.dirname(file));
    fs.writeFileSync(file, settings);
    expect(prepareProfile(profile)).toMatchObject({ profile: { exit_type: 'Normal' } });
    expect(JSON.parse(fs.readFileSync(file, 'utf8'))).toMatchObject({ translate: { enabled: false } });
  },
);

test('a browser begins in the theme that its window had last', () => {
  const profile = fs.mkdtempSync(path.join(os.tmpdir(), 'profile-'));
  onTestFinished(() => fs.rmSync(profile, { recursive: true }));
  expect(firstTheme(profile)).toBe('system');
  keepTheme(profile, 'dark');
  // An unknown theme is not written, so "dark" stays in the file and becomes 2 in the settings.
  keepTheme(profile, 'pink' as never);
  prepareProfile(profile, firstTheme(profile));
  const settings = JSON.parse(fs.readFileSync(path.join(profile, 'Default', 'Preferences'), 'utf8'));
  expect(settings.browser.theme.color_scheme2).toBe(2);
});
