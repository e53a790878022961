/** AI traders ask questions and write notes, so that there is something to answer and to read. */

import { WEEK } from '../../../../records/time.ts';
import { leastAim, type Rating } from '../../../../records/trading/create.ts';
import { DESK_COINS } from '../../../../records/trading/desk.ts';
import { dateOf } from '../../../../records/week.ts';
import { diceOf, shuffled } from '../../../city/founding/dice.ts';
import { opinions, questions } from '../../../content/trading/opinions.ts';
import { aims } from '../../../content/trading/rounds.ts';
import type { Call, Player } from '../../../define.ts';
import { describePrices, knownPrices } from '../price-trends.ts';
import { writeNote } from './notes.ts';
import { ask, vote } from './questions.ts';

const STAKE = { least: 20, most: 200 };
/** The chance that an AI trader answers a question. */
const ANSWER_CHANCE = 0.4;
/** The notes that a new city starts with. */
const FIRST_NOTES = 5;
/** The chance of a new note in each quarter of an hour. It brings three or four a day. */
const NOTE_CHANCE = 1 / 28;

interface Asset {
  symbol: string;
  price: number;
  swing: number;
}

/** Fills up the questions for the next Friday, about the assets that have moved the most in a week. */
export async function askForFriday(call: Call) {
  const dice = diceOf(call);
  const friday = await call.one<{ day: string }>`select day::text as day from (
      select ${dateOf(call.now)}::date + number as day from generate_series(0, 12) number
    ) days
    where extract(isodow from day) = 5
      and (day + time '16:00') at time zone 'America/New_York' >= ${call.now}::timestamptz + interval '1 day'
    order by day limit 1`;
  const traders = shuffled(await call.all<Player>`select * from players where is_bot order by id`, dice);
  if (!friday || !traders.length) return;
  const open = await call.all<{ symbol: string }>`select symbol from questions
    where house > 0 and (resolve_at at time zone 'America/New_York')::date = ${friday.day}::date`;
  const assets = await call.all<Asset>`select symbol, price, swing from assets,
      lateral (select latest_price(symbol) as price, price_at(symbol, ${call.now}::timestamptz - interval '7 days')::float as before) its
    where (kind = 'stock' or symbol = 'AVAX') and symbol <> all(${open.map(({ symbol }) => symbol)})
    order by abs(ln(price / before)) desc, symbol limit ${Math.max(0, questions.aWeek - open.length)}`;
  for (const [index, { symbol, price }] of assets.entries()) {
    const asker = traders[index % traders.length] as Player;
    const dir = dice() < 0.5 ? 'above' : 'below';
    const level = roundNear(price, questions.within);
    const id = await ask(call, asker, { symbol, dir, level, day: friday.day, house: questions.house });
    for (const other of traders)
      if (id && other !== asker && dice() < ANSWER_CHANCE)
        await vote(call, other, {
          id,
          side: dice() < 0.5,
          points: Math.round(STAKE.least + dice() * (STAKE.most - STAKE.least)),
        });
  }
}

/** The roundest number that is this near to a price. */
function roundNear(price: number, tolerance: number) {
  for (let power = Math.ceil(Math.log10(price)); ; power--)
    for (const digit of [5, 2.5, 2, 1]) {
      const step = digit * 10 ** power;
      const level = Math.round(price / step) * step;
      if (Math.abs(level / price - 1) <= tolerance) return Number(level.toPrecision(6));
    }
}

/** AI traders write about what they hold, but not all at once, so that there are new notes and results every day. */
export async function writeNotes(call: Call) {
  const dice = diceOf(call);
  // Avoids repeating the notes of the last week.
  const latest = await call.all<{ note: string }>`select note from analyst_notes
    where created_at > ${new Date(call.now.getTime() - WEEK)} order by id desc`;
  const waiting = await call.all<Player>`select * from players
    where is_bot and not exists (select from analyst_notes where player = players.id and result is null)
    order by id`;
  const next = shuffled(waiting, dice).slice(0, Math.max(1, FIRST_NOTES - latest.length));
  const idle = latest.length < FIRST_NOTES || dice() < NOTE_CHANCE ? next : [];
  const assets = await call.all<Asset>`select symbol, latest_price(symbol) as price, swing from assets
    where kind = 'stock' or symbol = any(${DESK_COINS}) order by place`;
  const prices = idle.length ? await knownPrices(call) : [];
  const notes = latest.map(({ note }) => note);
  for (const player of idle) {
    const position = await call.one<{
      symbol: string;
      side: 'long' | 'short';
    }>`select symbol, side from desk_positions
      where player = ${player.id} order by opened_at desc, symbol limit 1`;
    const rating: Rating = position ? (position.side === 'long' ? 'buy' : 'sell') : 'hold';
    const own = assets.filter(({ symbol }) => symbol === position?.symbol);
    const options = (own.length ? own : shuffled(assets, dice)).map((asset) => ({
      asset,
      note: describePrices(asset.symbol, opinions[rating], { known: prices, notes, dice }),
    }));
    const chosen = options.find(({ note }) => note) ?? options[0];
    if (!chosen) return;
    const { asset, note } = chosen;
    const horizon = dice() < 0.7 ? '1w' : '1m';
    // Slightly more than the minimum, as prices are rounded.
    const aim = leastAim(asset.swing, horizon) * (1.05 + dice() * (aims.most / aims.least - 1.05));
    const target = asset.price * (rating === 'sell' ? 1 - aim : 1 + aim);
    notes.unshift(note);
    await writeNote(call, player, {
      symbol: asset.symbol,
      rating,
      target: Number(target.toPrecision(5)),
      horizon,
      note,
    });
  }
}
