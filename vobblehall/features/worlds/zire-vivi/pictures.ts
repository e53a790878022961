import { PALACE } from '../../../../records/wallet/deeds.ts';
import type { ParkCatalogItem } from '../../../../records/worlds/zire-vivi/catalogue.ts';
import { sprIcon } from '../../../map/pictures/sprite-drawing.ts';
import { requestPicture } from '../../../map/pictures/sprites.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import { el } from '../../../shared/elements.ts';
import { pictureOf } from './drawing.ts';
import { gainText } from './gains.ts';
import { drawStone } from './land/stones.ts';

const [WIDTH, HEIGHT] = [180, 130];
/** The maximum scale, so that small objects stay smaller than rides. */
const MAX_SCALE = 2.6;
/** Milliseconds until a missing picture is tried again. */
const RETRY_DELAY_MS = 300;

/** Cached, as the tools are often rebuilt. */
const painted = new Map<string, HTMLCanvasElement>();

/** A button with an object's picture and price, and what it adds to the daily income. */
export function pictureTile(entry: ParkCatalogItem, price: string, gain: number) {
  const tile = el('button', 'handtile');
  tile.type = 'button';
  const picture = el('canvas');
  Object.assign(picture, { width: WIDTH, height: HEIGHT });
  tile.append(picture, el('b', null, entry.name), el('small', null, price));
  // A palace raises its owner's other income, not that of the park.
  if (entry.kind !== 'path' && entry.code !== PALACE)
    tile.append(el('small', gain > 0 ? 'gold' : null, gainText(gain)));
  show(entry, picture);
  return tile;
}

function show(entry: ParkCatalogItem, picture: HTMLCanvasElement) {
  const cached = painted.get(entry.code) ?? paint(entry);
  if (cached) picture.getContext('2d')?.drawImage(cached, 0, 0);
  else setTimeout(() => picture.isConnected && show(entry, picture), RETRY_DELAY_MS);
}

function paint(entry: ParkCatalogItem) {
  const canvas = el('canvas');
  Object.assign(canvas, { width: WIDTH, height: HEIGHT });
  const surface = canvas.getContext('2d') as CanvasRenderingContext2D;
  if (entry.kind === 'path') {
    const scale = 0.42 * (WIDTH / TW);
    surface.setTransform(scale * TW, scale * TH, -scale * TW, scale * TH, WIDTH / 2, HEIGHT / 2);
    drawStone(surface, entry.code, 0, 0);
  } else {
    const code = pictureOf(entry);
    requestPicture(code);
    if (!sprIcon(surface, code, MAX_SCALE)) return;
  }
  painted.set(entry.code, canvas);
  return canvas;
}
