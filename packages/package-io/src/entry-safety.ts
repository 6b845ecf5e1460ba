const PROGRAM_EXTENSIONS =
  'exe dll com bat cmd ps1 sh bash zsh command app msi dmg pkg jar js mjs cjs vbs php phtml py rb pl htm html xhtml scr so dylib';

/** The names that programs and scripts have. */
export const EXECUTABLE_NAME = new RegExp(`\\.(?:${PROGRAM_EXTENSIONS.replaceAll(' ', '|')})$`, 'i');

const PROGRAM_SIGNATURES = [
  [0x4d, 0x5a], // Windows
  [0x7f, 0x45, 0x4c, 0x46], // ELF
  [0xcf, 0xfa, 0xed, 0xfe], // Mach-O, 64 bits
  [0xce, 0xfa, 0xed, 0xfe], // Mach-O, 32 bits
  [0xca, 0xfe, 0xba, 0xbe], // Mach-O, several processors
  [0x23, 0x21], // a script's #!
];

/** Whether an entry is a program or a script, by its name or its first bytes. */
export function looksExecutable(name: string, bytes: Uint8Array): boolean {
  const startsWith = (signature: number[]): boolean =>
    signature.every((byte, index) => bytes[index] === byte);
  return EXECUTABLE_NAME.test(name) || PROGRAM_SIGNATURES.some(startsWith);
}

const LONGEST_NAME = 512;

/** Whether an entry's name is a path that stays inside the folder it is unpacked into, on every system. */
export function safeEntryName(name: string): boolean {
  if (name === '' || name.length > LONGEST_NAME) return false;
  if (/[\\\0]|^\/|^[a-z]:/i.test(name)) return false;
  return !name.split('/').some((segment) => segment === '.' || segment === '..');
}
