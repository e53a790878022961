/** Notifies players when others bid for their deed or palace on the chain, or buy it. */
import { formatEther, type Hex } from 'viem';
import { PALACE } from '../../../../records/wallet/deeds.ts';
import { inKorl } from '../../../city/economy/amounts.ts';
import { itemByCode } from '../../../city/economy/catalogue.ts';
import {
  notifyBidders,
  notifyOfAcceptance,
  notifyOfOffer,
  type TradedToken,
} from '../../../city/markets/chain-offers.ts';
import { inform } from '../../../city/players/notices.ts';
import { deedLots } from '../../../city/wallet/deeds.ts';
import type { Call } from '../../../define.ts';

interface Sale {
  token: bigint;
  seller: Hex;
  buyer: Hex;
  price: bigint;
}

function deedNamed(token: bigint): TradedToken | undefined {
  const lot = deedLots.find((each) => each.token === Number(token));
  if (!lot) return;
  const { token: id, kind } = lot;
  return { contract: 'deeds', token: id, name: kind.name, screen: 'deeds', offers: `deed offer ${id}` };
}

export async function notifyOfDeedOffer(
  call: Call,
  { token, bidder, amount }: { token: bigint; bidder: Hex; amount: bigint },
) {
  const deed = deedNamed(token);
  const korl = Number(formatEther(amount));
  if (deed) await notifyOfOffer(call, deed, bidder.toLowerCase(), korl);
}

export async function notifyOfDeedSale(call: Call, sale: Sale, wasOffer: boolean) {
  const deed = deedNamed(sale.token);
  if (!deed) return;
  await notifySeller(call, sale, deed, `deed sale ${sale.token}`);
  const buyer = sale.buyer.toLowerCase();
  await notifyBidders(call, deed, buyer);
  if (wasOffer) await notifyOfAcceptance(call, deed, buyer, Number(formatEther(sale.price)));
}

export async function notifyOfPalaceSale(call: Call, sale: Sale) {
  const name = itemByCode.get(PALACE)?.name ?? 'palace';
  await notifySeller(call, sale, { name, screen: 'palace' }, `palace sale ${sale.token}`);
}

async function notifySeller(
  call: Call,
  { seller, buyer, price }: Sale,
  { name, screen }: Pick<TradedToken, 'name' | 'screen'>,
  about: string,
) {
  const from = await playerWith(call, seller);
  if (!from) return;
  // The buyer may not have linked their wallet.
  const buyerName = (await playerWith(call, buyer))?.handle ?? 'Somebody';
  const text = `💎 ${buyerName} bought your ${name} for ${inKorl(Number(formatEther(price)))}`;
  await inform(call, [from.id], { about, text, screen });
}

function playerWith(call: Call, wallet: Hex) {
  return call.one<{ id: string; handle: string }>`select id, handle from players
    join wallets on player = id where address = ${wallet.toLowerCase()}`;
}
