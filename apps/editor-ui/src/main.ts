import { provideZonelessChangeDetection } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { App } from './app/app.component.ts';

const startGallery = async (): Promise<void> => {
  const { Gallery } = await import('./app/ui/gallery/gallery.component.ts');
  document.body.replaceChildren(document.createElement('pellu-gallery'));
  await bootstrapApplication(Gallery, { providers: [provideZonelessChangeDetection()] });
};

if (location.hash === '#gallery') void startGallery();
else void bootstrapApplication(App, { providers: [provideZonelessChangeDetection()] });
