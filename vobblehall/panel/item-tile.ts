import { sprIcon } from '../map/pictures/sprite-drawing.ts';
import { IH } from '../map/shapes/bulk.ts';
import { iconItem } from '../map/shapes/items.ts';
import { el } from '../shared/elements.ts';

interface Look {
  code: string;
  title: string;
  price: string;
  lines: string[];
  tooltip: string;
}

/** Adds a heading over a grid for tiles. */
export function tileGrid(body: HTMLElement, title: string, subtitle: string) {
  const heading = el('h4', 'cqh', title);
  heading.append(el('small', null, subtitle));
  const grid = el('div', 'cqs citems');
  body.append(heading, grid);
  return grid;
}

/** Something to build or to place, with its picture. */
export function itemTile(
  { code, title, price, lines, tooltip }: Look,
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

const [WIDTH, HEIGHT] = [200, 144];
/** Small things stay smaller than houses, yet a lamp must be seen. */
const LARGEST = 3.2;
const LARGEST_VEHICLE = 6;
/** Painted ones: the panel is built again all the time. */
const icons = new Map<string, HTMLCanvasElement>();
/** The catalogue has a hundred, which would hold up the panel: only so many milliseconds of each frame go to them. */
const SHARE = 6;
let unpainted: (readonly [code: string, icon: HTMLCanvasElement])[] = [];

/** The picture of something, which is painted soon. */
export function itemIcon(code: string) {
  const known = icons.get(code);
  if (known && !known.parentElement?.isConnected) return known;
  const made = emptyIcon();
  paintSoon(code, made);
  return made;
}

/** The same for what stands in several places at once. */
export function itemCopy(code: string) {
  const made = emptyIcon();
  const known = icons.get(code);
  if (known) made.getContext('2d')?.drawImage(known, 0, 0);
  else paintSoon(code, made);
  return made;
}

function emptyIcon() {
  const made = el('canvas');
  made.width = WIDTH;
  made.height = HEIGHT;
  return made;
}

function paintSoon(code: string, made: HTMLCanvasElement) {
  if (!unpainted.length) requestAnimationFrame(paintSome);
  unpainted.push([code, made]);
}

/** Paints from the top of the panel down. What has left it since is left out. */
function paintSome() {
  const end = performance.now() + SHARE;
  unpainted = unpainted.filter(([code, made]) => {
    if (performance.now() > end) return made.isConnected;
    if (made.isConnected) paint(code, made);
    return false;
  });
  if (unpainted.length) requestAnimationFrame(paintSome);
}

function paint(code: string, made: HTMLCanvasElement) {
  const surface = made.getContext('2d') as CanvasRenderingContext2D;
  const largest = /^(car|boat|jet)_/.test(code) ? LARGEST_VEHICLE : LARGEST;
  if (sprIcon(surface, code, largest)) icons.set(code, made);
  else drawShape(surface, code);
}

function drawShape(surface: CanvasRenderingContext2D, code: string) {
  const scale = Math.min(2.2, HEIGHT / ((IH.get(code) ?? 0) + 40));
  surface.setTransform(scale, 0, 0, scale, WIDTH / 2, HEIGHT - 20 * scale);
  iconItem(surface, code);
}
