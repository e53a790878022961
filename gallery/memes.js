/** Creates the memes of AI traders with the game's meme maker. Part of `npm run gallery`. */
import fs from 'node:fs';
import { openStage } from '../tools/stage.js';

const { page, close } = await openStage('gallery/memes.ts');
/** @type {Record<string, string>} */
const pictures = await page.evaluate('finishMemes()');
await close();
for (const [file, picture] of Object.entries(pictures)) {
  fs.mkdirSync('public/vobblehall/memes', { recursive: true });
  fs.writeFileSync(`public${file}`, Buffer.from(picture.split(',')[1] ?? '', 'base64'));
}
console.log(`${Object.keys(pictures).length} memes are ready.`);
