/** Where releases are published for everybody; empty until there is such a place. */
export const PUBLIC_FEED = '';

/** The file that names the newest version for each system. They hold JSON, which is YAML too. */
export const MANIFESTS = { win32: 'latest.yml', darwin: 'latest-mac.yml', linux: 'latest-linux.yml' };
