// What a seller waits for: all that is for sale, and the question which products print designs that are to be deleted.
// Another size of the library: node products.ts 10000
import path from 'node:path';
import { monitorEventLoopDelay } from 'node:perf_hooks';
import { DatabaseSync } from 'node:sqlite';
import { setTimeout } from 'node:timers/promises';
import { fakeDesktop } from '@vantelle/desktop/fake';
import { serve } from '@vantelle/host-bridge';
import { Vault } from '@vantelle/vault';
import { inFolder, median, millisecondsOf, reportTime } from '../../packages/vault/bench/measure.ts';
import type { HostContext } from '../base/context.ts';
import { Log } from '../base/log.ts';
import { namesUsing } from '../host/products/names-using.ts';
import { allProductHandlers, productServices } from '../host/products/products.ts';

const DESIGNS = Number(process.argv[2] ?? 200);
const PRODUCTS = 100;
const OPTIONS = [
  { name: 'Size', values: ['XS', 'S', 'M', 'L', 'XL', '2XL'] },
  { name: 'Color', values: ['White', 'Black', 'Navy', 'Red'] },
];

/** A full family, and products that stand alone, each with 24 priced variants. */
async function fill(
  vault: Vault,
  call: (channel: string, ...args: unknown[]) => Promise<any>,
): Promise<string[]> {
  const designs = Array.from({ length: DESIGNS }, () => vault.createDesign({ width: 5, height: 7 }).id);
  const members = designs.slice(0, 30).map((designId, index) => ({ role: `Role ${index}`, designId }));
  const family = await call('families:create', { name: 'Party', defaultProviderType: 'manual', members });
  for (const [index, designId] of designs.slice(0, PRODUCTS).entries()) {
    const { id } = await (index < members.length
      ? call('families:createProduct', family.id, members[index]!.role, 'tshirt')
      : call('products:create', { designId, category: 'tshirt', providerType: 'manual' }));
    const { variants } = await call('products:setOptions', id, OPTIONS);
    const amounts = Object.fromEntries(variants.map((variant: { id: string }) => [variant.id, 2499]));
    await call('products:setPrices', id, amounts);
    await call('products:manual:setCosts', id, amounts);
  }
  return designs;
}

await inFolder(async (folder) => {
  const vault = Vault.open(path.join(folder, 'library'));
  const desktop = fakeDesktop({ userData: folder, downloads: folder });
  const host = {
    vault,
    desktop,
    version: '0',
    log: new Log(path.join(folder, 'log')),
  } as unknown as HostContext;
  const open = () => productServices(host);
  serve((channel, handler) => desktop.handle(channel, handler), allProductHandlers(host, open()));
  const designs = await fill(vault, (channel, ...args) => desktop.call(channel, ...args));

  // As an older version of the application left it: nobody has looked yet which designs are on Etsy.
  const database = new DatabaseSync(path.join(vault.root, 'vault.db'));
  database.exec('UPDATE designs SET on_etsy = NULL');
  database.close();
  const first = allProductHandlers(host, open());
  const waits = monitorEventLoopDelay({ resolution: 1 });
  waits.enable();
  reportTime('the first list after the start', await millisecondsOf(() => first['products:list']()), 300);
  await setTimeout(10);
  waits.disable();
  reportTime('the longest that another call waits meanwhile', waits.max / 1e6, 50);
  const lists: number[] = [];
  for (let round = 0; round < 20; round++)
    lists.push(await millisecondsOf(() => desktop.call('products:list')));
  reportTime('every further one, with its way to the window and back into records', median(lists), 100);

  const using = namesUsing(open().store);
  using([]);
  const questions: number[] = [];
  for (let round = 0; round < 50; round++)
    questions.push(await millisecondsOf(() => using(designs.slice(round, round + 100))));
  reportTime('which products use these 100 designs', median(questions), 20);
  vault.close();
});
