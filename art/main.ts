/**
 * Makes the pictures of the city from the models beside this file.
 *
 *     npm run art                    draws what has changed and writes the pages that the game loads
 *     npm run art -- CODE...         a quick look at some subjects, or at all whose codes start so
 *     npm run art -- sheet CODE...   the same in full quality; without codes, every picture
 */
import { writeAtlas } from './baker/atlas.ts';
import { bake, hasRecipe } from './baker/bake.ts';
import type { KeptPicture } from './baker/cache.ts';
import { writeSheets } from './baker/sheet.ts';
import { Studio } from './baker/studio.ts';
import { CATALOGUE, type Subject } from './catalogue.ts';

const QUICK = 16;
const FULL = 32;

const [first, ...rest] = process.argv.slice(2);
if (!first) await writeAtlas(await bakeAll(CATALOGUE, FULL));
else if (first === 'sheet') await show(rest, FULL);
else await show([first, ...rest], QUICK);

async function show(starts: readonly string[], frames: number): Promise<void> {
  const isWanted = (code: string) => !starts.length || starts.some((start) => code.startsWith(start));
  const subjects = CATALOGUE.map((subject) => ({
    ...subject,
    views: subject.views.filter(({ code }) => isWanted(code)),
  })).filter(({ views }) => views.length);
  const files = await writeSheets(await bakeAll(subjects, frames));
  console.log(files.length ? `Look at ${files.join(', ')}` : 'Nothing has such a code');
}

async function bakeAll(subjects: readonly Subject[], frames: number): Promise<Map<string, KeptPicture>> {
  const studio = new Studio();
  const pictures = new Map<string, KeptPicture>();
  for (const subject of subjects.filter(hasRecipe)) {
    for (const [code, picture] of await bake(studio, subject, frames)) pictures.set(code, picture);
  }
  await studio.close();
  const missing = subjects.filter((subject) => !hasRecipe(subject)).map(({ recipe }) => recipe);
  if (missing.length) console.log(`Still without a recipe: ${missing.join(' ')}`);
  return pictures;
}
