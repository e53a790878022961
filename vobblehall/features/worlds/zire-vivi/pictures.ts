import { PALACE } from '../../../../records/wallet/deeds.ts';
import type { ParkCatalogItem } from '../../../../records/worlds/zire-vivi/catalogue.ts';
import { sprIcon } from '../../../map/pictures/sprite-drawing.ts';
import { askForPicture } from '../../../map/pictures/sprites.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import { el } from '../../../shared/elements.ts';
import { pictureOf } from './drawing.ts';
import { gainText } from './gains.ts';
import { drawStone } from './land/stones.ts';

const [WIDTH, HEIGHT] = [180, 130];
/** Small things stay smaller than rides. */
const LARGEST = 2.6;
/** Rides' pictures follow in a moment, in milliseconds. */
const AGAIN = 300;

/** Painted ones: the tools are built again all the time. */
const painted = new Map<string, HTMLCanvasElement>();

/** A button with the picture of something that can be built, and what one more brings the park a day. */
export function pictureTile(entry: ParkCatalogItem, price: string, gain: number) {
  const tile = el('button', 'handtile');
  tile.type = 'button';
  const picture = el('canvas');
  Object.assign(picture, { width: WIDTH, height: HEIGHT });
  tile.append(picture, el('b', null, entry.name), el('small', null, price));
  // A palace lifts all that its owner earns, not what guests leave.
  if (entry.kind !== 'path' && entry.code !== PALACE)
    tile.append(el('small', gain > 0 ? 'gold' : null, gainText(gain)));
  show(entry, picture);
  return tile;
}

function show(entry: ParkCatalogItem, picture: HTMLCanvasElement) {
  const known = painted.get(entry.code) ?? paint(entry);
  if (known) picture.getContext('2d')?.drawImage(known, 0, 0);
  else setTimeout(() => picture.isConnected && show(entry, picture), AGAIN);
}

function paint(entry: ParkCatalogItem) {
  const made = el('canvas');
  Object.assign(made, { width: WIDTH, height: HEIGHT });
  const surface = made.getContext('2d') as CanvasRenderingContext2D;
  if (entry.kind === 'path') {
    const scale = 0.42 * (WIDTH / TW);
    surface.setTransform(scale * TW, scale * TH, -scale * TW, scale * TH, WIDTH / 2, HEIGHT / 2);
    drawStone(surface, entry.code, 0, 0);
  } else {
    const code = pictureOf(entry);
    askForPicture(code);
    if (!sprIcon(surface, code, LARGEST)) return;
  }
  painted.set(entry.code, made);
  return made;
}
