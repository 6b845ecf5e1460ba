import type { ShareRefusal } from '@vantelle/host-bridge';

/** Why a design can't be shared, or what the share service refused; the message is a sentence for the person. */
export class ShareError extends Error {
  override readonly name = 'ShareError';
  readonly code: string;
  /** The problems in words, or what the service told besides. */
  readonly detail?: ShareRefusal['error']['detail'];

  constructor(
    code: string,
    message: string,
    detail?: ShareRefusal['error']['detail'],
    options?: ErrorOptions,
  ) {
    super(message, options);
    this.code = code;
    if (detail) this.detail = detail;
  }

  /** What may leave the host. */
  toJSON(): ShareRefusal['error'] {
    const { code, message, detail } = this;
    return { code, message, ...(detail && { detail }) };
  }
}

export const noService = (): ShareError =>
  new ShareError('no_service', 'Links need a share service, and this copy of Vantelle has none.');

export const unexpected = (): ShareError =>
  new ShareError('server', 'The share server answered unexpectedly.');

/** Something that a person chose for a link can't be in one; the problems are whole sentences. */
export const cannotShare = (...problems: string[]): ShareError =>
  new ShareError('selection', 'Some of what you chose cannot be personalized in a share.', problems);

export const designIsGone = (): ShareError =>
  new ShareError('not_found', 'That design is no longer in your library.');
