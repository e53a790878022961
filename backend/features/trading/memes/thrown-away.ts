import { type Call, everyRound } from '../../../define.ts';
import { tellAtDesk } from '../create/news.ts';
import { movePoints } from '../desk/accounts.ts';
import { inSteps } from '../desk/steps.ts';

interface Held {
  player: string;
  ticker: string;
  cost: number;
  /** What the shares cost now: nobody pays for a sale that they didn't want. */
  worth: number;
}

/** Whoever has shares of a meme that its maker has thrown away gets their points out. */
export const thrownAwayMemes = everyRound(60, async (errand) => {
  await errand.atomic(
    (call) => call.all`update memes set gone_at = ${call.now} from creations
      where creations.id = work and deleted_at is not null and gone_at is null`,
  );
  const holders = (call: Call, after: string, count: number) =>
    call.all<{ player: string }>`select distinct player from meme_shares join memes on memes.id = meme
      where gone_at is not null and player > ${after} order by player limit ${count}`;
  await inSteps(errand, holders, payOut);
});

async function payOut(call: Call, players: string[]) {
  const held = await call.all<Held>`with gone as (
      delete from meme_shares using memes
      where memes.id = meme and gone_at is not null and player = any(${players})
      returning player, meme, ticker, qty, cost, gone_at
    )
    select player, ticker, cost, qty * meme_price(latest, gone_at) as worth
    from gone, lateral (select * from meme_steps where meme_steps.meme = gone.meme order by at desc limit 1) latest`;
  await movePoints(
    call,
    players.map((player) => {
      const own = held.filter((shares) => shares.player === player);
      return { player, points: sum(own, 'worth'), invested: -sum(own, 'cost') };
    }),
  );
  const news = held.map(({ player, ticker, worth }) => {
    return { player, kind: 'meme', about: ticker, points: worth } as const;
  });
  await tellAtDesk(call, news);
}

function sum(held: Held[], what: 'cost' | 'worth') {
  return held.reduce((all, shares) => all + shares[what], 0);
}
