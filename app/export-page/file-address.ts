/**
 * The address if a video or collage may read its file there. Only the library's files are read, whatever one from elsewhere
 * names, and what the address itself holds: pictures that were made anew for this drawing.
 */
export const fileAddress = (address: string | undefined): string | undefined =>
  address && /^(?:pellu:\/\/|data:)/.test(address) ? address : undefined;
