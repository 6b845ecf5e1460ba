import type { Type } from '@angular/core';
import { STUDIO_KINDS, type StudioKind } from '@vantelle/design-format';
import type { PlatformBridge } from '@vantelle/host-bridge';
import type { IconName } from '../../controls/icons/icons.ts';
import type { StudioParts } from '../../shared/studio/studio-parts.ts';

/** Which documents a studio takes, and how it is loaded. */
export interface StudioRow {
  kind: StudioKind;
  icon: IconName;
  /** What people make there, in two or three words. */
  hint?: string;
  /** Its documents are changed quickly: over an open design the person may have them in a large window. */
  opensOver?: boolean;
  /** Where its documents can't be edited, they open in the editor. */
  isOffered?(platform: PlatformBridge): boolean;
  load(): Promise<StudioParts>;
}

/** Each studio is a folder and a row here. */
const ROWS: Readonly<Record<StudioKind, Omit<StudioRow, 'kind'>>> = {
  video: {
    icon: 'video',
    hint: 'Clips and reels',
    isOffered: ({ video }) => Boolean(video?.mediaUrls),
    load: async () => (await import('../video/video.ts')).VIDEO,
  },
  collage: {
    icon: 'collage',
    hint: 'Photo grids',
    opensOver: true,
    isOffered: ({ video }) => Boolean(video?.mediaUrls),
    load: async () => (await import('../collage/collage.ts')).COLLAGE,
  },
};

export const STUDIOS: readonly StudioRow[] = STUDIO_KINDS.map((kind) => ({ kind, ...ROWS[kind] }));

/** The studios that this window has. */
export const studiosOn = (platform: PlatformBridge): StudioRow[] =>
  STUDIOS.filter(({ isOffered }) => isOffered?.(platform) ?? true);

/** The screen of every studio: its head, with its own screen below. */
export const loadStudioFrame = async (): Promise<Type<unknown>> =>
  (await import('./studio-frame.component.ts')).StudioFrame;
