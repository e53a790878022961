import { MEME_PRICE } from '../../../../records/trading/memes.ts';
import { establishedAmong } from '../../../city/hall/persons.ts';
import { type Call, everyWithContext, need, type Reading } from '../../../define.ts';
import { inPlayerBatches } from '../desk/player-batches.ts';

export interface ListedMeme {
  id: number;
  maker: string;
  ticker: string;
  price: number;
}

/** A meme on the market, with the current price of a share. */
export async function memeBy(call: Reading, id: number) {
  const meme = await call.one<ListedMeme>`select id, maker, ticker, meme_price(latest, ${call.now}) as price
    from memes, lateral (select * from meme_steps where meme = memes.id order by at desc limit 1) latest
    where id = ${id} and gone_at is null`;
  need(meme, 'meme_gone');
  return meme;
}

/** Counts the votes and shares of players who have played for long enough. */
export async function countPersons(call: Call, players: string[]) {
  const voters = await establishedAmong(call, players);
  const counted = await call.all<{ meme: number }>`update meme_votes set counts = true
    where player = any(${voters}) and not counts returning meme`;
  await call.all`update meme_shares set counts = true where player = any(${voters}) and not counts`;
  const memes = counted.map(({ meme }) => meme);
  await call.all`insert into meme_steps (meme, at, price, base)
    select meme, ${call.now}, meme_price(latest, ${call.now}) + ${MEME_PRICE.vote}::float * base * votes, base
    from (select raised, count(*) as votes from unnest(${memes}::int[]) as raised group by raised) counted,
      lateral (select * from meme_steps where meme = raised order by at desc limit 1) latest
    on conflict (meme, at) do update set price = excluded.price, base = excluded.base`;
}

/** After some days, new players count for what they have already voted for and bought. */
export const knownInMemes = everyWithContext(3600, async (context) => {
  if (!context.settings.vobbleOff) await inPlayerBatches(context, newcomers, countPersons);
});

function newcomers(call: Call, after: string, count: number) {
  return call.all<{ player: string }>`select player from (
      select player from meme_votes where not counts
      union select player from meme_shares where not counts
    ) waiting join players on players.id = player
    where account is not null and player > ${after} order by player limit ${count}`;
}
