import { provideZonelessChangeDetection } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { App } from './app/app.component.ts';
import { PLATFORM_BRIDGE } from './app/state/platform.ts';
import { installBusyButtons, trackBusy } from './app/ui/busy-buttons.ts';
import { installRangeFill } from './app/ui/range-fill.ts';

const startGallery = async (): Promise<void> => {
  const { Gallery, featureSections } = await import('./app/gallery-sections.ts');
  document.body.replaceChildren(document.createElement('pellu-gallery'));
  await bootstrapApplication(Gallery, { providers: [provideZonelessChangeDetection(), featureSections] });
};

const startEditor = async (): Promise<void> => {
  const bridge = { provide: PLATFORM_BRIDGE, useFactory: () => trackBusy(window.pellu ?? {}) };
  await bootstrapApplication(App, { providers: [provideZonelessChangeDetection(), bridge] });
};

installRangeFill();
installBusyButtons();
void (location.hash === '#gallery' ? startGallery() : startEditor());
