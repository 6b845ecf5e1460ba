/** What people can do where nothing secret can be kept. Only Linux comes without a key store. */
export const KEY_STORE_HELP =
  'On Linux, install a keyring, such as your desktop’s own (GNOME Keyring or KWallet), unlock it and try again in a minute.';
