/*
 * Renders the drawings in `items` into one grid picture and returns it encoded as text. Each
 * drawing goes through `picture` twice: `extent` renders it with space around it to measure the
 * visible pixels, then `fitted` renders that box again from the markup at its final scale, so no
 * pixels are enlarged.
 */
import { items } from './items.ts';

const COLUMNS = 8;
const ROWS = 8;
const CELL = 128;
const MARGIN = 4;

/** Returns the item sheet as a data URL of a WEBP picture. Runs in a browser. Cells are in alphabetical order. */
export async function drawSheet() {
  const sheet = new OffscreenCanvas(COLUMNS * CELL, ROWS * CELL);
  // The sorted position alone decides the cell, so a new item shifts those after it. The grid has
  // room for 64.
  const codes = Object.keys(items).sort() as (keyof typeof items)[];
  for (const [index, code] of codes.entries()) {
    const picture = await fitted(items[code]);
    const x = ((index % COLUMNS) + 0.5) * CELL - picture.width / 2;
    const y = (Math.floor(index / COLUMNS) + 0.5) * CELL - picture.height / 2;
    sheet.getContext('2d')?.drawImage(picture, x, y);
  }
  const reader = new FileReader();
  reader.readAsDataURL(await sheet.convertToBlob({ type: 'image/webp', quality: 0.9 }));
  await new Promise((done) => reader.addEventListener('load', done));
  return String(reader.result);
}

/** Scales a drawing to fill its cell. */
async function fitted(drawing: string) {
  const [x, y, width, height] = await extent(drawing);
  // The longer side gets 120 pixels: a box of 60 by 100 has scale 1.2 and becomes 72 by 120.
  const scale = (CELL - 2 * MARGIN) / Math.max(width, height);
  return picture(drawing, [x, y, width, height], scale);
}

type Box = [left: number, top: number, width: number, height: number];

/** Bounds of the visible pixels. */
async function extent(drawing: string): Promise<Box> {
  const room = 50;
  const size = 100 + 2 * room;
  const detail = 2;
  const trial = new OffscreenCanvas(size * detail, size * detail);
  const surface = trial.getContext('2d') as OffscreenCanvasRenderingContext2D;
  surface.drawImage(await picture(drawing, [-room, -room, size, size], detail), 0, 0);
  const { data, width } = surface.getImageData(0, 0, trial.width, trial.height);
  const opaque = Array.from({ length: data.length / 4 }, (_, pixel) => pixel).filter(
    (pixel) => (data[pixel * 4 + 3] ?? 0) > 16,
  );
  // Pixels are listed row by row, so `rows` is ascending already and only the columns need sorting
  // before `span` takes the first and last.
  const columns = opaque.map((pixel) => pixel % width).sort((a, b) => a - b);
  const rows = opaque.map((pixel) => Math.floor(pixel / width));
  const span = (places: number[]) => [places[0] ?? 0, (places.at(-1) ?? 0) + 1] as const;
  const [left, right] = span(columns);
  const [top, bottom] = span(rows);
  // Columns 120 to 279 give left = 120 / 2 - 50 = 10 and width = 160 / 2 = 80.
  return [left / detail - room, top / detail - room, (right - left) / detail, (bottom - top) / detail];
}

async function picture(drawing: string, view: Box, scale: number) {
  const [, , width, height] = view;
  const image = new Image();
  const root = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${view.join(' ')}" width="${width * scale}" height="${height * scale}">`;
  // Unescaped, the `#` of a colour would end the data URL.
  image.src = `data:image/svg+xml,${encodeURIComponent(`${root}${drawing}</svg>`)}`;
  await image.decode();
  return image;
}
