import { blockOf, CN, DT, ISLAND, LAND, type Zone, zoneXY } from '../../../../records/plots.ts';
import { toast } from '../../../core/message.ts';
import { isHidden } from '../../../map/buildings/out-of-sight.ts';
import { selectPlot } from '../../../map/controls/tap.ts';
import { ON_THE_GROUND } from '../../../map/frame/layers.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { landForSale, seeker, whyNotHere } from '../../../map/plots/land-for-sale.ts';
import { untilItChanges } from '../../../map/plots/signatures.ts';
import { addDiamond } from '../../../map/shapes/plot-shape.ts';
import { toTheCity } from '../../../map/showing.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { zezoFocus, zezoHome } from '../../../map/view/camera.ts';
import { leavePanel } from '../../../panel/phone-panel.ts';
import { showScreen } from '../../../panel/screens.ts';
import { anyOf } from '../../../shared/chance.ts';
import { $ } from '../../../shared/elements.ts';
import { onRoad } from '../building-rules.ts';
import { whatOpensLand } from './what-opens.ts';

const MOST = 60;
const NEAR = 1.5;
/** So many plots from Wall Street, the first coins pay for a second plot and flowers on it, too. */
const AFFORDABLE = 18;
const PLAIN = new Set<Zone>(['zezo', 'suburbs', 'south']);

/** Shows whoever owns nothing yet where a first shop can stand. */
export function install() {
  Object.assign(CERR, {
    first_shop: 'These coins are kept for your first shop. Build it, and the rest is yours to spend.',
    first_shop_plot: 'This plot is kept for your first shop. Build that here, then anything you like.',
    first_plot_road: 'Your first shop needs a street beside it. Start on one of the green plots.',
  });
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
 * Leads to land that the player may buy, as close to their own as there is. Without a street, no shop or home can stand
 * on it; what needs none leaves the plots that have one to them. Behind a tower, nobody would see it.
 */
export function findNextPlot(needsStreet = true) {
  const { own } = seeker();
  // Side by side comes before corner to corner.
  const away = ({ x, y }: Plot) =>
    Math.min(...own.map((mine) => Math.abs(x - mine.x) + Math.abs(y - mine.y)));
  const faults = (plot: Plot) =>
    100 * Number(onRoad(plot.x, plot.y) !== needsStreet) + 10 * Number(isHidden(plot.x, plot.y)) + away(plot);
  const order = landForSale().map((plot) => ({ plot, faults: faults(plot) }));
  const [best] = order.sort((one, other) => one.faults - other.faults);
  if (best) return goTo(best.plot);
  leavePanel();
  zezoHome();
  toast(`🔒 ${whatOpensLand()}`);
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

/** Shows a plot on the map, near enough to watch a building rise there, and in the panel. */
export function goTo({ x, y }: Plot) {
  toTheCity();
  ZEZO.zoom = Math.max(NEAR, ZEZO.zoom);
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
  return (
    blockOf(x, y) !== DT && PLAIN.has(zoneXY(x, y)) && !ZEZO.dist[blockOf(x, y)] && !whyNotHere({ x, y })
  );
}
