import { blockOf, CN, DT, ISLAND, LAND, type Zone, zoneXY } from '../../../../records/plots.ts';
import { toast } from '../../../core/message.ts';
import { closeOverlaysFirst } from '../../../core/notices.ts';
import { verified } from '../../../core/player.ts';
import { isHidden } from '../../../map/buildings/occlusion.ts';
import { selectPlot } from '../../../map/controls/tap.ts';
import { type Layer, ON_THE_GROUND } from '../../../map/frame/layers.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import { whyNotHere } from '../../../map/plots/land-for-sale.ts';
import { ownPlots } from '../../../map/plots/own-plots.ts';
import { cachedPerCity } from '../../../map/plots/signatures.ts';
import { addDiamond } from '../../../map/shapes/plot-shape.ts';
import { returnToCity } from '../../../map/showing.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { CERR, cErr } from '../../../map/sync/action-errors.ts';
import { cityLoaded } from '../../../map/sync/loading.ts';
import { refuse, solutions } from '../../../map/sync/refusing.ts';
import { zezoFocus, zezoHome } from '../../../map/view/camera.ts';
import { closePanel } from '../../../panel/phone-panel.ts';
import { showScreen } from '../../../panel/screens.ts';
import { randomItem } from '../../../shared/chance.ts';
import { ls, lss } from '../../../shared/device.ts';
import { $ } from '../../../shared/elements.ts';
import { type BuildingGroup, isFixed, isInDebt, onRoad, paysRent, v3Grp } from '../building-rules.ts';
import { chooseBuilding } from '../card.ts';
import { gainOf } from '../gains.ts';
import { nextPlot } from './next-plot.ts';
import { whatOpensLand } from './what-opens.ts';

const MAX_PLOTS = 60;
const MIN_FOCUS_ZOOM = 1.5;
/** The distance from Wall Street at which the starting coins also pay for a second plot with flowers. In plots. */
const AFFORDABLE = 18;
const CHOICE_KEY = 'korl-city-chosen';
const ORDINARY_ZONES = new Set<Zone>(['zezo', 'suburbs', 'south']);

/** Shows players without land where they can build their first shop. */
export function install() {
  Object.assign(CERR, {
    first_shop: 'These coins are kept for your first shop. Build it, and the rest is yours to spend.',
    first_shop_plot: 'This plot is kept for your first shop. Build that here, then anything you like.',
    first_plot_road: 'Your first shop needs a street beside it. Start on one of the green plots.',
  });
  solutions.first_shop = () => ({ action: closeOverlaysFirst({ text: 'Show me', press: findShop }) });
  // Only the visible window returns to the plot that the player has chosen as a guest.
  cityLoaded.after('first land', () => {
    if (!document.hidden && verified() && ZEZO.me?.tiles === 0 && ls(CHOICE_KEY, null)) findFreeLand();
  });
  // Below the other marks, such as that of the selected plot.
  ON_THE_GROUND.marks.wrap('first land', (others) => (surface, view) => {
    if (ZEZO.ready && !ZEZO.me?.tiles) markFirstLand(surface, view);
    others(surface, view);
  });
}

const markFirstLand: Layer = (surface, { seconds }) => {
  surface.beginPath();
  for (const { x, y } of firstLand()) addDiamond(surface, ((x - y) * TW) / 2, ((x + y) * TH) / 2, 0.9);
  surface.fillStyle = `rgba(62,207,142,${0.26 + 0.1 * Math.sin(3 * seconds)})`;
  surface.fill();
  surface.strokeStyle = '#6ee79a';
  surface.lineWidth = 2;
  surface.stroke();
};

/** The player's plots in the main city where something can be built. */
export function emptyPlots() {
  return ownPlots().filter((tile) => tile.x < ISLAND && !tile.item && !isFixed(tile));
}

/** Returns an empty plot of the player for a kind of building. Services go where they add most. */
export function siteFor(kind: BuildingGroup) {
  const sites = emptyPlots().filter(({ x, y }) => kind === 'deco' || onRoad(x, y));
  if (kind !== 'svc') return sites[0];
  const gains = sites.map((site) => ({ site, gain: gainOfServices(site) }));
  return gains.sort((one, other) => other.gain - one.gain)[0]?.site;
}

export function gainOfServices(site: Plot) {
  const { items, me } = ZEZO;
  const services = items.filter((item) => v3Grp(item) === 'svc' && item.lvl <= (me?.level ?? 1));
  return services.reduce((sum, item) => sum + gainOf(item, site), 0);
}

/** Shows where the player can build next: an empty plot, or land to buy. */
export function findSite(kind: BuildingGroup = 'biz') {
  const site = siteFor(kind) ?? emptyPlots()[0];
  const { me } = ZEZO;
  if (site) showPlotFor(site, kind);
  else if (me && me.tiles >= me.max_tiles) showScreen('build');
  else findNextPlot(kind);
}

/** Opens the catalogue for a plot, beginning with a kind of building. */
export function openBuild(kind: BuildingGroup, site = siteFor(kind)) {
  if (!site) return findSite(kind);
  showPlotFor(site, kind);
  chooseBuilding();
}

/** Shows the player's damaged shop, or where they can build one. */
function findShop() {
  const ruin = ownPlots().find((tile) => paysRent(tile) && tile.damaged_at);
  if (ruin) showPlotFor(ruin);
  else openBuild('biz');
}

/** Shows land that the player can buy for a kind of building. Debts have to be paid first. */
export function findNextPlot(kind: BuildingGroup = 'biz', find = () => nextPlot(kind !== 'deco')) {
  if (isInDebt()) return refuse('in_debt');
  const { tiles = 0, max_tiles: most = 0 } = ZEZO.me ?? {};
  if (!tiles) return findFreeLand();
  const plot = find();
  if (plot) return showPlotFor(plot, kind);
  closePanel();
  zezoHome();
  toast(`🔒 ${whatOpensLand(tiles < most ? 'area_limit' : 'max_tiles')}`);
}

/** Stores the plot that a guest wants to buy, as the page reloads when they sign in with X. */
export function storeChoice(plot: Plot) {
  lss(CHOICE_KEY, plot);
}

/** Shows the plot that a newcomer has chosen as a guest, or else free land. Spreads newcomers over several plots. */
export function findFreeLand() {
  const chosen = ls<Plot | null>(CHOICE_KEY, null);
  lss(CHOICE_KEY, null);
  const refusal = chosen && whyNotHere(chosen);
  if (refusal) toast(cErr(refusal));
  const plot = chosen && !refusal ? chosen : randomItem(firstLand().slice(0, 5));
  if (plot) return showPlotFor(plot, 'biz');
  returnToCity();
  ZEZO.zoom = 1;
  zezoFocus(35, 35);
  toast('👆 Tap a green plot on the map to buy it.');
}

let purpose: (Plot & { kind: BuildingGroup }) | undefined;

/** The kind of building that the player was sent to a plot for. */
export function purposeAt({ x, y }: Plot) {
  return purpose?.x === x && purpose.y === y ? purpose.kind : undefined;
}

/** Shows a plot on the map, with its card. The catalogue begins with this `kind` of building. */
export function showPlotFor({ x, y }: Plot, kind?: BuildingGroup) {
  purpose = kind && { x, y, kind };
  returnToCity();
  ZEZO.zoom = Math.max(MIN_FOCUS_ZOOM, ZEZO.zoom);
  zezoFocus(x, y);
  selectPlot({ x, y });
  // Keyboard users continue in the card.
  const card = $('ctile');
  if (card) card.tabIndex = -1;
  card?.focus({ preventScroll: true });
}

/** Free plots for a first shop, with room for a home beside it: close to Downtown, and not hidden by buildings. */
const firstLand = cachedPerCity(() => {
  const plots: Plot[] = [];
  for (let x = 0; x < LAND; x++)
    for (let y = 0; y < CN; y++)
      if (isSite(x, y) && (isSite(x + 1, y) || isSite(x, y + 1)) && !isHidden(x, y)) plots.push({ x, y });
  // At the same price, plots closer to Downtown come first, as players are told to begin there.
  const away = ({ x, y }: Plot) =>
    Math.abs(Math.max(Math.abs(x - 35), Math.abs(y - 35)) - AFFORDABLE) + Math.hypot(x - 35, y - 35) / 100;
  return plots.sort((one, other) => away(one) - away(other)).slice(0, MAX_PLOTS);
});

function isSite(x: number, y: number) {
  return (
    blockOf(x, y) !== DT &&
    ORDINARY_ZONES.has(zoneXY(x, y)) &&
    !ZEZO.dist[blockOf(x, y)] &&
    !whyNotHere({ x, y })
  );
}
