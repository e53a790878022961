import type { NetListing } from '../../../../../records/agents/network.ts';
import { toast } from '../../../../core/message.ts';
import { zezoAct } from '../../../../map/sync/actions.ts';
import { refuse } from '../../../../map/sync/refusing.ts';
import { followPart } from '../../../../panel/scrolling/scroll-into-view.ts';
import { ask, askNumber } from '../../../../shared/ask.ts';
import { chainName } from '../../../../shared/real.ts';
import { oneOf } from '../../../land/building-names.ts';
import { join } from '../../../land/join.ts';
import { fx } from '../../zezo-exchange/figures.ts';
import { areInactive, LIMIT_DAYS, limitsOf, setLimits } from '../../zezo-exchange/limits.ts';
import { matchOrders } from '../../zezo-exchange/state.ts';
import type { Network } from '../network-data.ts';
import { runWithWallet } from '../run-with-wallet.ts';
import { korlBalance } from '../wallet.ts';

/** The daily limit that is suggested, in $KORL. */
const SUGGESTED_DAILY_LIMIT = 5000;

/**
 * Buys one of several identical offers. If an account, a wallet or spending limits are missing, leads the player there.
 */
export async function buy({ me }: Network, same: [NetListing, ...NetListing[]], button: HTMLButtonElement) {
  const [{ id, name, price }] = same;
  if (!me) return join();
  if (!me.wallet) {
    refuse('link_wallet');
    return followPart('.netlink');
  }
  if (!(await confirmPrice(me.wallet, name, price, button))) return;
  const text = `Bought. It is settled on ${chainName()} within a minute, then it is in your furniture.`;
  if (await zezoAct('net_buy', { p_listing: id, p_same: same.map((one) => one.id) }, text, button))
    await matchOrders();
}

/** Asks the player to confirm the price. If the spending limits are too low for it, raises them first. */
async function confirmPrice(wallet: string, name: string, price: number, button: HTMLButtonElement) {
  const exchange = SETTINGS.agentExchange;
  const limits = await limitsOf(exchange, wallet).catch(() => null);
  if (!limits || limits.now >= price) {
    return ask({ title: `Buy ${oneOf(name)} for ${fx(price)} $KORL?`, yes: 'Buy' });
  }
  if ((await korlBalance(wallet)) < price) {
    refuse('short_of_korl');
    return false;
  }
  const least = Math.ceil(price);
  const before = areInactive(limits) ? { perTrade: 0, perDay: 0 } : limits;
  const perDay = await askNumber({
    title: 'How much may you spend in shops and at the exchange per day?',
    text: `The ${name} costs ${fx(price)} $KORL. Your wallet pays by itself when you buy something, up to this limit and for ${LIMIT_DAYS} days. You can stop that at any time: Zezo Exchange > Limits.`,
    label: '$KORL per day',
    value: Math.max(SUGGESTED_DAILY_LIMIT, before.perDay + least),
    least,
  });
  if (!perDay) return false;
  const perTrade = Math.min(perDay, before.perTrade ? Math.max(before.perTrade, least) : perDay);
  const isSet = await runWithWallet('Your limits', button, (say) =>
    setLimits(exchange, wallet, { perTrade, perDay }, say),
  );
  if (!isSet || (await limitsOf(exchange, wallet)).now >= price) return isSet;
  toast('You have spent too much today for that. Raise your limit, or come back tomorrow.');
  return false;
}
