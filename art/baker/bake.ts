/*
 * Makes the pictures of catalogue subjects by running a recipe on an empty model for each view and
 * turning the result. A hash of the geometry and the drawing settings then finds the picture in
 * the cache or in the atlas; the studio draws only if both lack it. Models are therefore built on
 * every run, even if nothing has changed, since the hash is taken from their vertices.
 */
import { createHash } from 'node:crypto';
import { existsSync } from 'node:fs';
import { type Subject, stretchOf, type View } from '../catalogue.ts';
import { Model } from '../kit/model.ts';
import { PAGES, type PageKind, resolutionOf } from '../pages.ts';
import type { Wish } from '../picture/renderer.ts';
import { FLOATS_PER_VERTEX, type Solid } from '../picture/solid.ts';
import { type CachedPicture, findCached, keep } from './cache.ts';
import { copyFromAtlas } from './existing-atlas.ts';
import type { Studio } from './studio.ts';

/** Builds a subject in an empty model. `view` selects the side or variant. */
export type Recipe = (model: Model, view: View) => void;

const PLOT = 16;
/** Metres between a lot and the edge of its plots. */
const LOT_MARGIN = 0.1;

export function hasRecipe({ recipe }: Subject): boolean {
  // This path starts from the working directory, while the import in `recipeOf` starts from this
  // module, so the two agree only when run from the repository's root.
  return existsSync(`art/models/${recipe}.ts`);
}

export async function recipeOf({ recipe }: Subject): Promise<Recipe> {
  return (await import(`../models/${recipe}.ts`)).default;
}

/** Returns a subject's pictures by code. Draws only those whose model or renderer has changed. */
export async function bake(
  studio: Studio,
  subject: Subject,
  mostFrames: number,
): Promise<Map<string, CachedPicture>> {
  const build = await recipeOf(subject);
  const pictures = new Map<string, CachedPicture>();
  for (const view of subject.views) {
    // Half the width of the lot: 2 plots give 2 * 16 / 2 - 0.1 = 15.9 m. Subjects without plots
    // get 1.
    const model = new Model(subject.recipe, subject.plots ? (subject.plots * PLOT) / 2 - LOT_MARGIN : 1);
    build(model, view);
    const solid = rotated(model, view.turn);
    const { frames = mostFrames }: PageKind = PAGES[view.page];
    const wish: Wish = { scale: resolutionOf(view.page), frames, stretch: stretchOf(view.code) };
    const key = hashOf(solid, wish, await studio.version);
    const started = performance.now();
    let picture = findCached(key) ?? (await copyFromAtlas(view.code, key));
    if (!picture) {
      picture = await keep(key, await studio.draw(solid, wish));
      const seconds = ((performance.now() - started) / 1000).toFixed(1);
      console.log(`${view.code}: ${picture.width} x ${picture.height} px, ${seconds} s`);
    }
    pictures.set(view.code, picture);
  }
  return pictures;
}

/** Hashes everything that a picture depends on. */
function hashOf({ vertices, lamps, lot }: RotatedSolid, wish: Wish, version: string): string {
  // Hashes the entire buffer behind the array. `rotated` makes a new array, so the buffer holds
  // these vertices and nothing else.
  const hash = createHash('sha256').update(new Uint8Array(vertices.buffer));
  return hash
    .update(JSON.stringify([lamps, lot, wish, version]))
    .digest('hex')
    .slice(0, 24);
}

interface RotatedSolid extends Solid {
  readonly vertices: Float32Array<ArrayBuffer>;
}

/** Rotates a model to the left, by quarter turns. */
export function rotated({ vertices, lamps, lot }: Solid, quarters: number): RotatedSolid {
  const angle = (quarters * Math.PI) / 2;
  // Rounding turns results such as 6e-17 for the cosine of a quarter turn into exactly 0, so
  // quarter turns only swap axes and signs.
  const [sine, cosine] = [Math.round(Math.sin(angle) * 1e9) / 1e9, Math.round(Math.cos(angle) * 1e9) / 1e9];
  const turn = (x: number, z: number) => [x * cosine + z * sine, z * cosine - x * sine] as const;
  const all = new Float32Array(vertices);
  for (let start = 0; start < all.length; start += FLOATS_PER_VERTEX) {
    // A vertex starts with two x, y, z triples, and both turn about the y axis. One quarter takes
    // (1, 0) in x and z to (0, -1).
    for (const x of [start, start + 3]) [all[x], all[x + 2]] = turn(all[x] ?? 0, all[x + 2] ?? 0);
  }
  const turnedLamps = lamps.map(({ place: [x, y, z], ...lamp }) => {
    const [right, front] = turn(x, z);
    return { ...lamp, place: [right, y, front] as const };
  });
  return { vertices: all, lamps: turnedLamps, lot };
}
