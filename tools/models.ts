// npx node tools/models.ts: fetches the network that removes backgrounds, which is too large for the repository. `npm run
// package` does so by itself. The next build puts it into the application, which otherwise says that it isn't there.
import fs from 'node:fs';
import path from 'node:path';
import { download } from '../app/host/models/download.ts';

const folder = path.resolve(import.meta.dirname, '../content/assets/models');
const file = path.join(folder, 'birefnet-lite-fp16.onnx');

async function fetchModel(): Promise<void> {
  const bytes = await download(
    'https://huggingface.co/onnx-community/BiRefNet_lite-ONNX/resolve/main/onnx/',
    {
      name: 'model_fp16.onnx',
      bytes: 114_538_221,
      sha256: 'd39b897ceb16ae654c1731f3dba0cf9b368d9cae74b5a57459b455cc8bfec402',
    },
  );
  fs.mkdirSync(folder, { recursive: true });
  fs.writeFileSync(`${file}.part`, bytes);
  fs.renameSync(`${file}.part`, file);
  console.log(`Fetched the background remover into ${path.relative('.', folder)}.`);
}

if (fs.existsSync(file)) {
  console.log('The background remover is here already.');
} else {
  await fetchModel().catch((failure: Error) => {
    console.error(`The background remover couldn't be fetched: ${failure.message}`);
    process.exitCode = 1;
  });
}
