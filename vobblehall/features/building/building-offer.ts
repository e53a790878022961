import { needsRoad } from '../../../records/buildings.ts';
import type { CatalogItem, MeRecord, PlotTile } from '../../../records/city.ts';
import { MORTGAGES, mortgage } from '../../../records/money/bank.ts';
import { confetti } from '../../core/confetti.ts';
import { slot } from '../../core/slot.ts';
import { type Plot, ZEZO } from '../../map/state.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { coins } from '../../panel/coins.ts';
import { disableFor } from '../../panel/disabled-button.ts';
import { itemTile } from '../../panel/item-tile.ts';
import { mobPhone } from '../../panel/phone-panel.ts';
import { showScreen } from '../../panel/screens.ts';
import { scrollToCard } from '../../panel/scrolling/scroll-into-view.ts';
import { placeChecker } from '../../panel/where-pressed.ts';
import { ask } from '../../shared/ask.ts';
import { counted, v3s } from '../../shared/format.ts';
import { oneOf } from '../land/building-names.ts';
import { onRoad, ownsBusiness, selSite, v3HoldLock } from '../land/building-rules.ts';
import { descriptionFor, gainBeside, gainOf, lossBy, rentOn } from '../land/gains.ts';
import { isReservedForShop, priceFor, requiredBalance } from '../land/new-land/first-shop.ts';
import { whyNotPay } from '../land/new-land/paying.ts';
import { builtMessage } from '../land/time-left.ts';

declare module '../../map/state.ts' {
  interface City {
    /** The reach of a building around the selected plot, and whether that is smoke. */
    preview?: { r: number; ind: boolean } | null;
  }
}

/** Asks how to pay for a home: at once, or with a mortgage. Filled by the bank. */
export const mortgageAsk = slot((_plot: PlotTile, _item: CatalogItem) => {});

/** Returns the error code if the player can't build an item on the selected plot. */
export function whyNotBuild(item: CatalogItem, me: MeRecord | null) {
  const site = selSite();
  if (me && me.level < item.lvl) return 'level_low';
  if (v3HoldLock(item)) return 'holder_only';
  const deposit = me ? depositFor(item, me) : 0;
  if (site && me && isReservedForShop({ ...item, cost: deposit || item.cost }, site, me))
    return 'first_shop_plot';
  if (site && needsRoad(item) && !onRoad(site.x, site.y)) return 'no_road';
  if (!me) return 'sign_in';
  return whyNotPay(deposit || requiredBalance(item, me), item.kind === 'biz') || (!site && 'need_empty_plot');
}

/** An item of the catalogue with its price and its effect, or why it can't be built yet. */
export function buildingTile(item: CatalogItem, me: MeRecord | null) {
  const { code, name, blurb, radius } = item;
  const cost = priceFor(item, me);
  const site = selSite();
  const refusal = whyNotBuild(item, me);
  const isLocked = refusal === 'level_low' || refusal === 'holder_only';
  const waits = refusal === 'first_shop_plot';
  const lacksRoad = refusal === 'no_road';
  const deposit = me ? depositFor(item, me) : 0;
  const isPoor = me !== null && me.balance < requiredBalance(item, me);
  const lines = benefitsOf(item, site);
  if (isLocked) lines.push(lockOf(item, me));
  else if (waits) lines.push('🏪 After your first shop');
  else if (lacksRoad) lines.push('🛣️ Needs a road next to it');
  if (isPoor && deposit) lines.push(`🏦 Mortgage: ${coins(deposit)} now`);
  const tooltip = lacksRoad ? 'Lay a road on a plot next to this one first (roads are free).' : blurb;
  const price = cost ? coins(cost) : 'Free';
  const tile = itemTile({ code, title: name, price, lines, tooltip }, (button) => {
    if (!site) return;
    if (deposit) mortgageAsk(site, item);
    else build(site, item, button);
  });
  if (isLocked || lacksRoad || waits) tile.classList.add('locked');
  else if (isPoor && !deposit) tile.classList.add('poor');
  if (item.hold_min) tile.classList.add('holder');
  tile.disabled = isLocked || lacksRoad || waits;
  disableFor(tile, refusal);
  if (!radius) return tile;
  tile.onpointerenter = () => {
    ZEZO.preview = { r: radius, ind: item.svc === 'industry' };
  };
  tile.onpointerleave = () => {
    ZEZO.preview = null;
  };
  return tile;
}

/** The deposit of a mortgage, or 0 if the player can't get one. */
function depositFor(item: CatalogItem, me: MeRecord) {
  return hasMortgage(item, me) ? mortgage(priceFor(item, me)).now : 0;
}

export function hasMortgage(
  { kind, cost }: CatalogItem,
  { balance, mortgages = [] }: Pick<MeRecord, 'balance' | 'mortgages'>,
) {
  if (!mortgageAsk.layers.length || kind !== 'home' || cost < MORTGAGES.least) return false;
  return mortgages.length < MORTGAGES.most && balance >= mortgage(cost).now;
}

function lockOf({ lvl, hold_min }: CatalogItem, me: MeRecord | null) {
  return me && me.level < lvl ? `🔒 Level ${lvl}` : `🔒 Hold ${v3s(hold_min)} $KORL`;
}

export function pollutionOf(item: CatalogItem, site: Plot | null) {
  const loss = item.svc && site ? lossBy(item, site) : 0;
  return loss ? [`−${loss}% nearby`] : [];
}

function benefitsOf(item: CatalogItem, site: PlotTile | null) {
  const { svc, radius, kind, perk } = item;
  if (kind === 'biz') return [`+${coins(rentOn(item, site))}/day`, ...pollutionOf(item, site)];
  const more = gainOf(item, site);
  const nearby = !more && site ? gainBeside(item, site) : 0;
  const gain = more ? `+${more}%` : nearby ? `+${nearby}% nearby` : 'No extra rent';
  if (svc) return [`Covers ${counted(radius, 'plot')}`, ...(site ? [gain] : [])];
  return [perk ? gain : 'Starter'];
}

async function build(plot: PlotTile, item: CatalogItem, button: HTMLButtonElement) {
  const { code, name, kind } = item;
  const cost = priceFor(item, ZEZO.me);
  if (
    !(await ask({
      title: `Build ${oneOf(name)} for ${coins(cost)}?`,
      text: descriptionFor(item, plot),
      yes: 'Build',
      besideMap: true,
    }))
  )
    return;
  const isFirstShop = kind === 'biz' && !ownsBusiness();
  const site = { p_x: plot.x, p_y: plot.y, p_item: code };
  const message = isFirstShop && !ZEZO.me?.earned ? `🏗️ ${name} built!` : builtMessage(name, item.cost);
  const isHere = placeChecker();
  const success = () => {
    // Before the city is reloaded, which may take seconds: on phones, the panel would cover the new building.
    if (isHere()) scrollToCard();
    return message;
  };
  if (!(await zezoAct('empire_build', site, success, button))) return;
  confetti();
  const isNewcomer = isFirstShop || (mobPhone() && ZEZO.me?.story);
  if (!isNewcomer || !isHere()) return;
  // The home screen tells newcomers what to do next. Phones have no room for both that and the card.
  ZEZO.sel = null;
  showScreen('emp');
}
