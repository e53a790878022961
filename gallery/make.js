/** Makes the works of neighbours that the market opens with, by the game's own makers: `npm run gallery`. */
import fs from 'node:fs';
import { buildAll } from '../tools/build.js';
import { openStage } from '../tools/stage.js';

const FOLDER = 'public/vobblehall/gallery';

await buildAll();
const { page, close } = await openStage('gallery/making.ts');
// Smooth models are drawn beside the page.
await page.route('**/*.module.js', (route) =>
  route.fulfill({ path: `.build/page${new URL(route.request().url()).pathname}` }),
);
/** @type {{ name: string, picture: string }[]} */
const works = await page.evaluate('finishAll()');
await close();
fs.rmSync(FOLDER, { recursive: true, force: true });
fs.mkdirSync(FOLDER, { recursive: true });
const finished = works.map(({ picture, ...work }) => {
  const [, type, content = ''] = /^data:image\/(\w+);base64,(.*)$/.exec(picture) ?? [];
  const name = work.name.toLowerCase().replace(/\W+/g, '-');
  fs.writeFileSync(`${FOLDER}/${name}.${type}`, Buffer.from(content, 'base64'));
  return { ...work, picture: `/vobblehall/gallery/${name}.${type}` };
});
fs.writeFileSync('backend/content/creations/finished.json', `${JSON.stringify(finished)}\n`);
console.log(`${finished.length} works are ready.`);
