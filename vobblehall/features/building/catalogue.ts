import { NOT_FOR_SALE } from '../../../records/buildings.ts';
import type { CatalogItem, MeRecord, PlotTile } from '../../../records/city.ts';
import { isDesigned } from '../../../records/houses/painted-houses.ts';
import { CN, ISLAND } from '../../../records/plots.ts';
import { closeOverlaysFirst } from '../../core/notices.ts';
import { verified } from '../../core/player.ts';
import { slot } from '../../core/slot.ts';
import { selectPlot } from '../../map/controls/tap.ts';
import { zezoPanel } from '../../map/showing.ts';
import { type Plot, ZEZO } from '../../map/state.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { solutions } from '../../map/sync/refusing.ts';
import { MOVES } from '../../panel/best-move.ts';
import { v3Box, v3Btn } from '../../panel/kit.ts';
import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { ownEmpire } from '../../panel/own-empire.ts';
import { V3P } from '../../panel/screens.ts';
import { scrollToCard, scrollToScreen } from '../../panel/scrolling/scroll-into-view.ts';
import { el } from '../../shared/elements.ts';
import { suggestedKind } from '../guide/story/asked-building.ts';
import { moveCard } from '../home-screen/best-move.ts';
import {
  isFixed,
  onRoad,
  ownsBusiness,
  ownsEmptyPlot,
  selMine,
  selSite,
  v3Grp,
  v5Fits,
} from '../land/building-rules.ts';
import { findSite } from '../land/new-land/first-land.ts';
import { nextPlot, priceOfLand } from '../land/new-land/next-plot.ts';
import { buildingTile } from './building-offer.ts';
import { showGroup } from './catalogue-group.ts';
import { showDesigners } from './house-designers.ts';
import { placeTrophy, showTrophies } from './trophies.ts';

const GROUPS = [
  ['home', 'Homes', 'Raise the rent of all your businesses'],
  ['biz', 'Businesses', 'Earn rent every day'],
  ['svc', 'Zezo services', 'Parks, police, fire, schools and hospitals raise the rent around them'],
  ['ind', 'Industry', 'Big rent, but pollution lowers the rent of businesses next to it'],
  ['deco', 'Decorations', 'Boost the rent of neighbouring shops'],
] as const;

let shownFor: Plot | null = null;

/** Shows the buildings for the selected plot. Guests see what they could unlock. */
export const catalog = slot((body: HTMLElement, me: MeRecord | null) => {
  shownFor = ZEZO.sel;
  // The tile below the pointer is removed without an event.
  ZEZO.preview = null;
  const plot = selMine();
  const site = me && me.balance >= 0 ? selSite() : null;
  const isTooEarly = me && !site && needsMoreFirst(me);
  if (plot && !plot.item && isFixed(plot)) body.append(el('p', null, FOR_SALE));
  else if (isTooEarly) {
    body.append(el('p', null, 'Select one of your empty plots on the map to build.'));
    moveCard(body, me);
  } else body.append(el('p', null, introOf(site, me)));
  if (!site && !isTooEarly && me && canFindSite(me)) v3Btn(body, 'Show me', () => findSite(), 'ghost');
  showTrophies(body, me, selSite());
  // Items that don't raise any rent come last, such as roads.
  const items = ZEZO.items.filter(isOrdinary).sort((one, other) => Number(!one.perk) - Number(!other.perk));
  const mayDesign = plot && !isFixed(plot) && (plot.item === 'custom' || site);
  // On their first plots, players need a shop, as only that earns rent.
  const suggested = site && (suggestedKind(site) ?? (ownsBusiness() ? undefined : 'biz'));
  // Decorations don't need a road.
  if (site && site.x < CN && suggested !== 'deco') offerRoad(body, site);
  // Starts with what the player came for.
  const groups = [...GROUPS].sort(
    ([one], [other]) => Number(other === suggested) - Number(one === suggested),
  );
  for (const [group, title, about] of groups) {
    if (group === 'home' && mayDesign) showDesigners(body, plot);
    const offered = items.filter((item) => v3Grp(item) === group);
    showGroup(body, [title, about], offered, me, buildingTile);
  }
});

export function install() {
  Object.assign(CERR, REFUSALS);
  solutions.need_empty_plot = showWhereToBuild;
  CG_IT.build = {
    icon: '🏗️',
    title: 'Build',
    subtitle: 'Homes, shops, towers and decor',
    groups: { build: 40 },
    picture: 'skyscraper',
  };
  V3P.build = (body) => {
    const plot = selMine();
    // Keeps the card of an empty plot visible, as players may want to sell it instead.
    body.classList.toggle('cplot', Boolean(plot && !plot.item));
    ownEmpire(catalog)(body);
    if (!verified()) catalog(body, null);
  };
  selectPlot.after('catalogue', () => {
    if (ZEZO.tabv !== 'build') return;
    if (ZEZO.sel !== shownFor) zezoPanel();
    const plot = selMine();
    if (plot && !plot.item) scrollToScreen();
    else scrollToCard();
  });
  // After suggestions for a shop, which brings more.
  MOVES.trophy = { place: 135, find: placeTrophy };
}

const REFUSALS = {
  bad_item: 'Unknown building.',
  tile_built: 'There is already a building here.',
  no_award: 'That trophy is already placed.',
  nothing_built: 'Nothing to sell here.',
  building_changed: 'Something else stands there by now.',
  need_empty_plot: 'Select one of your empty plots on the map first.',
  need_parcel: 'You need a full 2×2 or 3×3 block of your own empty plots for this.',
  no_road:
    'Homes, businesses and services must touch a road. Lay a road on a plot next to it first: roads are free.',
  wrong_zone: "That building can't go in this district.",
  industry_zone: 'Factories and other industry go in the Industrial Zone.',
  still_building: 'Still being built or upgraded. Wait until it is done, or finish it now with $KORL.',
};

const FOR_SALE = 'This plot is for sale. Take it off the market to build here, or select another one.';

function introOf(site: PlotTile | null, me: MeRecord | null) {
  // On Zare Vurez, plots are numbered from its own corner.
  if (site) return `Pick a building for plot ${site.x % ISLAND},${site.y % ISLAND}.`;
  if (!me) return 'Sign in to build. This is what you can unlock.';
  if (ownsEmptyPlot()) return 'Select one of your empty plots on the map to build.';
  return hasRoomForPlots(me)
    ? 'All your plots are built on. Buy a free one on the map to build more.'
    : 'All your plots are built on. At a higher level you can own more land.';
}

function canFindSite(me: MeRecord) {
  return ownsEmptyPlot() || hasRoomForPlots(me);
}

/** For players who have chosen a building before a plot. */
function showWhereToBuild() {
  const { me } = ZEZO;
  if (!me) return;
  const action = closeOverlaysFirst({ text: 'Show me', press: () => findSite() });
  const message = me.tiles ? introOf(null, me) : '👆 Tap a green plot to buy it.';
  return { message, action: canFindSite(me) ? action : undefined };
}

/** Players in debt, or without land and the coins for it, see their next step instead. */
function needsMoreFirst(me: MeRecord) {
  if (!me.tiles || me.balance < 0) return true;
  if (ownsEmptyPlot() || !hasRoomForPlots(me)) return false;
  const plot = nextPlot();
  return plot !== undefined && me.balance < priceOfLand(plot);
}

function hasRoomForPlots({ tiles, max_tiles }: MeRecord) {
  return tiles < max_tiles;
}

/** Whether an item needs a single plot, and can stand in the selected district. */
export function isOrdinary(item: CatalogItem) {
  return item.lvl < NOT_FOR_SALE && !isDesigned(item) && item.size === 1 && v5Fits(item);
}

function offerRoad(body: HTMLElement, { x, y }: Plot) {
  if (onRoad(x, y)) return;
  const text =
    'Homes, businesses and services must touch a road. Make this plot a road, or lay a road on a plot next to it. Roads are free.';
  const box = v3Box(body, '🛣️ This plot has no road yet');
  box.append(el('small', null, text));
  if (!ZEZO.byCode.road) return;
  const buildRoad = (button: HTMLButtonElement) =>
    zezoAct('empire_build', { p_x: x, p_y: y, p_item: 'road' }, '🛣️ Road laid', button);
  v3Btn(box, '🛣️ Make this plot a road · Free', buildRoad, 'ghost');
}
