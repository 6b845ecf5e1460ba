import fs from 'node:fs';
import path from 'node:path';

/** Says that whatever lies in its folder was written there as samples. */
const MARK = '.vantelle-samples';

/** Makes a folder ready for new samples. Only what an earlier run wrote there is deleted, so any other folder is refused. */
export function emptySamplesFolder(folder: string): void {
  const isThere = fs.existsSync(folder) && fs.readdirSync(folder).length > 0;
  if (isThere && !fs.existsSync(path.join(folder, MARK)))
    throw new Error(`${folder} holds other files. Name a new folder, or one that has held samples only.`);
  fs.rmSync(folder, { recursive: true, force: true });
  fs.mkdirSync(folder, { recursive: true });
  fs.writeFileSync(path.join(folder, MARK), '');
}
