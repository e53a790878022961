import sharp from 'sharp';
import { type BodyPart, CLOTHES, CLOTHES_STEP } from '../../records/clothes.ts';
import { CATALOGUE, type View } from '../catalogue.ts';
import { Model } from '../kit/model.ts';
import { shownIn } from '../models/people/everybody.ts';
import { person } from '../models/people/person.ts';
import { dot, TOWARDS_CAMERA } from '../picture/projection.ts';
import { FLOATS_PER_VERTEX, type Point } from '../picture/solid.ts';
import { pixelsPerMetre } from '../picture/views.ts';
import { turned } from './bake.ts';
import { ATLAS_FOLDER, type AtlasPage, type AtlasSprite } from './finished.ts';

const SCALE = 3;
const COLOR = 6;

/** Writes the pages that tell what players' clothes cover, and notes them in the records of those with people. */
export async function writeClothes(pages: AtlasPage[], sprites: Record<string, AtlasSprite>): Promise<void> {
  const people = CATALOGUE.flatMap(({ views }) => views).filter(({ code }) => /^k[pq]\d/.test(code));
  const drawn = new Map<number, Buffer>();
  const sizes = new Map<number, { width: number; height: number }>();
  for (const view of people) {
    const sprite = sprites[view.code];
    const page = sprite && pages[sprite.p];
    // A page on which nobody has changed keeps its own.
    if (!page || page.c) continue;
    const { width, height } = sizes.get(sprite.p) ?? (await sharp(`${ATLAS_FOLDER}/${page.day}`).metadata());
    sizes.set(sprite.p, { width, height });
    const pixels = drawn.get(sprite.p) ?? Buffer.alloc(width * height * 3);
    drawn.set(sprite.p, pixels);
    drawParts(view, sprite, (x, y, part, brightness) => {
      const pixel = ((sprite.y + y) * width + sprite.x + x) * 3;
      pixels[pixel] = part * CLOTHES_STEP;
      pixels[pixel + 1] = brightness;
    });
  }
  for (const [number, pixels] of drawn) {
    const page = pages[number] as AtlasPage;
    const c = page.day.replace('day', 'clothes');
    const raw = { ...(sizes.get(number) as { width: number; height: number }), channels: 3 as const };
    await sharp(pixels, { raw }).webp({ lossless: true, effort: 6 }).toFile(`${ATLAS_FOLDER}/${c}`);
    pages[number] = { ...page, c };
  }
}

type Told = (x: number, y: number, part: number, brightness: number) => void;

function drawParts(view: View, sprite: AtlasSprite, told: Told): void {
  const { look, size } = shownIn(view.code);
  const [own, suit] = [false, true].map((hasSuit) => {
    const model = new Model(view.code, 1);
    person(look, { size, hasSuit })(model, view);
    return { marks: model.marks, ...nearest(turned(model, view.turn).vertices, sprite) };
  }) as [Seen, Seen];
  for (let y = 0; y < sprite.h; y++) {
    for (let x = 0; x < sprite.w; x++) {
      const pixel = y * sprite.w + x;
      // Along the outline a picture reaches a little further than the middle of its pixels.
      const near = [pixel, ...[-1, 1, -sprite.w, sprite.w].map((step) => pixel + step)];
      const known = near.find(
        (place) => (own.triangles[place] ?? -1) >= 0 && (suit.triangles[place] ?? -1) >= 0,
      );
      if (known === undefined) continue;
      const [below, seen] = [own.triangles[known] ?? 0, suit.triangles[known] ?? 0];
      const name = suit.marks.findLast(({ from }) => from <= seen)?.name ?? '';
      told(x, y, CLOTHES.indexOf(name as BodyPart) + 1, brightnessOf(own.vertices, below + COLOR));
    }
  }
}

interface Seen {
  readonly marks: Model['marks'];
  readonly vertices: Float32Array;
  /** Where the triangle that each pixel shows begins among the vertices; -1 for none. */
  readonly triangles: Int32Array;
}

function nearest(vertices: Float32Array, { w, h, ax, ay }: AtlasSprite): Omit<Seen, 'marks'> {
  const triangles = new Int32Array(w * h).fill(-1);
  const depths = new Float32Array(w * h).fill(Number.NEGATIVE_INFINITY);
  const { across, down, up } = pixelsPerMetre(SCALE, [1, 1]);
  const corner = (start: number): Point => {
    const [x = 0, y = 0, z = 0] = vertices.subarray(start, start + 3);
    return [ax + (x - z) * across, ay + (x + z) * down - y * up, dot([x, y, z], TOWARDS_CAMERA)];
  };
  for (let start = 0; start < vertices.length; start += 3 * FLOATS_PER_VERTEX) {
    const [a, b, c] = [0, 1, 2].map((index) => corner(start + index * FLOATS_PER_VERTEX)) as Triangle;
    const area = (b[0] - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (b[1] - a[1]);
    if (!area) continue;
    const [left, right] = [Math.min(a[0], b[0], c[0]), Math.max(a[0], b[0], c[0])];
    const [top, bottom] = [Math.min(a[1], b[1], c[1]), Math.max(a[1], b[1], c[1])];
    for (let y = Math.max(0, Math.floor(top)); y < Math.min(h, bottom); y++) {
      for (let x = Math.max(0, Math.floor(left)); x < Math.min(w, right); x++) {
        const [px, py] = [x + 0.5, y + 0.5];
        const toB = ((px - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (py - a[1])) / area;
        const toC = ((b[0] - a[0]) * (py - a[1]) - (px - a[0]) * (b[1] - a[1])) / area;
        if (toB < 0 || toC < 0 || toB + toC > 1) continue;
        const depth = a[2] + toB * (b[2] - a[2]) + toC * (c[2] - a[2]);
        if (depth <= (depths[y * w + x] ?? 0)) continue;
        depths[y * w + x] = depth;
        triangles[y * w + x] = start;
      }
    }
  }
  return { vertices, triangles };
}

type Triangle = [Point, Point, Point];

/** Of a colour as the screen shows it, 0 to 255. */
function brightnessOf(vertices: Float32Array, start: number): number {
  const [red = 0, green = 0, blue = 0] = vertices.subarray(start, start + 3);
  const seen = (light: number) => 255 * light ** (1 / 2.2);
  return Math.round(0.3 * seen(red) + 0.59 * seen(green) + 0.11 * seen(blue));
}
