import { NOT_FOR_SALE, suitsZone } from '../../../records/buildings.ts';
import type { CatalogItem, MeRecord } from '../../../records/city.ts';
import { isDesigned } from '../../../records/houses/painted-houses.ts';
import { confetti } from '../../core/confetti.ts';
import { bigAnchor } from '../../map/buildings/large-buildings.ts';
import { tileAt } from '../../map/plots/grid.ts';
import { tileCard } from '../../map/showing.ts';
import { type Plot, ZEZO } from '../../map/state.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { coins } from '../../panel/coins.ts';
import { disableFor } from '../../panel/disabled-button.ts';
import { itemTile } from '../../panel/item-tile.ts';
import { oneOf } from '../land/building-names.ts';
import { isFixed, onRoad, selSite, v5Fits } from '../land/building-rules.ts';
import { rentOn } from '../land/gains.ts';
import { whyNotPay } from '../land/new-land/paying.ts';
import { askAboutParcel, markParcel, markWhilePointed } from '../land/parcels/parcel-mark.ts';
import { offsetsIn } from '../land/parcels/parcel-plots.ts';
import { builtMessage } from '../land/time-left.ts';
import { pollutionOf } from './building-offer.ts';
import { catalog } from './catalogue.ts';
import { showGroup } from './catalogue-group.ts';

/** Adds buildings on 2×2 or 3×3 plots to the catalogue. All of their plots share a card. */
export function install() {
  catalog.after('big buildings', showBigBuildings);
  tileCard.wrap('big buildings', (inner) => () => {
    const anchor = ZEZO.world < 2 && ZEZO.sel && bigAnchor(ZEZO.sel);
    if (anchor) ZEZO.sel = { x: anchor.x, y: anchor.y };
    inner();
  });
}

/**
 * Returns the corner of a square around a plot where the building can stand. All of its plots have to be empty and of
 * the same owner. Prefers squares beside a road.
 */
export function bigSquare(
  x: number,
  y: number,
  n: number,
  owner: string,
  item: Pick<CatalogItem, 'zone'> = { zone: null },
): Plot | null {
  const isOpen = (plot: Plot) => {
    const tile = tileAt(plot.x, plot.y);
    return tile?.handle === owner && !tile.item && !isFixed(tile) && suitsZone(item, plot.x, plot.y);
  };
  const corners = offsetsIn(n)
    .map(([dx, dy]) => ({ x: x - dx, y: y - dy }))
    .filter((corner) => plotsIn(corner, n).every(isOpen));
  return corners.find((corner) => touchesRoad(corner, n)) ?? corners[0] ?? null;
}

export function touchesRoad(corner: Plot, n: number) {
  return plotsIn(corner, n).some(({ x, y }) => onRoad(x, y));
}

function plotsIn({ x, y }: Plot, n: number) {
  return offsetsIn(n).map(([dx, dy]) => ({ x: x + dx, y: y + dy }));
}

function showBigBuildings(body: HTMLElement, me: MeRecord | null) {
  ZEZO.parcelHi = null;
  const items = ZEZO.items.filter(isBig);
  const subtitle = 'Need a 2×2 or 3×3 block of your own empty plots. Buy a parcel to get one fast.';
  showGroup(body, ['Big buildings', subtitle], items, me, bigTile);
}

/** Whether an item needs several plots, and can stand in the selected district. */
export function isBig(item: CatalogItem) {
  return item.size > 1 && item.lvl < NOT_FOR_SALE && !isDesigned(item) && v5Fits(item);
}

function bigTile(item: CatalogItem, me: MeRecord | null) {
  const { code, name, size, lvl, cost, blurb } = item;
  const site = selSite();
  const corner = site && bigSquare(site.x, site.y, size, site.handle, item);
  const refusal = whyNotBuildBig(item, me, corner);
  const isLocked = refusal === 'level_low';
  const isPoor = me !== null && me.balance < cost;
  const front = corner && tileAt(corner.x + size - 1, corner.y + size - 1);
  const lines = [`${size}×${size} · +${coins(rentOn(item, front))}/day`, ...pollutionOf(item, front)];
  if (isLocked) lines.push(`🔒 Level ${lvl}`);
  const tooltip =
    site && !corner && !isLocked
      ? `Select one of your empty plots inside a ${size}×${size} block of your own empty plots.`
      : blurb;
  const tile = itemTile({ code, title: name, price: coins(cost), lines, tooltip }, (button) => {
    if (corner) build(item, corner, button);
  });
  if (isLocked) tile.classList.add('locked');
  else if (isPoor) tile.classList.add('poor');
  tile.disabled = isLocked;
  disableFor(tile, refusal);
  if (!corner) return tile;
  markWhilePointed(tile, { ...corner, n: size });
  return tile;
}

/** Returns the error code if the player can't build an item on a square of plots. */
export function whyNotBuildBig(item: CatalogItem, me: MeRecord | null, corner: Plot | null) {
  if (!me) return 'sign_in';
  if (me.level < item.lvl) return 'level_low';
  return whyNotPay(item.cost, item.kind === 'biz') || whyNotAt(corner, item);
}

/** Without a selected plot, players first learn in which district to buy land. */
function whyNotAt(corner: Plot | null, { size, zone }: CatalogItem) {
  if (corner) return !touchesRoad(corner, size) && 'no_road';
  return zone && !ZEZO.sel ? 'industry_zone' : 'need_parcel';
}

async function build(
  { code, name, size, cost, blurb }: CatalogItem,
  { x, y }: Plot,
  button: HTMLButtonElement,
) {
  const title = `Build ${oneOf(name)} on ${size}×${size} plots for ${coins(cost)}?`;
  if (!(await askAboutParcel({ x, y, n: size }, { title, text: blurb, yes: 'Build' }))) return;
  const site = { p_x: x, p_y: y, p_item: code };
  const isBuilt = await zezoAct('empire_build_big', site, builtMessage(name, cost), button);
  markParcel(null);
  if (isBuilt) confetti();
}
