/** A player's AVAX prizes, and the wallet that they go to. */
import type { Hex } from 'viem';
import type { OwnPrize, PrizeRace } from '../../../records/contests/prizes.ts';
import { WEEK } from '../../../records/time.ts';
import { dateOf, raceEnds, startOfWeek } from '../../../records/week.ts';
import { meOnX } from '../../city/players/on-x.ts';
import { prizes } from '../../content/town/prizes.ts';
import { edge, need, reads, text, wallet } from '../../define.ts';
import { issuedAt } from '../wallet/proof.ts';
import { placeName } from './closing-bell.ts';
import { bestEmpires, needsOf } from './winners.ts';

const TITLE = 'KORLAN wallet link';

/** Includes the secret salts with which the winner claims the prizes. */
export const my_prizes = reads({}, async (call, _, { chainId }): Promise<OwnPrize[]> => {
  const me = await call.me();
  const won = await call.all<Omit<OwnPrize, 'letter'> & { place: number | null }>`
    select chain_week, salt, address as wallet, place from prizes join race_rounds on race_rounds.id = round
    where player = ${me.id} and settled_at is not null and chain = ${chainId} and wei > 0 order by week desc`;
  return won.map(({ place, ...prize }) => ({
    ...prize,
    letter: place ? prizes.empire.letter.replace('{place}', placeName(place)) : prizes.clan.letter,
  }));
});

/** Who would win now, and which conditions the player meets. Available from Monday on, when there is time to act. */
export const prize_race = reads({}, async (call): Promise<PrizeRace> => {
  const monday = startOfWeek(call.now);
  const isOn = call.now < raceEnds(monday);
  const bell = isOn ? raceEnds(monday) : raceEnds(new Date(monday.getTime() + WEEK));
  const winners = isOn ? await bestEmpires(call, dateOf(monday), bell) : [];
  const me = await call.signedInPlayer();
  return {
    winners: winners.map(({ handle }) => handle),
    mine: me ? await needsOf(call, me.id, bell) : null,
  };
});

/** The wallet for the player's prizes, which others can't see. */
export const my_wallet = reads({}, async (call) => {
  const me = await call.me();
  const linked = await call.one<{
    address: string;
  }>`select address from prize_wallets where player = ${me.id}`;
  return linked?.address ?? null;
});

/** No other player can have linked the wallet for any purpose. */
export const linkPrizeWallet = edge(
  { address: wallet, message: text, signature: text },
  async (context, { address, message, signature }) => {
    const me = await context.atomic(meOnX);
    const proof = { address: address as Hex, message, signature: signature as Hex };
    const issued = await issuedAt(context, TITLE, me, proof);
    return context.atomic(async (call) => {
      const others =
        await call.one`select player from prize_wallets where address = ${address} and player <> ${me.id}
        union select player from wallets where address = ${address} and player <> ${me.id}`;
      need(!others, 'wallet_in_use');
      const linked = await call.one`insert into prize_wallets (player, address, issued_at, is_chosen)
        values (${me.id}, ${address}, ${issued}, true)
        on conflict (player) do update set address = excluded.address, issued_at = excluded.issued_at, is_chosen = true
        where prize_wallets.issued_at < excluded.issued_at returning player`;
      need(linked, 'expired');
      return true;
    });
  },
);
