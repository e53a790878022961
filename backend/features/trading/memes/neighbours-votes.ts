/** AI players vote for memes, or withdraw votes. Both are equally likely, so players can't profit by waiting. */
import { MEME_PRICE } from '../../../../records/trading/memes.ts';
import { aiPlayersOf } from '../../../city/neighbours/neighbours.ts';
import { type Call, everyWithContext } from '../../../define.ts';

/** The chance for each meme in half an hour. It brings two changes a day. */
const VOTE_CHANCE = 1 / 24;
/** How many AI players vote for a new meme. Its first price includes their votes. */
const FANS = { least: 4, most: 12 };

export const neighboursVote = everyWithContext(1800, async ({ settings, atomic }) => {
  if (!settings.vobbleOff) await atomic(voteForMemes);
});

interface Meme {
  meme: number;
  maker: string;
  fans: string[];
}

/** Uses real random numbers, as players could predict the city's dice and win every time. */
export async function voteForMemes(call: Call) {
  const aiPlayers = (await aiPlayersOf(call)).map(({ id }) => id);
  const chosen = await call.all<Meme & { isNew: boolean }>`select memes.id as meme, maker, fans,
      cardinality(fans) = 0 as "isNew"
    from memes, lateral (
      select array(select player from meme_votes where meme = memes.id and player = any(${aiPlayers})) as fans
    ) known
    where gone_at is null and (random() < ${VOTE_CHANCE} or cardinality(fans) = 0) order by memes.id`;
  for (const { isNew, ...meme } of chosen)
    await (isNew ? addFirstVotes(call, meme, aiPlayers) : vote(call, meme, aiPlayers));
}

function addFirstVotes(call: Call, { meme, maker }: Meme, aiPlayers: string[]) {
  const count = FANS.least + Math.floor(Math.random() * (FANS.most - FANS.least + 1));
  return call.all`insert into meme_votes (meme, player, counts)
    select ${meme}::int, player, true from unnest(${aiPlayers}::text[]) player
    where player <> ${maker} order by random() limit ${count}`;
}

async function vote(call: Call, { meme, maker, fans }: Meme, aiPlayers: string[]) {
  const isLiked = Math.random() < 0.5;
  await (isLiked
    ? call.all`insert into meme_votes (meme, player, counts)
        select ${meme}::int, player, true from unnest(${aiPlayers}::text[]) player
        where player <> ${maker} and player <> all(${fans}) order by random() limit 1`
    : call.all`delete from meme_votes where meme = ${meme} and player = ${fans[Math.floor(Math.random() * fans.length)]}`);
  const part = isLiked ? MEME_PRICE.vote : -MEME_PRICE.vote;
  await call.all`insert into meme_steps (meme, at, price, base)
    select meme, ${call.now}, meme_price(latest, ${call.now}) + ${part}::float * base, base + ${part}::float * base
    from meme_steps latest where meme = ${meme} order by at desc limit 1
    on conflict (meme, at) do update set price = excluded.price, base = excluded.base`;
}
