/*
 * Checks what changes made through OpenFamily do to a family's roles, to the products made of them
 * and to the message. Each test opens a stored family, “Party”, whose one role is Mom with design
 * a. Some then write to the host's own maps, which stands for an edit made elsewhere that the open
 * family hasn't read yet.
 */
import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { ProductsHost, refusal } from '../products.fixture.ts';
import { OpenFamily } from './open-family.ts';

const open = async () => {
  const host = new ProductsHost();
  const { products } = host.bridge;
  const made = await products.createFamily!({ name: 'Party', members: [{ role: 'Mom', designId: 'a' }] });
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: host.bridge }] });
  // OpenFamily calls inject() while its fields are set, so a plain new outside an injection
  // context would throw.
  const family = TestBed.runInInjectionContext(() => new OpenFamily('id' in made ? made.id : ''));
  // Changes start from the family as it was read, so the first read has to be over before a test
  // goes on.
  await expect.poll(() => family.isRead()).toBe(true);
  return { host, family };
};

test('another design of a role goes on its product, too', async () => {
  const { host, family } = await open();
  await family.makeProduct('Mom');
  expect(family.roles()[0]!.product?.name).toBe('Party — Mom');
  await family.setDesign(family.roles()[0]!, 'b');
  expect(family.roles()[0]!.designId).toBe('b');
  expect([...host.products.values()][0]!.artwork).toEqual([{ position: 'front', designId: 'b' }]);
});

test('a product that was given artwork of its own keeps that, and is not said to have changed', async () => {
  const { host, family } = await open();
  await family.makeProduct('Mom');
  const [product] = host.products.values();
  const artwork = [{ position: 'front', designId: 'own' }];
  // Written past OpenFamily, whose list still shows design a until the next change reads it again.
  // 'own' is neither the earlier design nor the new one, which leads setDesign to its last branch.
  host.products.set(product!.id, { ...product!, artwork });
  await family.setDesign(family.roles()[0]!, 'b');
  expect([host.products.get(product!.id)!.artwork, family.message()]).toEqual([
    artwork,
    'Mom has another design. Its product keeps the artwork that was chosen for it.',
  ]);
});

test('a role that another computer has added stays when the family is changed here', async () => {
  const { host, family } = await open();
  const stored = host.families.get(family.id)!;
  // Dad is stored but not yet in the list. He stays because addRole builds its members after the
  // list was read again.
  host.families.set(family.id, { ...stored, members: [...stored.members, { role: 'Dad', designId: 'b' }] });
  await family.addRole('Grandma', 'a');
  expect(family.roles().map(({ role }) => role)).toEqual(['Mom', 'Dad', 'Grandma']);
});

test('changes that are asked for at once are all kept, and a refused one is told', async () => {
  const { host, family } = await open();
  // Both are asked for while the list shows Mom alone. The second has to build on the first one's
  // stored result, or it would overwrite Dad.
  await Promise.all([family.addRole(' Dad ', 'a'), family.addRole('Grandma', 'b')]);
  expect(family.roles().map(({ role }) => role)).toEqual(['Mom', 'Dad', 'Grandma']);
  // OpenFamily looks saveFamily up at each call, so replacing it on the shared products object
  // works after the family was opened.
  host.bridge.products.saveFamily = async () => refusal('There is already a role called “MOM”.');
  expect([await family.addRole('MOM', 'a'), family.message()]).toEqual([
    false,
    'There is already a role called “MOM”.',
  ]);
});
