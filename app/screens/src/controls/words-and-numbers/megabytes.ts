const MB = 1024 * 1024;

/** A size for people. */
export const megabytes = (bytes: number): string => `${(bytes / MB).toFixed(1)} MB`;
