import fs from 'node:fs';
import path from 'node:path';
import type { Theme } from '../types.ts';
import { themeSettings } from './first-theme.ts';

/** What makes a browser the window of an application that works offline. */
export function browserSwitches(name: string, profile: string, proxyPort: number): string[] {
  return [
    ...['--remote-debugging-pipe', `--user-data-dir=${profile}`, `--class=${name}`],
    // Everything that a page asks for goes to the host, loopback addresses included.
    ...[`--proxy-server=127.0.0.1:${proxyPort}`, '--proxy-bypass-list=<-loopback>', '--disable-quic'],
    ...QUIET,
    ...FULL_SPEED,
    `--disable-features=${UNWANTED_FEATURES.join()}`,
    '--enable-features=NetworkServiceInProcess2', // one process less to wait for
    ...(runsAsRoot() ? ['--no-sandbox', '--test-type'] : []), // the second hides the warning about the first
  ];
}

const QUIET = [
  ...['--no-first-run', '--no-default-browser-check', '--hide-crash-restore-bubble', '--noerrdialogs'],
  ...['--disable-search-engine-choice-screen', '--disable-default-apps', '--disable-extensions'],
  ...['--disable-component-extensions-with-background-pages', '--disable-component-update', '--no-pings'],
  ...['--disable-background-networking', '--disable-sync', '--disable-domain-reliability'],
  ...['--disable-breakpad', '--disable-field-trial-config'],
  '--password-store=basic',
  `--disk-cache-size=${64 * 1024 * 1024}`, // the host's disk already holds the pictures
  ...['--disable-pinch', '--overscroll-history-navigation=0', '--disable-popup-blocking'],
];

const FULL_SPEED = [
  ...['--disable-background-timer-throttling', '--disable-renderer-backgrounding'],
  ...['--disable-backgrounding-occluded-windows', '--disable-ipc-flooding-protection'],
  ...['--enable-unsafe-swiftshader', '--autoplay-policy=no-user-gesture-required'],
  // Else a page whose graphics card was reset twice gets no WebGL until the application is opened again.
  '--disable-domain-blocking-for-3d-apis',
];

const UNWANTED_FEATURES = [
  ...['Translate', 'OptimizationHints', 'MediaRouter', 'GlobalMediaControls', 'LensOverlay', 'HttpsUpgrades'],
  'SpareRendererForSitePerProcess', // a process for a second page would start beside the window's own
  'BackgroundResourceFetch', // with it, scripts are compiled afresh at every start
];

/** The browser's sandbox refuses to run as root, so it is left out only there. */
const runsAsRoot = (): boolean => process.platform === 'linux' && process.getuid?.() === 0;

/** The browser's settings; none at its first start, or when the file is damaged: it makes a new one. */
function readSettings(file: string): any {
  try {
    const settings: unknown = JSON.parse(fs.readFileSync(file, 'utf8'));
    return typeof settings === 'object' && !Array.isArray(settings) ? (settings ?? {}) : {};
  } catch {
    return {};
  }
}

/** Writes the settings that have no switch, before the browser reads its profile. Answers all that the profile holds. */
export function prepareProfile(profile: string, theme: Theme = 'system'): object {
  const file = path.join(profile, 'Default', 'Preferences');
  fs.mkdirSync(path.dirname(file), { recursive: true, mode: 0o700 });
  const settings = readSettings(file);
  settings.profile = { ...settings.profile, exit_type: 'Normal', password_manager_enabled: false };
  settings.translate = { enabled: false };
  settings.browser = { ...settings.browser, theme: themeSettings(theme) };
  settings.credentials_enable_service = false;
  settings.autofill = { ...settings.autofill, profile_enabled: false, credit_card_enabled: false };
  // Calls between browsers go past the proxy otherwise. Its switch has had several names.
  settings.webrtc = { ...settings.webrtc, ip_handling_policy: 'disable_non_proxied_udp' };
  settings.net = { ...settings.net, network_prediction_options: 2 };
  fs.writeFileSync(file, JSON.stringify(settings));
  return settings;
}
