export type DesktopErrorCode =
  | 'no-browser'
  | 'no-screen'
  | 'no-folder'
  | 'browser-failed'
  | 'still-closing'
  | 'no-dialogs'
  | 'no-clipboard'
  | 'no-key-store'
  | 'damaged-copy'
  | 'foreign-secret'
  | 'cannot-open'
  | 'page-gone';

/** Something that the computer refuses: a code for the program and a whole sentence for the person. */
export class DesktopError extends Error {
  readonly code: DesktopErrorCode;

  constructor(code: DesktopErrorCode, message: string) {
    super(message);
    this.name = 'DesktopError';
    this.code = code;
  }
}
