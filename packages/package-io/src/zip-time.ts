/** A time for ZIP files, which note what a clock shows and not where it stands: the computer's own would tell that. */
export const zipTime = (when = new Date()): Date =>
  new Date(when.getTime() + when.getTimezoneOffset() * 60_000);
