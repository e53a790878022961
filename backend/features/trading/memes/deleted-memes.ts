import { type Call, everyWithContext } from '../../../define.ts';
import { payOwners } from '../create/news.ts';
import type { Share } from '../desk/accounts.ts';
import { inPlayerBatches } from '../desk/player-batches.ts';

interface DeletedMeme {
  id: number;
  ticker: string;
  price: number;
}

/** Pays out the shares of memes that their maker has deleted. */
export const thrownAwayMemes = everyWithContext(60, async (context) => {
  for (const meme of await context.atomic(goneMemes)) {
    const holders = (call: Call, after: string, count: number) =>
      call.all<{ player: string }>`select player from meme_shares join memes on id = meme
        where id = ${meme.id} and gone_at is not null and player > ${after} order by player limit ${count}`;
    await inPlayerBatches(context, holders, (call, players) => payHolders(call, meme, players));
  }
});

async function goneMemes(call: Call) {
  await call.all`update memes set gone_at = ${call.now} from creations
    where creations.id = work and deleted_at is not null and gone_at is null`;
  return call.all<DeletedMeme>`select id, ticker, meme_price(latest, gone_at) as price
    from memes, lateral (select * from meme_steps where meme = id order by at desc limit 1) latest
    where gone_at is not null and exists (select from meme_shares where meme = id)`;
}

/** The holders didn't want to sell, so the fee only comes out of their profit. */
async function payHolders(call: Call, { id, ticker, price }: DeletedMeme, players: string[]) {
  const shares = await call.all<Share>`delete from meme_shares
    where meme = ${id} and player = any(${players})
    returning player, cost, greatest(least(qty * ${price}, cost), meme_proceeds(qty, ${price})) as worth`;
  await payOwners(call, { kind: 'meme', about: ticker }, shares);
}
