/** Notices about offers on the chain. */
import type { Call } from '../../define.ts';
import { inKorl } from '../economy/amounts.ts';
import { inform } from '../players/notices.ts';
import { withdrawNotices } from '../withdraw-notices.ts';

export interface TradedToken {
  contract: 'creations' | 'deeds';
  token: number;
  name: string;
  /** The screen that notices open. */
  screen: string;
  /** The subject of notices about offers, followed by the bidder's wallet. */
  offers: string;
}

/** The subject of notices about $KORL that the contract still holds for a bidder. */
function aboutWaiting({ offers }: TradedToken, bidder: string) {
  return `${offers} waits for ${bidder}`;
}

/** The contract keeps the $KORL of all other bidders until they cancel. */
export async function notifyBidders(call: Call, traded: TradedToken, buyer: string) {
  const { contract, token, name, offers } = traded;
  const bids = await call.all<{ bidder: string; player: string | null; korl: number }>`
    select bidder, player, (amount / 1e18)::float8 as korl
    from token_offers left join wallets on address = bidder join tokens using (contract, token)
    where contract = ${contract} and token = ${token} and bidder <> holder`;
  for (const bidder of [buyer, ...bids.map((bid) => bid.bidder)])
    for (const about of [`${offers} ${bidder}`, aboutWaiting(traded, bidder)])
      await withdrawNotices(call, about);
  for (const { bidder, player, korl } of bids)
    if (player)
      await inform(call, [player], {
        ...{ about: aboutWaiting(traded, bidder), screen: 'offers' },
        text: `"${name}" went to somebody else. Your ${inKorl(korl)} still waits there for you: cancel your offer to have it back.`,
      });
}

/** If the offer was cancelled, `korl` is 0. */
export async function notifyOfOffer(call: Call, traded: TradedToken, bidder: string, korl: number) {
  const { contract, token, name, screen, offers } = traded;
  await withdrawNotices(call, aboutWaiting(traded, bidder));
  const bid = await call.one<{
    owner: string;
    sender: string | null;
    who: string | null;
  }>`select owners.player as owner, players.id as sender, players.handle as who
    from tokens join wallets owners on owners.address = holder
      left join wallets bidders on bidders.address = ${bidder} left join players on players.id = bidders.player
    where contract = ${contract} and token = ${token} and holder <> ${bidder}`;
  const about = `${offers} ${bidder}`;
  if (bid) await withdrawNotices(call, about);
  if (!bid || !korl) return;
  const text = `${bid.who ?? 'Somebody'} offers ${inKorl(korl)} for "${name}".`;
  await inform(call, [bid.owner], { about, text, screen, ...(bid.sender && { sender: bid.sender }) });
}

/** The bidder may be away when the owner accepts. */
export async function notifyOfAcceptance(
  call: Call,
  { name, screen, offers }: TradedToken,
  bidder: string,
  korl: number,
) {
  const linked = await call.one<{ player: string }>`select player from wallets where address = ${bidder}`;
  const text = `Your offer of ${inKorl(korl)} for "${name}" was accepted. It is yours now.`;
  if (linked) await inform(call, [linked.player], { about: `${offers} accepted`, text, screen });
}
