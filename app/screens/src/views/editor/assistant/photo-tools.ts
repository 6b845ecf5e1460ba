import { Injectable } from '@angular/core';
import type { StockHit, ToolAnswer } from '@vantelle/host-bridge';
import { numberIn, textIn } from '../../../services/tool-calls/arguments.ts';
import type { PageCall } from './page-call.ts';
import { isStill, putPicture, swapPicture } from './picture-tools.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';

const MOST = 20;
const KINDS = ['photo', 'illustration', 'vector'] as const;

/** What the last search for photos found, numbered from 1 for `add_photo`. */
@Injectable({ providedIn: 'root' })
class FoundPhotos {
  hits: readonly StockHit[] = [];
}

export async function searchPhotos({ args, page, get }: PageCall): Promise<ToolAnswer> {
  const { stockSearch } = page.use(PLATFORM_BRIDGE);
  if (!stockSearch) throw new Error('Photo search is not available in this copy of Vantelle.');
  const q = (textIn(args, 'search') ?? '').trim();
  if (!q) throw new Error('Say what to look for.');
  const found = await stockSearch({ q, kind: KINDS.find((kind) => kind === args.kind) ?? 'photo', page: 1 });
  if (!found.ok && found.code === 'nokey')
    throw new Error('Pixabay is not set up: the person can add a free key in Settings › Free photos.');
  if (!found.ok) throw new Error(found.message);
  const hits = found.hits.filter(({ kind }) => kind === 'photo').slice(0, MOST);
  get(FoundPhotos).hits = hits;
  return {
    results: hits.map(({ tags, width, height, user }, index) => ({
      result: index + 1,
      tags,
      width,
      height,
      by: user,
    })),
    total: found.total,
    note: 'Pixabay pictures are free to use. Pick by the tags and shape (width × height); add_photo puts one in.',
  };
}

export async function addPhoto(call: PageCall): Promise<ToolAnswer> {
  const { args, page } = call;
  const hit = call.get(FoundPhotos).hits[(numberIn(args, 'result') ?? 0) - 1];
  if (!hit) throw new Error('No such result. Use search_photos first, then a result number from it.');
  const { stockAdd } = page.use(PLATFORM_BRIDGE);
  if (!stockAdd) throw new Error('Photos cannot be added in this copy of Vantelle.');
  const replaced = call.has('replace') ? call.element('replace') : null;
  if (replaced && !isStill(replaced)) throw new Error('replace must name a picture element.');
  return call.after(stockAdd(page.store.document()!.id!, hit), async (photo) => {
    if (!replaced) return call.changed(await putPicture(call, photo, 'photo'), 'added a Pixabay photo');
    await swapPicture(call, call.element('replace'), photo);
    return call.changed(replaced, 'swapped a picture for a Pixabay photo');
  });
}
