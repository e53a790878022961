import { sprIcon } from '../map/pictures/sprite-drawing.ts';
import { SPR } from '../map/pictures/sprites.ts';
import { IH } from '../map/shapes/bulk.ts';
import { iconItem } from '../map/shapes/items.ts';
import { el } from '../shared/elements.ts';
import { retryPicture } from '../shared/retry-picture.ts';

interface TileContent {
  code: string;
  title: string;
  price: string;
  lines: string[];
  tooltip: string;
}

export function tileGrid(body: HTMLElement, title: string, subtitle: string) {
  const heading = el('h4', 'cqh', title);
  heading.append(el('small', null, subtitle));
  const grid = el('div', 'cqs citems');
  body.append(heading, grid);
  return grid;
}

export function itemTile(
  { code, title, price, lines, tooltip }: TileContent,
  press: (tile: HTMLButtonElement) => void,
) {
  const tile = el('button', 'citem');
  tile.type = 'button';
  tile.title = tooltip;
  tile.append(itemIcon(code), el('b', null, title), el('em', null, price));
  for (const line of lines) tile.append(el('small', null, line));
  tile.onclick = () => press(tile);
  return tile;
}

/** A picture by its code in the catalogue, or by its file below `/vobblehall/`. */
export function pictureOf(name: string) {
  if (!name.includes('.')) return itemIcon(name);
  const picture = el('img');
  picture.alt = '';
  picture.src = `/vobblehall/${name}`;
  return picture;
}

const [WIDTH, HEIGHT] = [200, 144];
const EMPTY = `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}"/>`)}`;
/** Limits the scale, so that small things stay smaller than houses. */
const MAX_SCALE = 3.2;
const MAX_VEHICLE_SCALE = 6;
/** The addresses of painted pictures. Cached, as the panel is rebuilt all the time. */
const painted = new Map<string, string>();
/** Milliseconds in each frame. The catalogue has a hundred pictures, which would block the panel. */
const SLICE_MS = 6;
let unpainted: (readonly [code: string, icon: HTMLImageElement])[] = [];

/** The picture of an item, which is painted soon. A canvas would be redrawn in every frame of the map. */
export function itemIcon(code: string) {
  const icon = el('img');
  icon.alt = '';
  icon.decoding = 'sync';
  icon.src = painted.get(code) ?? EMPTY;
  if (painted.has(code)) return icon;
  if (!unpainted.length) requestAnimationFrame(paintNext);
  unpainted.push([code, icon]);
  return icon;
}

/** Paints from the top of the panel down, and skips pictures that have left it. */
function paintNext() {
  const end = performance.now() + SLICE_MS;
  unpainted = unpainted.filter(([code, icon]) => {
    if (performance.now() > end) return icon.isConnected;
    if (icon.isConnected) paint(code, icon);
    return false;
  });
  if (unpainted.length) requestAnimationFrame(paintNext);
}

function paint(code: string, icon: HTMLImageElement) {
  if (SPR.m.get(code)?.i) return load(code, icon);
  const canvas = Object.assign(el('canvas'), { width: WIDTH, height: HEIGHT });
  const surface = canvas.getContext('2d') as CanvasRenderingContext2D;
  let [drawn, filled] = [0, 0];
  const show = (isFinal: boolean) => {
    const version = ++drawn;
    canvas.toBlob((picture) => {
      // An earlier, empty picture may be finished last.
      if (!picture || version < filled) return;
      filled = version;
      const address = URL.createObjectURL(picture);
      if (isFinal) painted.set(code, address);
      else icon.onload = () => URL.revokeObjectURL(address);
      icon.src = address;
    });
  };
  const largest = /^(car|boat|jet)_/.test(code) ? MAX_VEHICLE_SCALE : MAX_SCALE;
  if (sprIcon(surface, code, largest, show)) return;
  drawShape(surface, code);
  show(false);
}

/** Most buildings have their own picture file, which loads when it is near. */
function load(code: string, icon: HTMLImageElement) {
  const address = `/vobblehall/zezo/icons/${code}.webp`;
  icon.loading = 'lazy';
  retryPicture(icon);
  icon.onload = () => painted.set(code, address);
  icon.src = address;
}

function drawShape(surface: CanvasRenderingContext2D, code: string) {
  const scale = Math.min(2.2, HEIGHT / ((IH.get(code) ?? 0) + 40));
  surface.setTransform(scale, 0, 0, scale, WIDTH / 2, HEIGHT - 20 * scale);
  iconItem(surface, code);
}
