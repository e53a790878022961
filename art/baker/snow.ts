import sharp from 'sharp';
import { CATALOGUE, type Subject, stretchOf } from '../catalogue.ts';
import { Model } from '../kit/model.ts';
import { PAGES, type PageKind, resolutionOf } from '../pages.ts';
import { SUN } from '../picture/daylight.ts';
import { dot } from '../picture/projection.ts';
import { FLOATS_PER_VERTEX, PATTERN_OFFSET, type Point } from '../picture/solid.ts';
import { recipeOf, rotated } from './bake.ts';
import { ATLAS_FOLDER, type AtlasPage, type AtlasSprite } from './existing-atlas.ts';
import { projectOnto, rasterize, type VisibleTriangles } from './rasterize.ts';

/** Snow has soft edges, so half the resolution is enough. */
const DOWNSCALE = 2;
const QUALITY = { quality: 74, alphaQuality: 74, effort: 6 };
const LEAF = 10;
const WATER = 11;
/** Pixels per metre of the height map. Points up to `DRIFT` metres below its surface still get snow. */
const HEIGHT_MAP_SCALE = 3;
const DRIFT = 0.5;

type Colour = readonly [red: number, green: number, blue: number];
/** In the shade and in the sun. */
const SNOW: readonly [Colour, Colour] = [
  [170, 190, 224],
  [250, 252, 255],
];
const ICE: readonly [Colour, Colour] = [
  [150, 192, 222],
  [206, 232, 246],
];

/** Writes the snow layers of pages, and adds them to the page records. */
export async function writeSnow(pages: AtlasPage[], sprites: Record<string, AtlasSprite>): Promise<void> {
  const covered = new Map<number, Sheet>();
  for (const subject of CATALOGUE) {
    for (const view of subject.views) {
      const sprite = sprites[view.code];
      const page = sprite && pages[sprite.p];
      // Unchanged pages already have theirs.
      if (!page || page.snow || !(PAGES[view.page] as PageKind).isSnowy) continue;
      const sheet = covered.get(sprite.p) ?? (await emptySheet(page));
      covered.set(sprite.p, sheet);
      const model = new Model(subject.recipe, 1);
      (await recipeOf(subject))(model, view);
      cover(sheet, model, view, sprite);
    }
  }
  for (const [number, { pixels, width, height }] of covered) {
    const page = pages[number] as AtlasPage;
    const snow = page.day.replace('day', 'snow');
    const raw = { width, height, channels: 4 as const };
    const { size } = await sharp(pixels, { raw }).webp(QUALITY).toFile(`${ATLAS_FOLDER}/${snow}`);
    console.log(`${snow}: ${width} x ${height} px, ${Math.round(size / 1024)} KB`);
    pages[number] = { ...page, snow };
  }
}

interface Sheet {
  readonly pixels: Uint8ClampedArray;
  readonly width: number;
  readonly height: number;
}

async function emptySheet({ day }: AtlasPage): Promise<Sheet> {
  const { width = 0, height = 0 } = await sharp(`${ATLAS_FOLDER}/${day}`).metadata();
  const [across, down] = [Math.ceil(width / DOWNSCALE), Math.ceil(height / DOWNSCALE)];
  return { pixels: new Uint8ClampedArray(4 * across * down), width: across, height: down };
}

function cover(
  { pixels, width }: Sheet,
  model: Model,
  view: Subject['views'][number],
  sprite: AtlasSprite,
): void {
  const { vertices } = rotated(model, view.turn);
  const visible = rasterize(
    vertices,
    sprite,
    projectOnto(sprite, resolutionOf(view.page), stretchOf(view.code)),
  );
  const isOpen = openSky(vertices);
  // Each pixel of the layer averages those that it covers.
  const sums = new Map<number, [red: number, green: number, blue: number, thickness: number]>();
  for (let y = 0; y < sprite.h; y++) {
    for (let x = 0; x < sprite.w; x++) {
      const found = snowAt(vertices, visible, y * sprite.w + x, isOpen);
      if (!found) continue;
      const place = Math.floor((sprite.y + y) / DOWNSCALE) * width + Math.floor((sprite.x + x) / DOWNSCALE);
      const sum = sums.get(place) ?? [0, 0, 0, 0];
      sums.set(place, sum);
      for (const [channel, value] of found.colour.entries())
        sum[channel as 0 | 1 | 2] += value * found.thickness;
      sum[3] += found.thickness;
    }
  }
  for (const [place, [red, green, blue, thickness]] of sums) {
    const colour = [red, green, blue].map((sum) => sum / thickness);
    pixels.set([...colour, (255 * thickness) / DOWNSCALE ** 2], 4 * place);
  }
}

type OpenSky = (point: Point) => number;

/** Returns the snow or ice at a pixel. Snow lies on surfaces that face the open sky, ice on water. */
function snowAt(
  vertices: Float32Array,
  { triangles, weightB, weightC }: VisibleTriangles,
  pixel: number,
  isOpen: OpenSky,
) {
  const start = triangles[pixel] ?? -1;
  if (start < 0) return undefined;
  const [b, c] = [weightB[pixel] ?? 0, weightC[pixel] ?? 0];
  const mean = (offset: number) =>
    [0, 1, 2].map((axis) => {
      const value = (corner: number) => vertices[start + corner * FLOATS_PER_VERTEX + offset + axis] ?? 0;
      return value(0) * (1 - b - c) + value(1) * b + value(2) * c;
    }) as unknown as Point;
  const normal = mean(3);
  const up = normal[1] / Math.hypot(...normal);
  const pattern = vertices[start + PATTERN_OFFSET];
  const rise = pattern === LEAF ? smooth(0.05, 0.5, up) : smooth(0.22, 0.5, up);
  const thickness = rise && rise * isOpen(mean(0));
  if (thickness < 0.04) return undefined;
  const light = smooth(-0.1, 0.95, dot(normal, SUN) / Math.hypot(...normal));
  const [shade, sun] = pattern === WATER ? ICE : SNOW;
  const colour = shade.map((value, channel) => value + ((sun[channel] ?? 0) - value) * light);
  return { colour, thickness: 0.96 * thickness };
}

/** Returns a function that tells how much of the sky above a point is open, 0 to 1. */
function openSky(vertices: Float32Array): OpenSky {
  let [left, right, far, near] = [Infinity, -Infinity, Infinity, -Infinity];
  for (let start = 0; start < vertices.length; start += FLOATS_PER_VERTEX) {
    const [x = 0, , z = 0] = vertices.subarray(start, start + 3);
    [left, right, far, near] = [Math.min(left, x), Math.max(right, x), Math.min(far, z), Math.max(near, z)];
  }
  const [w, h] = [right - left, near - far].map((length) => Math.ceil(length * HEIGHT_MAP_SCALE) + 1) as [
    number,
    number,
  ];
  const from = rasterize(vertices, { w, h }, ([x, y, z]) => [
    (x - left) * HEIGHT_MAP_SCALE,
    (z - far) * HEIGHT_MAP_SCALE,
    y,
  ]);
  const tops = from.triangles.map((start, pixel) => {
    if (start < 0) return -1e6;
    const [b, c] = [from.weightB[pixel] ?? 0, from.weightC[pixel] ?? 0];
    const height = (corner: number) => vertices[start + corner * FLOATS_PER_VERTEX + 1] ?? 0;
    return 1000 * (height(0) * (1 - b - c) + height(1) * b + height(2) * c);
  });
  return ([x, y, z]) => {
    let open = 0;
    for (const [dx, dz] of AROUND) {
      const [column, row] = [
        Math.floor((x - left) * HEIGHT_MAP_SCALE + dx),
        Math.floor((z - far) * HEIGHT_MAP_SCALE + dz),
      ];
      const isInside = column >= 0 && row >= 0 && column < w && row < h;
      if (!isInside || 1000 * (y + DRIFT) >= (tops[row * w + column] ?? 0)) open++;
    }
    return open / AROUND.length;
  };
}

const AROUND = [
  [0, 0],
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
] as const;

/** Rises from 0 at `from` to 1 at `to`, with a soft beginning and end. */
function smooth(from: number, to: number, value: number): number {
  const share = Math.min(1, Math.max(0, (value - from) / (to - from)));
  return share * share * (3 - 2 * share);
}
