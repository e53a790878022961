/** Players list memes on the market, and vote for those of others. */
import { randomUUID } from 'node:crypto';
import fs from 'node:fs/promises';
import path from 'node:path';
import { MEME_PRICE } from '../../../../records/trading/memes.ts';
import type { ServerSettings } from '../../../../settings.ts';
import { type Call, int, need, procAfterAsking, type Reading, text } from '../../../define.ts';
import { picturesIn, writeNew } from '../../../pictures/files.ts';
import { gameProc } from '../older-games.ts';
import { tickerIn } from '../ticker.ts';
import { countPersons, memeBy } from './prices.ts';

/** Lists one of the player's own memes, with its current picture. */
export const mx_list = procAfterAsking(
  { p_work: int, p_ticker: text },
  async (settings, { p_work }, _account, read) => {
    need(!settings.vobbleOff, 'games_off');
    const picture = await read((call) => pictureOf(call, p_work));
    await keepForMarket(settings, picture);
    return picture;
  },
  async (call, { p_work, p_ticker }, picture) => {
    const me = await call.me();
    const ticker = tickerIn(p_ticker);
    need(!(await isTaken(call, ticker)), 'ticker_taken');
    const image = picture ?? (await pictureOf(call, p_work));
    // A meme that was deleted and saved again keeps its votes and its price.
    const listed = await call.one<{ id: number }>`insert into memes (work, maker, ticker, picture, listed_at)
      values (${p_work}, ${me.id}, ${ticker}, ${image}, ${call.now})
      on conflict (work) do update set ticker = excluded.ticker, picture = excluded.picture, gone_at = null
        where memes.gone_at is not null returning id`;
    need(listed, 'meme_listed');
    await beginAt(call, listed.id);
    return { id: listed.id };
  },
);

/** The picture of a meme that the player still has. */
async function pictureOf(call: Reading, work: number) {
  const me = await call.me();
  const meme = await call.one<{ picture: string }>`select picture from creations
    where id = ${work} and creator = ${me.id} and data ->> 'cat' = 'meme' and deleted_at is null`;
  need(meme, 'cr_gone');
  return meme.picture;
}

async function keepForMarket(settings: ServerSettings, picture: string) {
  const folder = picturesIn(settings);
  const place = path.join(folder, 'memes', picture);
  const half = `${place}.${randomUUID()}`;
  await writeNew(half, await fs.readFile(path.join(folder, 'creations', picture)));
  await fs.rename(half, place);
}

function isTaken(call: Reading, ticker: string) {
  return call.one`select ticker from memes where ticker = ${ticker} and gone_at is null
    union all select symbol from assets where symbol = ${ticker}`;
}

/** Gives a new meme its first price. */
export function beginAt(call: Call, meme: number) {
  const { first } = MEME_PRICE;
  return call.all`insert into meme_steps (meme, at, price) select ${meme}, ${call.now}, ${first}
    where not exists (select from meme_steps where meme = ${meme})`;
}

/** Votes for a meme, which can't be undone. Returns whether the vote counts yet. */
export const mx_vote = gameProc(
  { p_meme: int },
  {
    async play(call, me, { p_meme }) {
      const { maker } = await memeBy(call, p_meme);
      need(maker !== me.id, 'own_vote');
      await call.all`insert into meme_votes values (${p_meme}, ${me.id}) on conflict do nothing`;
      await countPersons(call, [me.id]);
      const vote = await call.one<{ counts: boolean }>`select counts from meme_votes
        where meme = ${p_meme} and player = ${me.id}`;
      return { counts: vote?.counts === true };
    },
  },
);
