// npx node tools/style-refs.ts folder: draws the reference pictures of the painterly styles into a folder that is there.
// A style's numbers in app/host/models/painterly-styles.json are what the network that comes with the painting network
// says about its picture, squeezed to 256 × 256 pixels; the application never runs that one.
import fs from 'node:fs';
import path from 'node:path';
import { PAINTERS } from './style-refs/painters.ts';

const folder = process.argv[2];
if (!folder) {
  console.error('Name the folder for the pictures: npx node tools/style-refs.ts folder');
  process.exitCode = 1;
} else {
  for (const [name, paint] of Object.entries(PAINTERS)) {
    fs.writeFileSync(path.join(folder, `${name}.png`), paint().png());
    console.log(`${name}.png`);
  }
}
