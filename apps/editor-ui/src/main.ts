import { inject, Injector, provideZonelessChangeDetection } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import type { PlatformBridge } from '@vantelle/host-bridge';
import { App } from './app/window/app.component.ts';
import { withCheckedClips } from './app/shared/files/checked-clips.ts';
import { withMovingPictures } from './app/shared/files/moving-pictures.ts';
import { WindowState } from './app/services/window/window-state.ts';
import { PLATFORM_BRIDGE } from './app/services/host/platform.ts';
import { installBusyButtons, trackBusy } from './app/controls/busy-buttons.ts';
import { installComposedWords } from './app/controls/composed-words.ts';
import { installIsolatedNames } from './app/controls/isolate-names.ts';
import { installKeptFocus } from './app/controls/kept-focus.ts';
import { installRangeFill } from './app/controls/range-fill.ts';

const startGallery = async (): Promise<void> => {
  const { Gallery, featureSections } = await import('./app/window/gallery-sections.ts');
  document.body.replaceChildren(document.createElement('pellu-gallery'));
  await bootstrapApplication(Gallery, { providers: [provideZonelessChangeDetection(), featureSections] });
};

const startEditor = async (): Promise<void> => {
  const useFactory = (): PlatformBridge => {
    const injector = inject(Injector);
    // As an error it stays until it has been read.
    const tell = (words: string): void => injector.get(WindowState).say(words, 'error');
    return withMovingPictures(withCheckedClips(trackBusy(window.pellu ?? {}), tell), tell);
  };
  const bridge = { provide: PLATFORM_BRIDGE, useFactory };
  await bootstrapApplication(App, { providers: [provideZonelessChangeDetection(), bridge] });
};

installComposedWords();
installIsolatedNames();
installRangeFill();
installKeptFocus();
installBusyButtons();
void (location.hash === '#gallery' ? startGallery() : startEditor());
