// Shows that a library opens in this Node, with its figures, its newest designs and one search:
// npx node tools/vault-test.ts [library folder]
import path from 'node:path';

const [folder = path.join(import.meta.dirname, '../app/bench-out/vault')] = process.argv.slice(2);
const { node, v8, modules } = process.versions;
const megabytes = (bytes: number): string => (bytes / 1_048_576).toFixed(2);
const WORD = 'graduation';

console.log(`Node ${node} | V8 ${v8} | modules ABI ${modules}`);
try {
  // Loaded here, so that a Node without its database is a failure like any other.
  const { Vault } = await import('@vantelle/vault');
  const vault = Vault.open(path.resolve(folder));
  try {
    const { designs, assets, assetBytes, dedupSaved } = vault.stats();
    const sizes = `${megabytes(assetBytes)}MB, saved ${megabytes(dedupSaved)}MB`;
    console.log(`VAULT OK: ${designs} designs, ${assets} assets, ${sizes}`);
    for (const { name, page_count, width, height } of vault.list({ limit: 5 }))
      console.log(`  - ${name.slice(0, 34).padEnd(36)} ${page_count}p ${width}x${height}`);
    const hits = vault.search(WORD).map(({ name }) => name);
    console.log(`  search("${WORD}") -> ${hits.length} hit(s): ${hits.join(', ')}`);
  } finally {
    vault.close();
  }
  console.log('RESULT: PASS');
} catch (failure) {
  console.log(`RESULT: FAIL — ${(failure as Error).message.split('\n')[0]}`);
  process.exitCode = 1;
}
