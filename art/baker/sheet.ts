import { readdirSync, rmSync } from 'node:fs';
import sharp, { type OverlayOptions } from 'sharp';
import type { CachedPicture } from './cache.ts';

/** Writes contact sheets: each picture enlarged and at map size, the day above the night. */

const WIDTH = 1800;
const MAX_HEIGHT = 2000;
const GAP = 14;
const LABEL = 16;
const MAP_SIZE = 1 / 3;
const GROUND = { day: '#6cb840', night: '#1e3a33' };

interface Cell {
  readonly code: string;
  readonly picture: CachedPicture;
  readonly width: number;
}

/** Returns the names of the files. */
export async function writeSheets(pictures: ReadonlyMap<string, CachedPicture>): Promise<string[]> {
  for (const file of readdirSync('.')) if (/^sheet-\d+\.png$/.test(file)) rmSync(file);
  const cells = [...pictures].map(([code, picture]): Cell => {
    const width = Math.ceil(picture.width * (1 + MAP_SIZE)) + GAP;
    return { code, picture, width: Math.max(width, code.length * 8) };
  });
  const sheets = groupBySize(
    groupBySize(cells, (cell) => cell.width, WIDTH - GAP),
    heightOf,
    MAX_HEIGHT,
  );
  const files: string[] = [];
  for (const rows of sheets) {
    const file = `sheet-${files.length + 1}.png`;
    await writeSheet(rows, file);
    files.push(file);
  }
  return files;
}

async function writeSheet(rows: readonly Cell[][], file: string): Promise<void> {
  const layers: OverlayOptions[] = [];
  let top = 0;
  for (const row of rows) {
    const half = heightOf(row) / 2;
    for (const [index, look] of (['day', 'night'] as const).entries()) {
      const strip = { width: WIDTH, height: half, channels: 3 as const, background: GROUND[look] };
      layers.push({ input: { create: strip }, left: 0, top: top + index * half });
      layers.push(...(await drawRow(row, look, top + (index + 1) * half - LABEL)));
    }
    top += 2 * half;
  }
  const sheet = sharp({ create: { width: WIDTH, height: top, channels: 3, background: '#000' } });
  await sheet.composite(layers).png().toFile(file);
}

/** Aligns the pictures at `bottom`, with their codes below. */
async function drawRow(
  row: readonly Cell[],
  look: 'day' | 'night',
  bottom: number,
): Promise<OverlayOptions[]> {
  const layers: OverlayOptions[] = [];
  let left = GAP;
  for (const { code, picture, width } of row) {
    const cut = {
      left: 0,
      top: look === 'day' ? 0 : picture.height,
      width: picture.width,
      height: picture.height,
    };
    const large = await sharp(picture.file).extract(cut).png().toBuffer();
    const small = await sharp(large)
      .resize({ width: Math.max(1, Math.round(picture.width * MAP_SIZE)) })
      .png()
      .toBuffer({ resolveWithObject: true });
    layers.push({ input: large, left, top: bottom - picture.height });
    layers.push({ input: small.data, left: left + picture.width, top: bottom - small.info.height });
    const label = `<svg width="${width}" height="${LABEL}"><text y="11" font-size="11" font-family="sans-serif" fill="#fff">${code}</text></svg>`;
    layers.push({ input: Buffer.from(label), left, top: bottom });
    left += width;
  }
  return layers;
}

function heightOf(row: readonly Cell[]): number {
  return 2 * (Math.max(...row.map(({ picture }) => picture.height)) + GAP + LABEL);
}

/** Splits a list into groups whose sizes add up to at most `most`. */
function groupBySize<T>(items: readonly T[], sizeOf: (item: T) => number, most: number): T[][] {
  const groups: T[][] = [];
  let room = 0;
  for (const item of items) {
    const size = sizeOf(item);
    if (!groups.length || size > room) {
      groups.push([]);
      room = most;
    }
    groups.at(-1)?.push(item);
    room -= size;
  }
  return groups;
}
