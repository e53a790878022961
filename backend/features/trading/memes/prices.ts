import { MEME_PRICE } from '../../../../records/trading/memes.ts';
import { personsOf } from '../../../city/hall/persons.ts';
import { type Call, everyRound, need, type Reading } from '../../../define.ts';
import { inSteps } from '../desk/steps.ts';

export interface Listed {
  id: number;
  maker: string;
  ticker: string;
  price: number;
}

/** A meme that is traded, with what a share costs now. */
export async function memeBy(call: Reading, id: number) {
  const meme = await call.one<Listed>`select id, maker, ticker, meme_price(latest, ${call.now}) as price
    from memes, lateral (select * from meme_steps where meme = memes.id order by at desc limit 1) latest
    where id = ${id} and gone_at is null`;
  need(meme, 'meme_gone');
  return meme;
}

/** Lets the votes of players count who are persons by now, and spare accounts of nobody. */
export async function countVotes(call: Call, players: string[]) {
  const persons = await personsOf(call, players);
  const voters = players.filter((player) => persons.get(player)?.counts);
  const counted = await call.all<{ meme: number }>`update meme_votes set counts = true
    where player = any(${voters}) and not counts returning meme`;
  const memes = [...new Set(counted.map(({ meme }) => meme))];
  await call.all`insert into meme_steps
    select meme, ${call.now}, meme_price(latest, ${call.now}),
      ${MEME_PRICE.first} + ${MEME_PRICE.vote} * (
        select count(*) from meme_votes where meme_votes.meme = latest.meme and counts
      )
    from unnest(${memes}::int[]) as raised,
      lateral (select * from meme_steps where meme = raised order by at desc limit 1) latest
    on conflict (meme, at) do update set goal = excluded.goal`;
}

/** Who has voted early counts later. */
export const memeVotes = everyRound(3600, async (errand) => {
  if (errand.settings.vobbleOff) return;
  const waiting = (call: Call, after: string, count: number) =>
    call.all<{ player: string }>`select distinct player from meme_votes join players on players.id = player
      where not counts and account is not null and player > ${after} order by player limit ${count}`;
  await inSteps(errand, waiting, countVotes);
});
