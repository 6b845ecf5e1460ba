import type { CollectionSummary, LibraryRow, ListOptions, PlatformBridge } from '@vantelle/host-bridge';

/** How many different covers there are. */
export const COVERS = 48;

/** Names and sizes of what people make, in turn. */
const KINDS: readonly [name: string, width: number, height: number, unit: 'in' | 'px'][] = [
  ['wedding invitation', 5, 7, 'in'],
  ['birthday post', 1080, 1080, 'px'],
  ['welcome sign', 18, 24, 'in'],
  ['business card', 3.5, 2, 'in'],
  ['story', 1080, 1920, 'px'],
  ['thank you card', 4, 6, 'in'],
  ['menu', 4, 9, 'in'],
  ['slide', 1920, 1080, 'px'],
];
const WORDS = [
  'Olive',
  'Summer',
  'Marigold',
  'Nora & Jon',
  'Harbour',
  'First snow',
  'Linen',
  'Confetti',
  'Juniper',
];

/** The drawing of one of the covers, as wide as high as its design. */
export function coverDrawing(index: number): string {
  const [name, w, h] = KINDS[index % KINDS.length]!;
  const scale = 512 / Math.max(w, h);
  const width = Math.round(w * scale);
  const height = Math.round(h * scale);
  const hue = (index * 47) % 360;
  const dark = `hsl(${hue} 45% 32%)`;
  const light = `hsl(${(hue + 40) % 360} 55% 88%)`;
  const [ground, ink] = index % 3 ? [light, dark] : [dark, light];
  const middle = `text-anchor="middle" x="${width / 2}" fill="${ink}"`;
  const size = width / 9;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">
    <rect width="100%" height="100%" fill="${ground}"/>
    <circle cx="${width * 0.85}" cy="${height * 0.12}" r="${width * 0.3}" fill="${ink}" opacity=".16"/>
    <circle cx="${width * 0.1}" cy="${height * 0.95}" r="${width * 0.4}" fill="${ink}" opacity=".1"/>
    <text ${middle} y="${height / 2}" font-family="Georgia, serif" font-size="${size}">${WORDS[index % WORDS.length]!.replace('&', '&amp;')}</text>
    <text ${middle} y="${height / 2 + size}" font-family="sans-serif" letter-spacing="2" font-size="${size / 3}">${name.toUpperCase()}</text>
  </svg>`;
}

/** The designs of a library that somebody has filled for years. */
export function makeRows(count: number, covers: string): LibraryRow[] {
  return Array.from({ length: count }, (_, index) => {
    const [kind, width, height, unit] = KINDS[index % KINDS.length]!;
    const made = new Date(Date.now() - index * 5_000_000).toISOString();
    return {
      id: `design-${index}`,
      name: `${WORDS[index % WORDS.length]} ${kind}${index < 72 ? '' : ` ${index}`}`,
      width: unit === 'px' ? width : width * 100,
      height: unit === 'px' ? height : height * 100,
      print: unit === 'in' ? { unit, width, height } : null,
      pageCount: index % 5 === 2 ? 2 + (index % 11) : 1,
      origin: 'local',
      importedAt: made,
      createdAt: made,
      snippet: null,
      cover: index % 17 === 5 ? null : `${covers}/${index % COVERS}.jpg`,
    };
  });
}

const collection = (id: string, name: string, designIds: string[]): CollectionSummary => ({
  id,
  name,
  designIds,
  productIds: [],
  modifiedAt: '',
  designCount: designIds.length,
  productCount: 0,
});

/** A host that answers at once, out of a library in memory. */
export function fakeHost(rows: LibraryRow[]): PlatformBridge {
  const words = rows.map(({ name }) => name.toLowerCase());
  const ids = rows.map(({ id }) => id);
  const collections = [
    collection('weddings', 'Weddings', ids.slice(0, 120)),
    collection('shop', 'Shop listings for spring', ids.slice(40, 90)),
    collection('empty', 'Ideas', []),
  ];
  const find = (query: string, { collectionId, uncollected }: ListOptions = {}): LibraryRow[] => {
    const typed = query.trim().toLowerCase();
    const inside = new Set(collections.find(({ id }) => id === collectionId)?.designIds);
    const taken = new Set(uncollected ? collections.flatMap(({ designIds }) => designIds) : []);
    return rows.flatMap((row, index) => {
      if ((collectionId && !inside.has(row.id)) || taken.has(row.id)) return [];
      if (!typed) return [row];
      return words[index]!.includes(typed) ? [{ ...row, snippet: `… for the [${typed}] of …` }] : [];
    });
  };
  return {
    currentSession: () =>
      Promise.resolve({ userId: '1', displayName: 'Nora', plan: 'local', provider: 'local-profile' }),
    listDesigns: (query, options = {}) => {
      const { offset = 0, limit = 60 } = options;
      return Promise.resolve(find(query, options).slice(offset, offset + limit));
    },
    countDesigns: (query, scope) => Promise.resolve(find(query, scope).length),
    listTags: () =>
      Promise.resolve(
        rows.length
          ? [
              { tag: 'wedding', count: 1250 },
              { tag: 'birthday', count: 900 },
            ]
          : [],
      ),
    collections: {
      list: () => Promise.resolve(collections),
      create: (name) => Promise.resolve(collection(name, name, [])),
      add: (id) => Promise.resolve(collections.find((one) => one.id === id)!),
    },
    createDesign: () => Promise.resolve({ id: 'design-0' }),
    importDesigns: () => Promise.resolve(null),
    exportDesign: () => Promise.resolve(null),
    renameDesign: () => Promise.resolve(true),
    duplicateDesign: () => Promise.resolve({ id: 'design-0' }),
    deleteDesign: () => Promise.resolve({ removed: true }),
    deleteDesigns: (gone) => Promise.resolve({ removed: gone.length }),
    pageThumbnail: () => Promise.resolve(rows[0]?.cover ?? null),
  };
}
