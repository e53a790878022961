import { blockOf, CN, DT, ISLAND, LAND, type Zone, zoneXY } from '../../../../records/plots.ts';
import { toast } from '../../../core/message.ts';
import { outTo } from '../../../core/notices.ts';
import { verified } from '../../../core/player.ts';
import { isHidden } from '../../../map/buildings/out-of-sight.ts';
import { selectPlot } from '../../../map/controls/tap.ts';
import { type Layer, ON_THE_GROUND } from '../../../map/frame/layers.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { whyNotHere } from '../../../map/plots/land-for-sale.ts';
import { untilItChanges } from '../../../map/plots/signatures.ts';
import { addDiamond } from '../../../map/shapes/plot-shape.ts';
import { toTheCity } from '../../../map/showing.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { CERR, cErr } from '../../../map/sync/action-errors.ts';
import { cityLoaded } from '../../../map/sync/loading.ts';
import { refuse, waysOn } from '../../../map/sync/refusing.ts';
import { zezoFocus, zezoHome } from '../../../map/view/camera.ts';
import { leavePanel } from '../../../panel/phone-panel.ts';
import { showScreen } from '../../../panel/screens.ts';
import { anyOf } from '../../../shared/chance.ts';
import { ls, lss } from '../../../shared/device.ts';
import { $ } from '../../../shared/elements.ts';
import { type BuildingGroup, bringsRent, isFixed, isInDebt, onRoad, v3Grp } from '../building-rules.ts';
import { chooseBuilding } from '../card.ts';
import { gainOf } from '../gains.ts';
import { nextPlot } from './next-plot.ts';
import { whatOpensLand } from './what-opens.ts';

const MOST = 60;
const NEAR = 1.5;
/** So many plots from Wall Street, the first coins pay for a second plot and flowers on it, too. */
const AFFORDABLE = 18;
const CHOSEN = 'korl-city-chosen';
const PLAIN = new Set<Zone>(['zezo', 'suburbs', 'south']);

/** Shows whoever owns nothing yet where a first shop can stand. */
export function install() {
  Object.assign(CERR, {
    first_shop: 'These coins are kept for your first shop. Build it, and the rest is yours to spend.',
    first_shop_plot: 'This plot is kept for your first shop. Build that here, then anything you like.',
    first_plot_road: 'Your first shop needs a street beside it. Start on one of the green plots.',
  });
  waysOn.first_shop = () => ({ way: outTo({ text: 'Show me', press: findShop }) });
  // Whoever has chosen a plot as a guest goes on there once they are signed in. Other windows hear of that, too.
  cityLoaded.after('first land', () => {
    if (!document.hidden && verified() && ZEZO.me?.tiles === 0 && ls(CHOSEN, null)) findFreeLand();
  });
  // The plot that they choose is marked above them.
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

/** The player's plots in the city where something can be built. */
export function emptyPlots() {
  return Object.values(ZEZO.map).filter(
    (tile) => tile.x < ISLAND && v3Mine(tile) && !tile.item && !isFixed(tile),
  );
}

/**
 * An empty plot of the player's where such a building can stand: only decorations need no street. Services go where they
 * add most.
 */
export function siteFor(kind: BuildingGroup) {
  const sites = emptyPlots().filter(({ x, y }) => kind === 'deco' || onRoad(x, y));
  if (kind !== 'svc') return sites[0];
  const gains = sites.map((site) => ({ site, gain: gainOfServices(site) }));
  return gains.sort((one, other) => other.gain - one.gain)[0]?.site;
}

/** What all services that the player can build add to their rents from a plot. */
export function gainOfServices(site: Plot) {
  const { items, me } = ZEZO;
  const services = items.filter((item) => v3Grp(item) === 'svc' && item.lvl <= (me?.level ?? 1));
  return services.reduce((sum, item) => sum + gainOf(item, site), 0);
}

/** Leads to where the player can build next: to an empty plot, or to land for one. */
export function findSite(kind: BuildingGroup = 'biz') {
  const site = siteFor(kind) ?? emptyPlots()[0];
  const { me } = ZEZO;
  if (site) goTo(site, kind);
  else if (me && me.tiles >= me.max_tiles) showScreen('build');
  else findNextPlot(kind);
}

/** Opens the catalogue for a plot, which begins with such buildings. */
export function openBuild(kind: BuildingGroup, site = siteFor(kind)) {
  if (!site) return findSite(kind);
  goTo(site, kind);
  chooseBuilding();
}

/** Leads whoever has no open shop to the one that is damaged, or to where they can build one. */
function findShop() {
  const ruin = Object.values(ZEZO.map).find((tile) => bringsRent(tile) && tile.damaged_at);
  if (ruin) goTo(ruin);
  else openBuild('biz');
}

/** Leads to land that the player may buy for such a building, unless they have to pay a debt first. */
export function findNextPlot(kind: BuildingGroup = 'biz', find = () => nextPlot(kind !== 'deco')) {
  if (isInDebt()) return refuse('in_debt');
  const { tiles = 0, max_tiles: most = 0 } = ZEZO.me ?? {};
  if (!tiles) return findFreeLand();
  const plot = find();
  if (plot) return goTo(plot, kind);
  leavePanel();
  zezoHome();
  toast(`🔒 ${whatOpensLand(tiles < most ? 'area_limit' : 'max_tiles')}`);
}

/** Remembers where a guest would buy while they sign in: whoever comes back from X finds the page as new. */
export function keepChoice(plot: Plot) {
  lss(CHOSEN, plot);
}

/** Leads a newcomer to the plot that they have chosen as a guest, or else to free land, not everybody to the same. */
export function findFreeLand() {
  const chosen = ls<Plot | null>(CHOSEN, null);
  lss(CHOSEN, null);
  const refusal = chosen && whyNotHere(chosen);
  if (refusal) toast(cErr(refusal));
  const plot = chosen && !refusal ? chosen : anyOf(firstLand().slice(0, 5));
  if (plot) return goTo(plot, 'biz');
  toTheCity();
  ZEZO.zoom = 1;
  zezoFocus(35, 35);
  toast('👆 Tap a green plot on the map to buy it.');
}

let errand: (Plot & { kind: BuildingGroup }) | undefined;

/** What the player was sent to a plot for. */
export function sentFor({ x, y }: Plot) {
  return errand?.x === x && errand.y === y ? errand.kind : undefined;
}

/**
 * Shows a plot on the map, near enough to watch a building rise there, and in the panel. The catalogue begins there with
 * the `kind` of building that it is meant for.
 */
export function goTo({ x, y }: Plot, kind?: BuildingGroup) {
  errand = kind && { x, y, kind };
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
  // Of those that cost the same, the closest to Downtown, as players are told to begin there.
  const away = ({ x, y }: Plot) =>
    Math.abs(Math.max(Math.abs(x - 35), Math.abs(y - 35)) - AFFORDABLE) + Math.hypot(x - 35, y - 35) / 100;
  return plots.sort((one, other) => away(one) - away(other)).slice(0, MOST);
});

function isSite(x: number, y: number) {
  return (
    blockOf(x, y) !== DT && PLAIN.has(zoneXY(x, y)) && !ZEZO.dist[blockOf(x, y)] && !whyNotHere({ x, y })
  );
}
