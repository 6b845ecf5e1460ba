// Printify's answers as fresh records of our own: nothing that it sends is passed on as it is.
import { line, paragraphs, positiveWhole } from '@vantelle/design-format/record-fields';
import { isRecord, list, listOf, number, record } from '@vantelle/design-format/records';
import type {
  BlueprintSummary,
  CatalogVariant,
  PrintProviderSummary,
  ShippingInfo,
  ShopSummary,
} from '@vantelle/host-bridge';
import type { BlueprintDetail, ShopProductPage, ShopProductSummary } from './provider.ts';

const texts = (value: unknown, most = 200): string[] =>
  list(value)
    .map((entry) => line(entry, most))
    .filter(Boolean);

/** An entry with a valid id, or null. */
function withId<Rest>(
  value: unknown,
  read: (entry: Record<string, unknown>) => Rest,
): (Rest & { id: number }) | null {
  const entry = record(value);
  const id = positiveWhole(entry.id);
  return id === undefined ? null : { id, ...read(entry) };
}

const naming = ({ title, brand, model }: Record<string, unknown>) => ({
  title: line(title, 200),
  brand: line(brand, 200),
  model: line(model, 200),
});

export const readShops = (answer: unknown): ShopSummary[] =>
  listOf(answer, (value) =>
    withId(value, ({ title, sales_channel }) => ({
      title: line(title, 200),
      salesChannel: line(sales_channel, 60),
    })),
  ).map((shop) => ({ ...shop, id: String(shop.id) }));

export const readBlueprints = (answer: unknown[]): BlueprintSummary[] =>
  listOf(answer, (value) =>
    withId(value, (entry) => ({ ...naming(entry), image: texts(entry.images, 2000)[0] ?? null })),
  );

export function readBlueprint(id: number, answer: unknown): BlueprintDetail {
  const entry = record(answer);
  return {
    id,
    ...naming(entry),
    description: paragraphs(entry.description, 20_000),
    images: texts(entry.images, 2000).slice(0, 8),
  };
}

export const readPrintProviders = (answer: unknown): PrintProviderSummary[] =>
  listOf(answer, (value) =>
    withId(value, ({ title, location }) => {
      const { city, region, country } = record(location);
      return { title: line(title, 200), location: texts([city, region, country]).join(', ') };
    }),
  );

const readArea = (value: unknown) => {
  const { position, width, height, decoration_method: method } = record(value);
  return {
    position: line(position, 60),
    width: number(width),
    height: number(height),
    ...(method !== undefined && { decorationMethod: line(method, 60) }),
  };
};

export const readVariants = (answer: unknown): CatalogVariant[] =>
  listOf(isRecord(answer) ? answer.variants : answer, (value) =>
    withId(value, ({ title, options, placeholders, decoration_methods: methods }) => ({
      title: line(title, 200),
      options: Object.fromEntries(
        Object.entries(record(options)).map(([name, chosen]) => [line(name, 40), line(chosen, 80)]),
      ),
      placeholders: list(placeholders).map(readArea),
      ...(methods !== undefined && { decorationMethods: texts(methods) }),
    })),
  );

const readCost = (value: unknown) => {
  const { cost, currency } = record(value);
  return { costMinor: number(cost), currency: line(currency, 3) };
};

/** The first version of its shipping has the prices, the second the names of the ways. */
export function readShipping(first: unknown, second: unknown): ShippingInfo {
  const { handling_time: handling, profiles } = record(first);
  const { value, unit } = record(handling);
  return {
    handlingTime: isRecord(handling) ? { value: number(value) || null, unit: line(unit, 20) } : null,
    profiles: list(profiles)
      .map(record)
      .map((profile) => ({
        variantIds: listOf(profile.variant_ids, (id) => positiveWhole(id) ?? null),
        firstItem: readCost(profile.first_item),
        additionalItems: readCost(profile.additional_items),
        countries: texts(profile.countries),
      })),
    methods: texts(
      list(record(second).data).map((method) => record(record(method).attributes).name ?? record(method).id),
    ),
  };
}

/** The form of the ids of a shop's products. */
export const SHOP_PRODUCT_ID = /^[A-Za-z0-9]{1,40}$/;

function readShopProduct(value: unknown): ShopProductSummary | null {
  const { id, title, variants, options, visible } = record(value);
  if (typeof id !== 'string' || !SHOP_PRODUCT_ID.test(id)) return null;
  return {
    id,
    title: line(title, 200),
    variants: list(variants).filter((variant) => isRecord(variant) && variant.is_enabled !== false).length,
    options: texts(list(options).map((option) => record(option).name)).slice(0, 5),
    visible: visible !== false,
  };
}

export function readShopPage(answer: Record<string, unknown>, asked: number): ShopProductPage {
  const entries = list(answer.data);
  return {
    page: number(answer.current_page) || asked,
    lastPage: number(answer.last_page) || asked,
    total: number(answer.total) || entries.length,
    products: listOf(entries, readShopProduct),
  };
}
