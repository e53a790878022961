/** Creates the gallery's works with the game's own tools: `npm run gallery`. */
import fs from 'node:fs';
import { buildAll } from '../tools/build.js';
import { openStage } from '../tools/stage.js';

const FOLDER = 'public/vobblehall/gallery';
const LIST = 'backend/content/creations/finished.json';

await buildAll();
const { page, close } = await openStage('gallery/making.ts');
// Smooth models are rendered by a separate module.
await page.route('**/*.module.js', (route) =>
  route.fulfill({ path: `.build/page${new URL(route.request().url()).pathname}` }),
);
/** @type {{ name: string, picture: string }[]} */
const works = await page.evaluate('finishAll()');
await close();
// Only deletes the gallery's own pictures, as the folder has others.
for (const { picture } of JSON.parse(fs.readFileSync(LIST, 'utf8')))
  fs.rmSync(`public${picture}`, { force: true });
const finished = works.map(({ picture, ...work }) => {
  const [, type, content = ''] = /^data:image\/(\w+);base64,(.*)$/.exec(picture) ?? [];
  const name = work.name.toLowerCase().replace(/\W+/g, '-');
  fs.writeFileSync(`${FOLDER}/${name}.${type}`, Buffer.from(content, 'base64'));
  return { ...work, picture: `/vobblehall/gallery/${name}.${type}` };
});
fs.writeFileSync(LIST, `${JSON.stringify(finished)}\n`);
console.log(`${finished.length} works are ready.`);
