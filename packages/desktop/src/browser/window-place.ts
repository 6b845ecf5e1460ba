import { ORIGIN } from '../server/loopback-server.ts';

/** Where the person has left the window. */
export interface WindowPlace {
  left: number;
  top: number;
  right: number;
  bottom: number;
  maximized: boolean;
}

/** Reads it from the browser's settings: it writes the place down for our address, dots included, but never finds it. */
export function readWindowPlace(settings: any): WindowPlace | undefined {
  const steps = `${new URL(ORIGIN).hostname}_/`.split('.');
  return steps.reduce((value, step) => value?.[step], settings.browser?.app_window_placement);
}

/** A place that no screen shows any more is put right by the browser. */
export const placeSwitches = ({ left, top, right, bottom }: WindowPlace): string[] => [
  `--window-position=${left},${top}`,
  `--window-size=${right - left},${bottom - top}`,
];
