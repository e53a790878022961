/**
 * Draws the pictures of the city from the models beside this file.
 *
 *     npm run art                    draws changed pictures, and writes the pages that the game loads
 *     npm run art -- CODE...         previews all pictures whose codes start like this
 *     npm run art -- sheet CODE...   previews them in full quality; without codes, all pictures
 */
import { writeAtlases } from './baker/atlas.ts';
import { bake, hasRecipe } from './baker/bake.ts';
import type { CachedPicture } from './baker/cache.ts';
import { writeSheets } from './baker/sheet.ts';
import { Studio } from './baker/studio.ts';
import { CATALOGUE, type Subject } from './catalogue.ts';

const QUICK = 16;
const FULL = 32;
/** Each browser uses little more than one core. Previews take only one, and leave the other cores free. */
const BROWSERS = 3;

const [first, ...rest] = process.argv.slice(2);
if (!first) await writeAtlases(await bakeAll(CATALOGUE, FULL, BROWSERS));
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

async function bakeAll(
  subjects: readonly Subject[],
  frames: number,
  browsers = 1,
): Promise<Map<string, CachedPicture>> {
  const drawn = subjects.filter(hasRecipe);
  const pictures: [code: string, picture: CachedPicture][][] = [];
  const waiting = drawn.entries();
  async function work(): Promise<void> {
    const studio = new Studio();
    for (const [index, subject] of waiting) pictures[index] = [...(await bake(studio, subject, frames))];
    await studio.close();
  }
  await Promise.all(Array.from({ length: browsers }, work));
  const missing = subjects.filter((subject) => !hasRecipe(subject)).map(({ recipe }) => recipe);
  if (missing.length) console.log(`Still without a recipe: ${missing.join(' ')}`);
  return new Map(pictures.flat());
}
