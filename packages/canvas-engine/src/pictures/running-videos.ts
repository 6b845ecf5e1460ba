/** The videos that a film runs just now. Whoever only wants a picture of them takes the one that they show. */
export const runningVideos = new WeakSet<HTMLVideoElement>();
