/** What the service answers in place of what was asked; more fields may say how to go on. */
export class PeerRefusal extends Error {
  readonly code: string;
  readonly detail: object;
  readonly status: number;

  constructor(code: string, message: string, detail: object = {}, status = 400) {
    super(message);
    this.code = code;
    this.detail = detail;
    this.status = status;
  }
}
