/** A fresh id for a clip, a track or a medium. */
export const newId = (): string => crypto.randomUUID();
