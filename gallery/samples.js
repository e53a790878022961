/** Creates the sample pictures for the Builder Centre from the gallery's works. The last part of `npm run gallery`. */
import fs from 'node:fs';
import { openStage } from '../tools/stage.js';

const FOLDER = 'public/vobblehall/makers';

const { page, close } = await openStage('gallery/samples.ts');
/** @type {Record<string, string>} */
const samples = await page.evaluate('finishSamples()');
await close();
fs.mkdirSync(FOLDER, { recursive: true });
for (const [name, picture] of Object.entries(samples))
  fs.writeFileSync(`${FOLDER}/${name}.webp`, Buffer.from(picture.split(',')[1] ?? '', 'base64'));
console.log(`${Object.keys(samples).length} makers have their pictures.`);
