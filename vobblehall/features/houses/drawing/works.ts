import type { VoxelModel } from '../../../../records/creations/voxels.ts';
import type { Item } from '../../../../records/houses/house-design.ts';
import { slot } from '../../../core/slot.ts';
import { face } from '../../../map/buildings/custom-house/house-cells.ts';
import { litc } from '../../../map/light/colours.ts';
import { bar, type Point, type Surface, spot } from '../../../map/shapes/paint.ts';
import { retryPicture } from '../../../shared/retry-picture.ts';

/** The URLs of players' works in houses, by id. */
const addresses = new Map<number, string>();
const pictures = new Map<number, HTMLImageElement>();

/** Called when a picture has arrived or was removed, to redraw. */
export const pictureListeners = new Set<() => void>();

export function redrawWorks() {
  for (const draw of pictureListeners) draw();
}

export function addWorks(works: Record<number, string>) {
  for (const [id, address] of Object.entries(works)) addresses.set(Number(id), address);
}

export function removeWorks(sold: readonly number[]) {
  if (!sold.length) return;
  for (const id of sold) addresses.delete(id);
  redrawWorks();
}

/** Returns the picture of a work. Undefined until it is loaded, and for works that were sold. */
export function workPicture(id: unknown) {
  const address = addresses.get(Number(id));
  if (!address) return undefined;
  const picture = pictures.get(Number(id)) ?? new Image();
  if (!pictures.has(Number(id))) {
    pictures.set(Number(id), picture);
    picture.crossOrigin = 'anonymous';
    retryPicture(picture);
    picture.onload = redrawWorks;
    picture.src = address;
  }
  return picture.complete && picture.naturalWidth ? picture : undefined;
}

/** Returns the blocks of a 3D object, once they are loaded. The 3D view builds the object from them. */
export const workBlocks = slot((_id: unknown): VoxelModel | undefined => undefined);

/** Fits a whole picture into a square canvas. Returns fractions of its side. */
export function fitSquare({ naturalWidth, naturalHeight }: HTMLImageElement) {
  const longer = Math.max(naturalWidth, naturalHeight);
  const [width, height] = [naturalWidth / longer, naturalHeight / longer];
  return { left: (1 - width) / 2, top: (1 - height) / 2, width, height };
}

const GOLD = [222, 180, 80] as const;
const CANVAS = [250, 244, 230] as const;
const WOOD = [138, 95, 56] as const;

/** Hangs a picture on a wall. `on` converts fractions of the wall's length and height to a point. */
export function drawOnWall(surface: Surface, id: unknown, on: (share: number, up: number) => Point) {
  const panel = (colour: string, side: number, low: number, high: number) =>
    face(surface, colour, on(side, low), on(1 - side, low), on(1 - side, high), on(side, high));
  panel(litc([...GOLD], 1), 0.17, 0.26, 0.9);
  panel(litc([...CANVAS], 1), 0.22, 0.3, 0.86);
  const picture = workPicture(id);
  if (!picture) return;
  const [left, top] = on(0.22, 0.86);
  const [right, across] = on(0.78, 0.86);
  const [below, bottom] = on(0.22, 0.3);
  surface.save();
  surface.transform(right - left, across - top, below - left, bottom - top, left, top);
  const place = fitSquare(picture);
  surface.drawImage(picture, place.left, place.top, place.width, place.height);
  surface.restore();
}

export function drawStandingWork(surface: Surface, [, , code, turn = 0, id]: Item, x: number, y: number) {
  const picture = workPicture(id);
  spot(surface, 'rgba(20,20,30,.2)', x, y, 15, 7);
  if (code === 'obj') {
    const width = 46;
    if (!picture) return bar(surface, litc([124, 90, 190], 1), x - 6, y - 14, 12, 14);
    const height = (width * picture.naturalHeight) / picture.naturalWidth;
    surface.save();
    surface.translate(x, y + 5);
    if (turn % 2) surface.scale(-1, 1);
    surface.drawImage(picture, -width / 2, -height, width, height);
    surface.restore();
    return;
  }
  for (const leg of [-12, 0, 12]) bar(surface, litc([...WOOD], 1), x + leg - 1, y - 26, 2, 26);
  bar(surface, litc([...GOLD], 1), x - 19, y - 62, 38, 38);
  bar(surface, litc([...CANVAS], 1), x - 16, y - 59, 32, 32);
  if (!picture) return;
  const { left, top, width, height } = fitSquare(picture);
  surface.drawImage(picture, x - 16 + 32 * left, y - 59 + 32 * top, 32 * width, 32 * height);
}
