import { MAKERS_PART } from '../../../records/creations/creation.ts';
import { creationRules } from '../../content/creations/rules.ts';
import type { Call } from '../../define.ts';
import { playerOf } from '../coins/debts.ts';
import { recordSideEffect } from '../earning/doings.ts';
import { inKorl } from '../economy/amounts.ts';
import { addNews } from '../hall/news.ts';
import {
  notifyBidders,
  notifyOfAcceptance,
  notifyOfOffer,
  type TradedToken,
} from '../markets/chain-offers.ts';
import { inform } from '../players/notices.ts';

const SCREEN = 'works';

/** Pays a reward only once per player. */
export async function payFirstTime(
  call: Call,
  player: string,
  kind: 'first creation onchain' | 'first creation sold',
) {
  if (await call.one`select from ledger where player = ${player} and kind = ${kind}`) return;
  const coins = kind === 'first creation sold' ? creationRules.firstSale : creationRules.firstMint;
  await call.pay(player, coins, kind);
  const text = `${coins.toLocaleString('en-US')} coins for your ${kind}.`;
  await inform(call, [player], { about: kind, text, screen: SCREEN });
}

interface Sale {
  id: number;
  token: number;
  name: string;
  korl: number;
  maker: string;
  seller: string | null;
  buyer: string | null;
  /** The buyer's wallet. */
  wallet: string;
}

/** Waits until the city knows the maker of the work. */
export async function settleSales(call: Call, tokens: number[]) {
  const sales = await call.all<Sale>`select creation_sales.id, token, name, (price / 1e18)::float8 as korl,
      creator as maker, sellers.player as seller, buyers.player as buyer, buyer as wallet
    from creation_sales join creations using (token)
      left join wallets sellers on sellers.address = seller left join wallets buyers on buyers.address = buyer
    where not told and token = any(${tokens}) order by creation_sales.id`;
  for (const sale of sales) {
    await call.all`update creation_sales set told = true where id = ${sale.id}`;
    await notifyOfSale(call, sale);
    await notifyBidders(call, workNamed(sale), sale.wallet);
  }
}

async function notifyOfSale(call: Call, { id, name, korl, maker, seller, buyer }: Sale) {
  const about = `creation sale ${id}`;
  const handle = buyer && (await playerOf(call, buyer)).handle;
  const price = inKorl(korl);
  if (seller)
    await inform(call, [seller], {
      ...{ about, screen: SCREEN },
      text: `${handle ?? 'Somebody'} bought "${name}" from you for ${price}.`,
    });
  // Sales to unlinked wallets don't count, as they may be the maker's own.
  if (maker === seller && buyer && buyer !== seller) {
    await recordSideEffect(call, await playerOf(call, maker), 'sellDesign');
    await payFirstTime(call, maker, 'first creation sold');
  }
  if (maker !== seller)
    await inform(call, [maker], {
      ...{ about, screen: SCREEN },
      text: `Your "${name}" was sold again for ${price}. ${MAKERS_PART}% of that is yours.`,
    });
  if (handle) await addNews(call, 'work', { player: handle, thing: name, price });
}

function workNamed({ token, name }: Pick<TradedToken, 'token' | 'name'>): TradedToken {
  const offers = `creation offer ${token}`;
  return { contract: 'creations', token, name, screen: SCREEN, offers };
}

async function workBy(call: Call, token: number) {
  const work = await call.one<{ name: string }>`select name from creations where token = ${token}`;
  return work && workNamed({ token, ...work });
}

export async function notifyOfWorkOffer(call: Call, token: number, bidder: string, korl: number) {
  const work = await workBy(call, token);
  if (work) await notifyOfOffer(call, work, bidder, korl);
}

export async function notifyOfAcceptedWork(call: Call, token: number, bidder: string, korl: number) {
  const work = await workBy(call, token);
  if (work) await notifyOfAcceptance(call, work, bidder, korl);
}
