/** The file that names the newest version for each system. They hold JSON, which is YAML too. */
export const MANIFESTS = { win32: 'latest.yml', darwin: 'latest-mac.yml', linux: 'latest-linux.yml' };
