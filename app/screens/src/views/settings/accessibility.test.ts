import { TestBed } from '@angular/core/testing';
import type { AiStatus } from '@vantelle/host-bridge';
import { expect, onTestFinished, test } from 'vitest';
import { broken } from '../../testing/axe.fixture.ts';
import { setViewport } from '../../testing/viewport.fixture.ts';
import { EditorPrefs } from '../../services/preferences/editor-prefs.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { SettingsDialog } from './settings-dialog.component.ts';

const SETTINGS = { file: 'settings.json', connected: true, present: true };
const STATUS: AiStatus = {
  enabled: true,
  running: true,
  port: 1,
  url: 'http://127.0.0.1:1/mcp',
  error: null,
  client: 'Codex',
  codex: SETTINGS,
  gemini: { ...SETTINGS, connected: false },
  refusedFolders: ['/home/ada/Pictures'],
};

test.each(['light', 'dark'])('every page of the settings keeps the rules in the %s theme', async (theme) => {
  await setViewport(1200, 800);
  document.documentElement.dataset['theme'] = theme;
  onTestFinished(() => {
    delete document.documentElement.dataset['theme'];
  });
  const useValue = { setStockKey: async () => true, ai: { status: async () => STATUS } };
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue }] });
  TestBed.inject(EditorPrefs).setCommerce(true);
  const fixture = TestBed.createComponent(SettingsDialog);
  await fixture.whenStable();
  const pages = [...(fixture.nativeElement as HTMLElement).querySelectorAll<HTMLElement>('nav button')];
  expect(pages.length).toBeGreaterThan(4);
  for (const button of pages) {
    button.click();
    await fixture.whenStable();
    expect(await broken(fixture.nativeElement), button.innerText).toEqual([]);
  }
});
