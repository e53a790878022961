/*
 * Finds out which part of a model shows at each pixel of a sprite that can be coloured, and stores
 * it in a one-channel page as large as the day page. The models are built and rasterized again for
 * this, since finished pictures do not tell which triangle a pixel came from. Sprites of one page
 * share a buffer in `drawn`, and files are written only after the whole catalogue has been
 * through.
 */
import sharp from 'sharp';
import { CLOTHES, CLOTHES_STEP } from '../../records/players/clothes.ts';
import { CATALOGUE, type View } from '../catalogue.ts';
import { Model } from '../kit/model.ts';
import { PAGES, type PageKind, resolutionOf } from '../pages.ts';
import { recipeOf, rotated } from './bake.ts';
import { ATLAS_FOLDER, type AtlasPage, type AtlasSprite } from './existing-atlas.ts';
import { projectOnto, rasterize } from './rasterize.ts';

/** Marks whose colour players choose. */
const PAINTED = ['colour'];

/** Writes pages that tell which part of a player or object each pixel belongs to, and adds them to the page records. */
export async function writeClothes(pages: AtlasPage[], sprites: Record<string, AtlasSprite>): Promise<void> {
  const drawn = new Map<number, { pixels: Buffer; width: number; height: number }>();
  for (const subject of CATALOGUE) {
    for (const view of subject.views) {
      const { isTinted, isPainted }: PageKind = PAGES[view.page];
      if (!isTinted && !isPainted) continue;
      const parts: readonly string[] = isTinted ? CLOTHES : PAINTED;
      const sprite = sprites[view.code];
      const page = sprite && pages[sprite.p];
      // Unchanged pages already have theirs.
      if (!page || page.c) continue;
      const cached = drawn.get(sprite.p) ?? (await emptyPage(page));
      drawn.set(sprite.p, cached);
      const model = new Model(subject.recipe, 1);
      (await recipeOf(subject))(model, view);
      drawParts(model, view, sprite, resolutionOf(view.page), (x, y, part) => {
        // The value is the part's place in the list: the first gives 1 * CLOTHES_STEP, the second
        // twice that. Names not in the list give 0, like the empty background.
        cached.pixels[(sprite.y + y) * cached.width + sprite.x + x] =
          (parts.indexOf(part) + 1) * CLOTHES_STEP;
      });
    }
  }
  for (const [number, { pixels, width, height }] of drawn) {
    const page = pages[number] as AtlasPage;
    const c = page.day.replace('day', 'clothes');
    const raw = { width, height, channels: 1 as const };
    // Must stay lossless: values altered by compression could point to another part.
    await sharp(pixels, { raw }).webp({ lossless: true, effort: 6 }).toFile(`${ATLAS_FOLDER}/${c}`);
    pages[number] = { ...page, c };
  }
}

async function emptyPage({ day }: AtlasPage) {
  const { width, height } = await sharp(`${ATLAS_FOLDER}/${day}`).metadata();
  return { pixels: Buffer.alloc(width * height), width, height };
}

type OnPixel = (x: number, y: number, part: string) => void;

function drawParts(model: Model, view: View, sprite: AtlasSprite, scale: number, onPixel: OnPixel): void {
  const { triangles } = rasterize(rotated(model, view.turn).vertices, sprite, projectOnto(sprite, scale));
  for (let y = 0; y < sprite.h; y++) {
    for (let x = 0; x < sprite.w; x++) {
      const pixel = y * sprite.w + x;
      // Along outlines, the centre of a pixel may lie outside of the model, so its neighbours count, too.
      const near = [pixel, ...[-1, 1, -sprite.w, sprite.w].map((step) => pixel + step)];
      // The pixel itself comes first, so a neighbour decides only where the pixel has no triangle.
      const hit = near.map((place) => triangles[place] ?? -1).find((triangle) => triangle >= 0);
      if (hit === undefined) continue;
      // A mark covers the triangles from its `from` up to the next mark, which needs marks in
      // ascending order. With marks at 0, 40 and 90, triangle 60 belongs to the second.
      onPixel(x, y, model.marks.findLast(({ from }) => from <= hit)?.name ?? '');
    }
  }
}
