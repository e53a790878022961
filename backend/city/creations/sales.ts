/** What players are told, and get, when works are bid for and sold. */
import { creationRules } from '../../content/creations/rules.ts';
import type { Call } from '../../define.ts';
import { playerOf } from '../coins/debts.ts';
import { noteBeside } from '../earning/doings.ts';
import { inKorl } from '../economy/amounts.ts';
import { tell } from '../hall/news.ts';
import { passOver } from '../pass-over.ts';
import { inform } from '../players/notices.ts';

const SCREEN = 'works';

/** Pays for a first time, once a player. */
export async function payFirst(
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

/** Tells everybody whom a sale concerns, as soon as the city knows whose work it was. */
export async function settleSales(call: Call, tokens: number[]) {
  const sales = await call.all<Sale>`select creation_sales.id, token, name, (price / 1e18)::float8 as korl,
      creator as maker, sellers.player as seller, buyers.player as buyer, buyer as wallet
    from creation_sales join creations using (token)
      left join wallets sellers on sellers.address = seller left join wallets buyers on buyers.address = buyer
    where not told and token = any(${tokens}) order by creation_sales.id`;
  for (const sale of sales) {
    await call.all`update creation_sales set told = true where id = ${sale.id}`;
    await tellOfSale(call, sale);
    await tellBidders(call, workNamed(sale), sale.wallet, `creation sale ${sale.id}`);
  }
}

async function tellOfSale(call: Call, { id, name, korl, maker, seller, buyer }: Sale) {
  const about = `creation sale ${id}`;
  const handle = buyer && (await playerOf(call, buyer)).handle;
  const price = inKorl(korl);
  if (seller)
    await inform(call, [seller], {
      ...{ about, screen: SCREEN },
      text: `${handle ?? 'Somebody'} bought "${name}" from you for ${price}.`,
    });
  // Nobody knows whose another wallet is.
  if (maker === seller && buyer && buyer !== seller) {
    await noteBeside(call, await playerOf(call, maker), 'sellDesign');
    await payFirst(call, maker, 'first creation sold');
  }
  if (maker !== seller)
    await inform(call, [maker], {
      ...{ about, screen: SCREEN },
      text: `Your "${name}" was sold again for ${price}. 2.5% of that is yours.`,
    });
  if (handle) await tell(call, 'work', { player: handle, thing: name, price });
}

/** What players trade on the chain, as notices tell of it. */
export interface Traded {
  contract: 'creations' | 'deeds';
  token: number;
  name: string;
  screen: string;
  /** What notices of offers for it belong to, with the bidder's wallet. */
  offers: string;
}

function workNamed({ token, name }: Pick<Traded, 'token' | 'name'>): Traded {
  return { contract: 'creations', token, name, screen: SCREEN, offers: `creation offer ${token}` };
}

/** The contract keeps what they have bid until they take it back. The last owner needn't hear of it any more. */
export async function tellBidders(
  call: Call,
  { contract, token, name, screen, offers }: Traded,
  buyer: string,
  about: string,
) {
  const bids = await call.all<{ bidder: string; player: string | null; korl: number }>`
    select bidder, player, (amount / 1e18)::float8 as korl
    from token_offers left join wallets on address = bidder join tokens using (contract, token)
    where contract = ${contract} and token = ${token} and bidder <> holder`;
  for (const bidder of [buyer, ...bids.map((bid) => bid.bidder)]) await passOver(call, `${offers} ${bidder}`);
  for (const { player, korl } of bids)
    if (player)
      await inform(call, [player], {
        ...{ about, screen },
        text: `"${name}" went to somebody else. Your ${inKorl(korl)} still waits there for you: cancel your offer to have it back.`,
      });
}

export async function tellOfWorkOffer(call: Call, token: number, bidder: string, korl: number) {
  const work = await call.one<{ name: string }>`select name from creations where token = ${token}`;
  if (work) await tellOfOffer(call, workNamed({ token, ...work }), bidder, korl);
}

/** Tells the owner what somebody offers now. */
export async function tellOfOffer(
  call: Call,
  { contract, token, name, screen, offers }: Traded,
  bidder: string,
  korl: number,
) {
  const bid = await call.one<{
    owner: string;
    sender: string | null;
    who: string | null;
  }>`select owners.player as owner, players.id as sender, players.handle as who
    from tokens join wallets owners on owners.address = holder
      left join wallets bidders on bidders.address = ${bidder} left join players on players.id = bidders.player
    where contract = ${contract} and token = ${token} and holder <> ${bidder}`;
  const about = `${offers} ${bidder}`;
  if (bid) await passOver(call, about);
  if (!bid || !korl) return;
  const text = `${bid.who ?? 'Somebody'} offers ${inKorl(korl)} for "${name}".`;
  await inform(call, [bid.owner], { about, text, screen, ...(bid.sender && { sender: bid.sender }) });
}
