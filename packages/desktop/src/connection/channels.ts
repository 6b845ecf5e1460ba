// What the two ends of a page's connection ask of each other. The application's own channels travel inside `invoke`,
// `message` and `event`.

/** Calls and events that a page sends. */
export type PageRequest =
  | 'invoke'
  | 'message'
  | 'text-menu'
  | 'edit'
  | 'open-link'
  | 'keep'
  | 'file-path'
  | 'theme';

/** Calls and events that the host sends. */
export type HostRequest = 'event' | 'call' | 'menu';

/** Where a page keeps what the host and the bridge script reach it by. */
export const PLACE = 'desktop.page';

/**
 * How the value of an evaluated expression leaves a page: small ones at once, as the frames of a message (bytes as
 * Base64), large ones ahead over the connection.
 */
export type Outcome = { frames: string[] } | { kept: number } | { error: string; stack: string };
