import { provideZonelessChangeDetection } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { App } from './app/app.component.ts';

const startGallery = async (): Promise<void> => {
  const { Gallery, featureSections } = await import('./app/gallery-sections.ts');
  document.body.replaceChildren(document.createElement('pellu-gallery'));
  await bootstrapApplication(Gallery, { providers: [provideZonelessChangeDetection(), featureSections] });
};

if (location.hash === '#gallery') void startGallery();
else void bootstrapApplication(App, { providers: [provideZonelessChangeDetection()] });
