const NOTARY_KEYS = ['APPLE_API_KEY', 'APPLE_API_KEY_ID', 'APPLE_API_ISSUER'];

/** Says why the packages aren't signed: nothing here can sign, even where a Developer ID is given. */
export function signingNote(environment: Readonly<Record<string, string | undefined>>): string {
  const isGiven = environment.CSC_NAME || NOTARY_KEYS.every((name) => environment[name]);
  return isGiven
    ? '• signing: skipped — sign the macOS package on a Mac: the Developer ID credentials in the environment are not used here'
    : '• signing: skipped — no Developer ID credentials in the environment';
}
