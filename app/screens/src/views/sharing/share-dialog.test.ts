/*
 * Drives the whole sharing dialog in a browser, over a host that keeps its links in an array. Each
 * test opens it with dialogWith, swaps single host operations for failing or waiting ones, and
 * then reads the screen, the array or the order of calls. Questions to the person don't appear as
 * buttons here: tests poll the current question and answer by index, 0 to go back and 1 to go
 * ahead.
 */
import { TestBed } from '@angular/core/testing';
import type { ListedShare, PlatformBridge, ShareRefusal } from '@vantelle/host-bridge';
import { expect, test, vi } from 'vitest';
import { page as screen, userEvent } from 'vitest/browser';
import { broken } from '../../testing/axe.fixture.ts';
import { AppDialogs } from '../../services/window/app-dialogs.ts';
import { OpenWorks } from '../../services/open-work/open-works.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { ShownDialogs } from '../../controls/floating/dialogs/shown-dialogs.component.ts';
import { Sharing } from './open-sharing.ts';

type Offered = NonNullable<PlatformBridge['share']>;
/**
 * Without readonly, a test can exchange an operation while the dialog is already open.
 */
type Share = { -readonly [Name in keyof Offered]: Offered[Name] };

const DAY_S = 86_400;
/**
 * In seconds, the unit in which the links' ends are kept.
 */
const now = (): number => Date.now() / 1000;

const refusal = (code: string, message: string, detail?: string[]): ShareRefusal => ({
  error: { code, message, ...(detail && { detail }) },
});

const CARD = {
  designId: 'card',
  title: 'Card',
  pages: 1,
  video: false,
  music: null,
  fields: [],
  slots: [],
  shapes: [],
};

const OFFLINE = refusal('offline', 'Could not reach Vantelle Share.');

const linkOf = (id: string, changes: Partial<ListedShare> = {}): ListedShare => ({
  id,
  title: 'Card',
  status: 'active',
  revision: 1,
  formats: ['png'],
  expiresAt: null,
  url: `https://share.test/${id}`,
  access: [{ id: 'first', label: 'Ada', kind: 'code', revoked: false, expired: false }],
  canUpdate: true,
  ...changes,
});

/** The dialog over a host that keeps links in memory; `replaced` stands in for its operations. */
async function dialogWith(links: ListedShare[] = [], replaced: Partial<Share> = {}) {
  // Changes the link object in place, so the array that the test holds shows what the dialog did.
  // The id must be in the array.
  const change = (id: string, changes: Partial<ListedShare>) =>
    Object.assign(
      links.find((one) => one.id === id)!,
      changes,
    );
  const asked: string[] = [];
  const share: Share = {
    candidates: async () => CARD,
    // Hands out copies, so that a change reaches the dialog by reading the list again and not
    // through a shared object.
    list: async () => ({ shares: links.map((link) => ({ ...link })), limits: {} }),
    stale: async () => ({ known: true, sourceRevision: 'b', outOfDate: true }),
    create: async ({ codeLabel = '' }) => {
      asked.push('create');
      links.push(linkOf('new'));
      const report = {
        schema: 'v4',
        pages: 1,
        files: 0,
        fonts: 0,
        bytes: 9,
        video: false,
        sourceRevision: 'a',
      } as const;
      return {
        shareId: 'new',
        url: 'https://share.test/new',
        code: 'SECRET',
        codeLabel,
        report: { ...report, notes: [] },
      };
    },
    createAccess: async ({ shareId, label }) => {
      const { access } = links.find(({ id }) => id === shareId)!;
      // A link from linkOf starts with one access, so its first new code is “CODE 1” and the next
      // “CODE 2”.
      const code = `CODE ${access.length}`;
      // The new access goes last, because ShareLinks matches fresh codes to accesses from the end
      // of the list.
      change(shareId, {
        access: [...access, { id: code, label, kind: 'code', revoked: false, expired: false }],
      });
      return { code };
    },
    revokeAccess: async ({ shareId, accessId }) => {
      const { access } = links.find(({ id }) => id === shareId)!;
      return { ...change(shareId, { access: access.filter(({ id }) => id !== accessId) }) };
    },
    settings: async ({ shareId, ...settings }) =>
      change(shareId, settings) as object as Record<string, unknown>,
    remove: async (id) => {
      links.splice(
        links.findIndex((one) => one.id === id),
        1,
      );
      return { ok: true };
    },
    ...replaced,
  };
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: { share } }] });
  // Stands in for saving to the library and notes when it was asked. It has to be in place before
  // the dialog opens, since reading links that can be updated saves the design too.
  const saved = vi.spyOn(TestBed.inject(OpenWorks), 'bringDesignUpToDate').mockImplementation(async () => {
    asked.push('save');
    return true;
  });
  TestBed.createComponent(ShownDialogs).autoDetectChanges();
  const source = { kind: 'design', id: 'card' } as const;
  void TestBed.inject(Sharing).open({ source, name: 'Card', designId: 'card' });
  const sheet = screen.getByRole('dialog');
  await expect.element(sheet).toBeVisible();
  // A string must match the whole name, so that a short one doesn't also find a button with a
  // longer name; a pattern matches as written.
  const press = (name: string | RegExp) =>
    sheet.getByRole('button', { name, exact: typeof name === 'string' }).click();
  return { sheet, press, links, asked, saved, share, question: TestBed.inject(AppDialogs).current };
}

test('a code stays until it was copied, whatever happens to the dialog and to the list', async () => {
  // Holds the host's create open until the test resolves it, which keeps the dialog busy for the
  // first Escape.
  const packing = Promise.withResolvers<void>();
  const { sheet, press, asked, share, question } = await dialogWith([], { list: async () => OFFLINE });
  const create = share.create!;
  // ShareLinks looks the operation up at the moment of the call, so replacing it after opening
  // still works.
  share.create = async (wanted) => packing.promise.then(() => create(wanted));
  await sheet.getByLabelText('First code is for').fill(' Ada ');
  await press('Create link');
  await expect.element(sheet.getByText(/^Packing the design/)).toBeVisible();
  await userEvent.keyboard('{Escape}');
  await expect.element(sheet.getByText(/stays open until it is done/)).toBeVisible();
  packing.resolve();
  await expect.element(sheet.getByLabelText('Access code for Ada')).toHaveValue('SECRET');
  // The design is saved before it is packed. The list is refused in this test, so no check for
  // outdated links adds a second “save”.
  expect(asked).toEqual(['save', 'create']);
  await userEvent.keyboard('{Escape}');
  await expect.poll(question).toMatchObject({ title: 'Close without the code?' });
  TestBed.inject(AppDialogs).answer(0);
  // The way a closing window takes, through OpenWorks instead of Escape. It is awaited only after
  // the answer, because it can't settle while the question is open.
  const mayClose = TestBed.inject(OpenWorks).mayClose();
  await expect.poll(question).toMatchObject({ title: 'Close without the code?' });
  TestBed.inject(AppDialogs).answer(0);
  expect(await mayClose).toBe(false);
  // Copying marks the code as taken along, so the next Escape closes without a question.
  await press('Copy code');
  await expect.element(sheet.getByText('Copied').first()).toBeInTheDocument();
  await userEvent.keyboard('{Escape}');
  await expect.element(sheet).not.toBeInTheDocument();
});

test('what stands in the way of a link is told, and nothing typed is lost', async () => {
  const problems = ['The font Amsterdam may not be passed on.'];
  const create = vi.fn(async () => refusal('selection', 'This design cannot be shared yet.', problems));
  const { sheet, press, saved } = await dialogWith([], { create });
  expect(await broken(sheet.element())).toEqual([]);
  await sheet.getByLabelText('Name').fill('Card for Ada');
  // Fails one save only: the second press gets the usual true and reaches the host's create, which
  // refuses with the problem.
  saved.mockResolvedValueOnce(false);
  await press('Create link');
  await expect.element(sheet.getByText(/^The design could not be saved/)).toBeVisible();
  expect(create).not.toHaveBeenCalled();
  await press('Create link');
  await expect.element(sheet.getByText(problems[0]!)).toBeVisible();
  await expect.element(screen.getByLabelText('Name')).toHaveValue('Card for Ada');
});

test.each([
  {
    code: 'no_service',
    message: 'This copy has no share service.',
    ways: ['Design package…', 'PDF…', 'Close'],
  },
  { code: 'studio', message: 'A collage can’t be shared for editing.', ways: ['Close'] },
])('without a link, people read why: $code', async ({ code, message, ways }) => {
  // A refusal here leaves the dialog without a subject, so the list of links is never read.
  const { sheet } = await dialogWith([], { candidates: async () => refusal(code, message) });
  await expect.element(sheet.getByText(message)).toBeVisible();
  expect(
    sheet
      .getByRole('button')
      .elements()
      .map((button) => button.textContent.trim()),
  ).toEqual(ways);
});

test('the name for a code that could not be made stays', async () => {
  const { sheet, press } = await dialogWith([linkOf('old')], { createAccess: async () => OFFLINE });
  await sheet.getByRole('tab', { name: 'Your links (1)' }).click();
  await sheet.getByLabelText('Who the next code is for').fill('Grace');
  await press('New code');
  await expect.element(sheet.getByText('Could not reach Vantelle Share.')).toBeVisible();
  await expect.element(sheet.getByLabelText('Who the next code is for')).toHaveValue('Grace');
});

test('links get codes, another end, and go', async () => {
  const { sheet, press, links, question } = await dialogWith([linkOf('old')]);
  await sheet.getByRole('tab', { name: 'Your links (1)' }).click();
  await expect.element(sheet.getByText('Out of date')).toBeVisible();
  expect(await broken(sheet.element())).toEqual([]);
  await press('New code');
  const code = sheet.getByLabelText('Access code for Customer');
  await expect.element(code).toHaveValue('CODE 1');
  await press('New code');
  await expect.element(code.last()).toHaveValue('CODE 2');
  // Both codes carry the label “Customer”. That “CODE 2” remains shows that each was matched to
  // its own access, not merely by name.
  await sheet.getByRole('button', { name: 'Revoke the code for Customer' }).first().click();
  await expect.element(code).toHaveValue('CODE 2');
  await press('Revoke the code for Ada');
  await expect
    .element(sheet.getByRole('status').last())
    .toHaveTextContent('The code for Ada no longer opens the link.');
  await press('Change expiry');
  await sheet.getByRole('menuitem', { name: '7 days from now' }).click();
  await expect.element(sheet.getByText(/version 1 · ends/)).toBeVisible();
  // A precision of -2 allows a difference of less than 50 seconds from 604,800, room for the time
  // the test itself takes.
  expect(links[0]!.expiresAt! - now()).toBeCloseTo(7 * DAY_S, -2);
  await press('Turn off');
  await expect.poll(question).toMatchObject({ detail: expect.stringContaining('made of the design') });
  TestBed.inject(AppDialogs).answer(1);
  await expect.element(sheet.getByText('Turned off')).toBeVisible();
  await press('Delete');
  await expect.poll(question).toMatchObject({ title: 'Delete link' });
  TestBed.inject(AppDialogs).answer(1);
  await expect.element(sheet.getByText('No links for this design yet. Make one in New link.')).toBeVisible();
  expect(links).toEqual([]);
});
