import { isPrintUnit, PER_INCH, presetById } from '@vantelle/design-format';
import type { PresetTarget } from '@vantelle/host-bridge';
import { tell, type HostContext } from '../../base/context.ts';
import { SCHEME } from './link-scheme.ts';

/** The smallest and largest side that a link may ask for: a favour tag and a backdrop. */
const MIN_INCHES = 0.25;
const MAX_INCHES = 120;
const MAX_BLEED_INCHES = 1;

const SIZE_KEYS = new Set(['w', 'h', 'unit', 'bleed']);
const PLAIN_NUMBER = /^(\d+|\d*\.\d+)$/;

const plainNumber = (text: string | null): number =>
  text !== null && PLAIN_NUMBER.test(text) ? Number(text) : NaN;
const thousandths = (inches: number): number => Math.round(inches * 1000) / 1000;
const isSide = (inches: number): boolean => inches >= MIN_INCHES && inches <= MAX_INCHES;

function sizeTarget(query: URLSearchParams): PresetTarget | null {
  const unit = query.get('unit') ?? 'in';
  if (!isPrintUnit(unit) || ![...query.keys()].every((key) => SIZE_KEYS.has(key))) return null;
  const perInch = PER_INCH[unit];
  const width = plainNumber(query.get('w')) / perInch;
  const height = plainNumber(query.get('h')) / perInch;
  const bleed = query.has('bleed') ? plainNumber(query.get('bleed')) / perInch : 0;
  const fits = bleed <= MAX_BLEED_INCHES && bleed * 2 < Math.min(width, height);
  if (!isSide(width) || !isSide(height) || !fits) return null;
  return { width: thousandths(width), height: thousandths(height), bleed: thousandths(bleed) };
}

/** What a link asks for, or null. Anyone can write such a link: two documented shapes pass and nothing else does. */
export function parseDeepLink(raw: string, isKnownPreset: (id: string) => boolean): PresetTarget | null {
  const link = URL.parse(raw);
  const isOurs =
    link?.protocol === `${SCHEME}:` && link.host === 'create' && !link.username && !link.password;
  if (!isOurs || !['', '/'].includes(link.pathname) || raw.includes('#')) return null;
  const keys = [...link.searchParams.keys()];
  if (new Set(keys).size !== keys.length) return null;
  if (keys.length === 1 && keys[0] === 'preset') {
    const preset = link.searchParams.get('preset')!;
    return isKnownPreset(preset) ? { preset } : null;
  }
  return sizeTarget(link.searchParams);
}

/** Opens the new-design dialog for the links that the system hands over; the last early one waits for the window. */
export class DeepLinks {
  readonly #host: HostContext;
  readonly #show: () => Promise<void>;
  #pending: PresetTarget | null = null;
  #listening = false;

  /** `show` brings the application to the front. */
  constructor(host: HostContext, show: () => Promise<void>) {
    this.#host = host;
    this.#show = show;
  }

  followDeepLink = async (raw: string): Promise<void> => {
    const target = parseDeepLink(raw, (id) => presetById(id) !== undefined);
    if (!target) return;
    this.#pending = target;
    await this.#show();
    this.deliver();
  };

  /** The editor's page hears links from now on. */
  windowIsReady = (): void => {
    this.#listening = true;
    this.deliver();
  };

  windowIsGone = (): void => {
    this.#listening = false;
  };

  /** Hands the last link over, once there is a window whose page listens. */
  deliver(): void {
    if (!this.#pending || !this.#listening || !this.#host.mainWindow) return;
    tell(this.#host, 'app:open-preset', this.#pending);
    this.#pending = null;
  }
}
