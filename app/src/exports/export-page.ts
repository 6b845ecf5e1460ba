import type { Page } from '@vantelle/desktop';
import type { ExportPageOperations as Operations } from '../renderer/renderer.ts';

/** A hidden page that draws for files, with the operations of `app/src/renderer`: the compiler checks each call. */
export interface ExportPage extends Omit<Page, 'call'> {
  call<Name extends keyof Operations>(
    name: Name,
    ...request: Parameters<Operations[Name]>
  ): Promise<Awaited<ReturnType<Operations[Name]>>>;
}
