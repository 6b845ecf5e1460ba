/*
 * Keeps the share service's shares in memory and their files on disk, and carries out the owner's
 * routes on them. A revision goes through two steps: `create` or `revision` announces its files
 * and answers an upload address for each, and `commit` makes it current once those files lie in
 * the share's folder. Owner routes reach an existing share through `#ownShare`, which checks who
 * owns it, while `open` is the way in without an owner and demands a share that is active,
 * committed and not over.
 */
import fs from 'node:fs';
import path from 'node:path';
import { isOver, newAccess, newId, type PeerAccess } from './access.ts';
import { PeerRefusal } from './refusal.ts';
import { uploadAddress } from './uploads.ts';

interface PeerFile {
  name: string;
  bytes: number;
}

export interface PeerShare {
  id: string;
  owner: string;
  title: string;
  /**
   * A draft turns active with its first commit; `open` refuses all but active shares.
   */
  status: 'draft' | 'active' | 'disabled';
  /** 0 until the first one is complete. */
  revision: number;
  /**
   * Counts announcements, not commits, so it can be more than one ahead of `revision` when an
   * upload was given up.
   */
  nextRevision: number;
  formats: string[];
  /**
   * In seconds since 1970, as `isOver` multiplies it by 1000; null means that it never ends.
   */
  expiresAt: number | null;
  source: { kind: string; id: string; revision?: string };
  access: PeerAccess[];
  /** What was announced for each revision. */
  announced: Map<number, PeerFile[]>;
}

/**
 * One dot and no slash, so a name can't lead out of its revision's folder: `package.json` passes,
 * `Photo.png` and `a.b.png` don't.
 */
const FILE_NAME = /^[a-z0-9-]+\.[a-z0-9]{2,5}$/;

/**
 * `openSharePeer` fills this object in after the servers listen, as the ports are unknown before.
 * Read it at the time of a call; a copy made in the constructor would hold empty addresses.
 */
interface PeerAddresses {
  base: string;
  links: string;
}

/** All shares of the service. Their files lie in a folder for each revision, which stays for those who go on with an older one. */
export class PeerShares {
  readonly all = new Map<string, PeerShare>();
  readonly folder: string;
  readonly #at: PeerAddresses;

  constructor(folder: string, at: PeerAddresses) {
    this.folder = folder;
    this.#at = at;
  }

  /** The owner's routes, by name; each takes what was sent and the owner. */
  readonly routes: Readonly<Record<string, (sent: any, owner: string) => object>> = {
    list: ({ source }, owner) => ({ shares: this.#list(owner, source), limits: { shares: 100 } }),
    create: (sent, owner) => this.#create(sent, owner),
    revision: (sent, owner) => this.#newRevision(sent, owner),
    commit: (sent, owner) => this.#commit(sent, owner),
    settings: ({ shareId, title, expiresAt, status }, owner) => {
      const share = this.#ownShare(shareId, owner);
      // Fields that were not sent stay as they are; a null `expiresAt` does count and lifts the
      // end.
      if (title !== undefined) share.title = title;
      if (expiresAt !== undefined) share.expiresAt = expiresAt;
      if (status !== undefined) share.status = status;
      return {};
    },
    delete: ({ shareId }, owner) => {
      // The owner check throws before anything is removed, so a stranger's id never reaches the
      // deletion of the folder below.
      this.all.delete(this.#ownShare(shareId, owner).id);
      fs.rmSync(path.join(this.folder, shareId), { recursive: true, force: true });
      return {};
    },
    'access-create': ({ shareId, ...wanted }, owner) => {
      const share = this.#ownShare(shareId, owner);
      const { access, code } = newAccess(share.id, wanted);
      share.access.push(access);
      // The answer has to carry the code, since the stored access keeps a hash of it and can't
      // give it back.
      return { code, accessId: access.id };
    },
    'access-revoke': ({ shareId, accessId }, owner) => {
      const access = this.#ownShare(shareId, owner).access.find(({ id }) => id === accessId);
      if (!access) throw new PeerRefusal('not_found', 'That access is no longer there.');
      // The access stays in the list, marked as revoked, and `accessFor` passes over it.
      access.revoked = true;
      return {};
    },
  };

  /** A share that can be opened now. */
  open(id: unknown): PeerShare {
    const share = this.all.get(String(id));
    // Revision 0 counts as missing here, so a share without a commit stays shut even if `settings`
    // has made it active.
    if (!share?.revision || share.status !== 'active' || isOver(share.expiresAt))
      throw new PeerRefusal(
        'not_found',
        'This link doesn’t work any more. Ask whoever sent it for a new one.',
      );
    return share;
  }

  #ownShare(id: unknown, owner: string): PeerShare {
    const share = this.all.get(String(id));
    // An unknown id and another owner's share get the same refusal, so the answer doesn't tell
    // whether the id exists.
    if (share?.owner !== owner) throw new PeerRefusal('not_found', 'That share is no longer on the server.');
    return share;
  }

  #list(owner: string, source?: { kind: string; id: string }): object[] {
    const isWanted = (share: PeerShare): boolean =>
      !source || (share.source.kind === source.kind && share.source.id === source.id);
    return [...this.all.values()]
      .filter((share) => share.owner === owner && isWanted(share))
      .map(({ announced: _announced, owner: _owner, access, ...share }) => ({
        ...share,
        url: this.#linkOf(share),
        access: access.map(({ mark: _mark, expiresAt, ...told }) => ({
          ...told,
          expired: isOver(expiresAt),
        })),
      }));
  }

  #linkOf({ id }: { id: string }): string {
    return `${this.#at.links}/s/${id}`;
  }

  #create({ title, expiresAt, formats, source, files }: any, owner: string): object {
    const share: PeerShare = {
      id: newId(),
      owner,
      title,
      status: 'draft',
      revision: 0,
      nextRevision: 1,
      formats,
      expiresAt: expiresAt ?? null,
      source,
      access: [],
      announced: new Map(),
    };
    // Announcing comes before storing, so a share whose files are refused is never kept.
    const uploads = this.#announce(share, files);
    this.all.set(share.id, share);
    return { shareId: share.id, url: this.#linkOf(share), uploads };
  }

  #newRevision({ shareId, revision, source, files }: any, owner: string): object {
    const share = this.#ownShare(shareId, owner);
    const { nextRevision } = share;
    // After `create` has taken 1, the next number is 2. Sending 2 moves it to 3, so sending 2
    // again is a conflict, and the refusal tells 3 to go on with.
    if (revision !== nextRevision)
      throw new PeerRefusal('conflict', 'The share has changed meanwhile.', { nextRevision });
    share.source = source;
    return { revision, uploads: this.#announce(share, files) };
  }

  #announce(share: PeerShare, files: PeerFile[]): Record<string, string> {
    const isSound = ({ name, bytes }: PeerFile): boolean => FILE_NAME.test(name) && bytes > 0;
    // A missing or empty list fails at the first test, as it holds no `package.json`; one unsound
    // file refuses the whole list.
    if (!files?.some(({ name }) => name === 'package.json') || !files.every(isSound))
      throw new PeerRefusal('files', 'The server does not take these files.');
    // The number is used up here, after the check, so a refused list doesn't cost one.
    const revision = share.nextRevision++;
    share.announced.set(revision, files);
    return Object.fromEntries(
      files.map(({ name, bytes }) => [
        name,
        uploadAddress(this.#at.base, `${share.id}/${revision}/${name}`, bytes),
      ]),
    );
  }

  #commit({ shareId, revision }: any, owner: string): object {
    const share = this.#ownShare(shareId, owner);
    // Undefined for a number that was never announced, which is then refused like a revision with
    // missing files.
    const files = share.announced.get(revision);
    const isHere = ({ name }: PeerFile): boolean =>
      fs.existsSync(path.join(this.folder, share.id, String(revision), name));
    if (!files?.every(isHere)) throw new PeerRefusal('incomplete', 'Some files of the share are missing.');
    share.revision = revision;
    // A disabled share stays disabled when a new revision arrives.
    if (share.status === 'draft') share.status = 'active';
    return {};
  }
}
