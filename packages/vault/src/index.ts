export * from './records.ts';
export { Vault } from './vault.ts';
