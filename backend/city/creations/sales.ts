/** What players are told, and get, when works are bid for and sold. */
import { korlText } from '../../../records/creations/creation.ts';
import { creationRules } from '../../content/creations/rules.ts';
import type { Call } from '../../define.ts';
import { playerOf } from '../coins/debts.ts';
import { noteBeside } from '../earning/doings.ts';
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
}

/** Tells everybody whom a sale concerns, as soon as the city knows whose work it was. */
export async function settleSales(call: Call, tokens: number[]) {
  const sales = await call.all<Sale>`select creation_sales.id, token, name, (price / 1e18)::float8 as korl,
      creator as maker, sellers.player as seller, buyers.player as buyer
    from creation_sales join creations using (token)
      left join wallets sellers on sellers.address = seller left join wallets buyers on buyers.address = buyer
    where not told and token = any(${tokens}) order by creation_sales.id`;
  for (const sale of sales) {
    await call.all`update creation_sales set told = true where id = ${sale.id}`;
    await tellOfSale(call, sale);
    await tellBidders(call, sale);
  }
}

async function tellOfSale(call: Call, { id, name, korl, maker, seller, buyer }: Sale) {
  const about = `creation sale ${id}`;
  const handle = buyer && (await playerOf(call, buyer)).handle;
  const price = korlText(korl);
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

/** The contract keeps what they have bid until they take it back. */
async function tellBidders(call: Call, { id, token, name }: Sale) {
  const bidders = await call.all<{
    player: string;
    korl: number;
  }>`select player, (amount / 1e18)::float8 as korl
    from token_offers join wallets on address = bidder join tokens using (contract, token)
    where contract = 'creations' and token = ${token} and bidder <> holder`;
  for (const { player, korl } of bidders)
    await inform(call, [player], {
      ...{ about: `creation sale ${id}`, screen: SCREEN },
      text: `"${name}" went to somebody else. Your ${korlText(korl)} still waits there for you: cancel your offer to have it back.`,
    });
}

/** Tells the owner of a work what somebody offers for it now. */
export async function tellOfOffer(call: Call, token: number, bidder: string, korl: number) {
  const bid = await call.one<{
    name: string;
    owner: string;
    sender: string | null;
    who: string | null;
  }>`select name, owners.player as owner, players.id as sender, players.handle as who
    from creations join tokens on contract = 'creations' and tokens.token = creations.token
      join wallets owners on owners.address = holder
      left join wallets bidders on bidders.address = ${bidder} left join players on players.id = bidders.player
    where creations.token = ${token} and holder <> ${bidder}`;
  const about = `creation offer ${token} ${bidder}`;
  if (bid) await passOver(call, about);
  if (!bid || !korl) return;
  const text = `${bid.who ?? 'Somebody'} offers ${korlText(korl)} for "${bid.name}".`;
  await inform(call, [bid.owner], { about, text, screen: SCREEN, ...(bid.sender && { sender: bid.sender }) });
}
