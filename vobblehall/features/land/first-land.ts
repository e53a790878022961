import { isKept } from '../../../records/kept-land.ts';
import {
  blockOf,
  CN,
  DT,
  ISLAND,
  isLand,
  LAND,
  maybePlaza,
  type Zone,
  zoneXY,
} from '../../../records/plots.ts';
import { toast } from '../../core/message.ts';
import { isHidden } from '../../map/buildings/out-of-sight.ts';
import { selectPlot } from '../../map/controls/tap.ts';
import { ON_THE_GROUND } from '../../map/frame/layers.ts';
import { TH, TW, tileAt } from '../../map/plots/grid.ts';
import { v3Mine } from '../../map/plots/identity.ts';
import { untilItChanges } from '../../map/plots/signatures.ts';
import { addDiamond } from '../../map/shapes/plot-shape.ts';
import { toTheCity } from '../../map/showing.ts';
import { type Plot, ZEZO } from '../../map/state.ts';
import { zezoFocus, zezoHome } from '../../map/view/camera.ts';
import { leavePanel } from '../../panel/phone-panel.ts';
import { showScreen } from '../../panel/screens.ts';
import { anyOf } from '../../shared/chance.ts';
import { $ } from '../../shared/elements.ts';
import { onRoad } from './building-rules.ts';

const MOST = 60;
/** So many plots from Wall Street, the first coins pay for a second plot and flowers on it, too. */
const AFFORDABLE = 18;
const PLAIN = new Set<Zone>(['zezo', 'suburbs', 'south']);

/** Shows whoever owns nothing yet where a first shop can stand. */
export function install() {
  ON_THE_GROUND.marks.after('first land', (surface, { seconds }) => {
    if (!ZEZO.ready || ZEZO.me?.tiles) return;
    surface.beginPath();
    for (const { x, y } of firstLand()) addDiamond(surface, ((x - y) * TW) / 2, ((x + y) * TH) / 2, 0.9);
    surface.fillStyle = `rgba(62,207,142,${0.26 + 0.1 * Math.sin(3 * seconds)})`;
    surface.fill();
    surface.strokeStyle = '#6ee79a';
    surface.lineWidth = 2;
    surface.stroke();
  });
}

/** The player's plots in the city where nothing stands. */
export function emptyPlots() {
  return Object.values(ZEZO.map).filter((tile) => tile.x < ISLAND && v3Mine(tile) && !tile.item);
}

/** Leads to where the player can build next: to an empty plot, or to land for one. */
export function findSite() {
  const empty = emptyPlots();
  const site = empty.find(({ x, y }) => onRoad(x, y)) ?? empty[0];
  const { tiles = 0, max_tiles = 0 } = ZEZO.me ?? {};
  if (!tiles) findFreeLand();
  else if (site) goTo(site);
  else if (tiles < max_tiles) findNextPlot();
  else showScreen('build');
}

/**
 * Leads to free land beside the player's own, or else in the same neighbourhood. Without a street, no shop or home can
 * stand on it; what needs none leaves the plots that have one to them.
 */
export function findNextPlot(needsStreet = true) {
  const own = Object.values(ZEZO.map).filter((tile) => tile.x < LAND && v3Mine(tile));
  const free = own.flatMap(landAround).filter(isFree);
  const plot =
    free.find(({ x, y }) => onRoad(x, y) === needsStreet) ??
    (needsStreet ? (closestOnStreet(own) ?? free[0]) : (free[0] ?? closestOnStreet(own)));
  if (plot) return goTo(plot);
  leavePanel();
  zezoHome();
  toast('👆 Tap a green plot next to yours.');
}

/** Leads a newcomer to free land, not everybody to the same. */
export function findFreeLand() {
  const plot = anyOf(firstLand().slice(0, 5));
  if (plot) return goTo(plot);
  toTheCity();
  ZEZO.zoom = 1;
  zezoFocus(35, 35);
  toast('👆 Tap a green plot to buy it.');
}

/** Shows a plot on the map and in the panel. */
export function goTo({ x, y }: Plot) {
  toTheCity();
  ZEZO.zoom = 1;
  zezoFocus(x, y);
  selectPlot({ x, y });
  // By keys, the player goes on in its card.
  const card = $('ctile');
  if (card) card.tabIndex = -1;
  card?.focus({ preventScroll: true });
}

/** Free plots not far from Downtown that are seen well, with a street beside them and beside a neighbour for the first home. */
const firstLand = untilItChanges(() => {
  const plots: Plot[] = [];
  for (let x = 0; x < LAND; x++)
    for (let y = 0; y < CN; y++)
      if (isSite(x, y) && (isSite(x + 1, y) || isSite(x, y + 1)) && !isHidden(x, y)) plots.push({ x, y });
  const away = ({ x, y }: Plot) => Math.abs(Math.max(Math.abs(x - 35), Math.abs(y - 35)) - AFFORDABLE);
  return plots.sort((one, other) => away(one) - away(other)).slice(0, MOST);
});

function isSite(x: number, y: number) {
  return blockOf(x, y) !== DT && PLAIN.has(zoneXY(x, y)) && isFree({ x, y }) && onRoad(x, y);
}

function isFree({ x, y }: Plot) {
  return !ZEZO.dist[blockOf(x, y)] && isLand(x, y) && !isKept(x, y) && !maybePlaza(x, y) && !tileAt(x, y);
}

/** The plots that touch one: its sides come before its corners. */
function landAround({ x, y }: Plot) {
  const sides = [
    { x: x + 1, y },
    { x, y: y + 1 },
    { x: x - 1, y },
    { x, y: y - 1 },
  ];
  return [...sides, ...[1, -1].flatMap((dx) => [1, -1].map((dy) => ({ x: x + dx, y: y + dy })))];
}

/** In the neighbourhoods where the player is already: there the city sells it once nothing else touches their land. */
function closestOnStreet(own: Plot[]) {
  const blocks = new Set(own.map(({ x, y }) => blockOf(x, y)));
  const plots: Plot[] = [];
  for (let x = 0; x < LAND; x++)
    for (let y = 0; y < CN; y++)
      if (blocks.has(blockOf(x, y)) && isFree({ x, y }) && onRoad(x, y)) plots.push({ x, y });
  const away = (plot: Plot) =>
    Math.min(...own.map(({ x, y }) => Math.abs(x - plot.x) + Math.abs(y - plot.y)));
  return plots.sort((one, other) => away(one) - away(other))[0];
}
