import type { MeRecord } from '../../../../records/city.ts';
import { land } from '../../../../records/land/land-sale.ts';
import { blockOf, DT, maybePlaza, WAR } from '../../../../records/plots.ts';
import { rpc } from '../../../core/backend.ts';
import { verified } from '../../../core/player.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { landBuyer, landForSale, whyNotHere } from '../../../map/plots/land-for-sale.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { coins } from '../../../panel/coins.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { placeChecker } from '../../../panel/where-pressed.ts';
import { el } from '../../../shared/elements.ts';
import { onRoad } from '../building-rules.ts';
import { buttonRow, chooseBuilding, figure } from '../card.ts';
import { confirmNewPrice } from '../confirm-new-price.ts';
import { rentOn } from '../gains.ts';
import { join } from '../join.ts';
import { plotAnswer } from '../plot-answers.ts';
import { findNextPlot, storeChoice } from './first-land.ts';
import { firstShop, shopPrice } from './first-shop.ts';
import { whyNotPayPlot } from './paying.ts';
import { whatOpensLand } from './what-opens.ts';

/** Offers a free plot, or explains why the player can't buy it. */
export function showFreeLand(card: HTMLElement, plot: Plot) {
  const { me } = ZEZO;
  if (!me && verified()) return;
  const refusal = whyNotHere(plot);
  // Guests see this as well, as signing in wouldn't be enough.
  if (refusal && refusal !== 'in_debt') return explainRefusal(card, plot, refusal);
  if (!me || !verified()) return invite(card, plot);
  if (!onRoad(plot.x, plot.y))
    card.append(el('small', null, '🛣️ No road here yet: homes and shops need one beside them.'));
  const block = blockOf(plot.x, plot.y);
  const district = block === DT ? undefined : ZEZO.dist[block];
  const price = plotAnswer('land', plot, () =>
    rpc('empire_land_price', { px: plot.x, py: plot.y, k: myKey() }),
  );
  figure(card, 'Price:', price === undefined ? '…' : coins(price), district && ' (clan discount)');
  if (price !== undefined) {
    warnOfLowBalance(card, me, price);
  }
  const claim = canClaim(me, plot) ? claimBox(card, me, block) : null;
  const buy = v3Btn(buttonRow(card), 'Buy this plot', (button) =>
    buyLand(plot, button, price, claim?.checked),
  );
  buy.classList.remove('sm');
  const payRefusal = whyNotPayPlot(price ?? 0);
  buy.disabled = price === undefined;
  disableFor(buy, payRefusal);
  if (payRefusal === 'no_coins' && price !== undefined) {
    const missing = coins(price - me.balance);
    const advice = V3P.earn ? 'Collect your rent or take your daily reward!' : 'Collect your rent!';
    card.append(el('p', 'dn', `You need ${missing} more. ${advice}`));
    // Only for players who have already earned coins. Newcomers have enough.
    if (V3P.coinshop && me.earned)
      v3Btn(buttonRow(card), '🪙 Buy city coins', () => showScreen('coinshop'), 'ghost');
  } else if (payRefusal) card.append(el('p', payRefusal === 'in_debt' ? 'dn' : null, cErr(payRefusal)));
}

/** Warns players who couldn't pay for a shop afterwards, as land alone earns nothing. */
function warnOfLowBalance(card: HTMLElement, me: MeRecord, price: number) {
  const left = me.balance - price;
  if (!me.tiles || left < 0 || left >= shopPrice(me)) return;
  card.append(el('small', null, `You would have ${coins(left)} left. A shop costs ${coins(shopPrice(me))}.`));
}

/** Explains how the player can get land there, instead of offering it. */
function explainRefusal(card: HTMLElement, { x, y }: Plot, refusal: string) {
  const district = ZEZO.dist[blockOf(x, y)];
  const text =
    refusal === 'clan_district' && district
      ? `This block belongs to ${district.name}. Only their members can build here.`
      : whatOpensLand(refusal);
  card.append(el('p', null, `🔒 ${text}`));
  if (!landForSale().length) return;
  v3Btn(buttonRow(card), 'Show me land for sale', () => findNextPlot());
}

/** Shows guests what a shop would earn there. They only sign in when they want to buy. */
function invite(card: HTMLElement, plot: Plot) {
  const shop = onRoad(plot.x, plot.y) && firstShop();
  if (shop) card.append(el('p', null, `A ${shop.name} here brings ${coins(rentOn(shop, plot))} a day.`));
  card.append(el('small', null, 'Sign in to buy land.'));
  const buy = v3Btn(buttonRow(card), 'Buy this plot', () => {
    storeChoice(plot);
    return join();
  });
  buy.classList.remove('sm');
}

/** Whether the player's clan can take this block: only clans without a district can, and only empty blocks. */
export function canClaim({ clan }: MeRecord, plot: Plot) {
  const block = blockOf(plot.x, plot.y);
  if (!clan || clan.block !== null || maybePlaza(plot.x, plot.y)) return false;
  return block !== DT && !WAR.includes(block) && !ZEZO.dist[block] && !landBuyer().takenIn(block);
}

/** Returns land in a block that the player's clan can take, if possible a plot that the player can buy. */
export function landToClaim(me: MeRecord) {
  const open = land.filter((plot) => canClaim(me, plot));
  return open.find((plot) => !whyNotHere(plot)) ?? open[0];
}

/**
 * The block that the player wants to claim. Stored outside of the card, which is rebuilt whenever a picture arrives.
 */
let claimed: number | undefined;

function claimBox(card: HTMLElement, { clan }: MeRecord, block: number) {
  const label = el('label', 'ccheck');
  const box = el('input');
  box.type = 'checkbox';
  box.checked = claimed === block;
  box.onchange = () => {
    claimed = box.checked ? block : undefined;
  };
  label.append(box, ` Claim this block as the ${clan?.tag} clan district`);
  card.append(label);
  return box;
}

/** Opens the catalogue afterwards, unless the player has gone elsewhere. */
async function buyLand(plot: Plot, button: HTMLButtonElement, p_price = 0, p_claim = false) {
  const isHere = placeChecker();
  const success = ({ price }: { price: number }) => `🏡 Plot bought for ${coins(price)}`;
  const order = { p_x: plot.x, p_y: plot.y, p_claim, p_price };
  const atNewPrice = confirmNewPrice(order, () => rpc('empire_land_price', { px: plot.x, py: plot.y }));
  const isBought = await zezoAct('empire_buy_land', order, success, button, atNewPrice);
  // Another player may have bought the plot, which the card doesn't show yet.
  if (!isBought) return zezoLoad(true);
  if (isHere()) chooseBuilding();
}
