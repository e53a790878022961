/** What AI traders ask and write, so that there is something to answer and to read. */
import { leastAim, type Rating } from '../../../../records/trading/create.ts';
import { DESK_COINS } from '../../../../records/trading/desk.ts';
import { dateOf } from '../../../../records/week.ts';
import { type Dice, diceOf, pick, shuffled } from '../../../city/founding/dice.ts';
import { opinions, questions, seen } from '../../../content/trading/opinions.ts';
import { aims } from '../../../content/trading/rounds.ts';
import type { Call, Player } from '../../../define.ts';
import { whoIsNext } from '../ai-traders.ts';
import { writeNote } from './notes.ts';
import { ask, vote } from './questions.ts';
import { type Known, knownPrices, seenIn } from './seen-in-prices.ts';

const STAKE = { least: 20, most: 200 };
/** Each of them answers a question of the city with this chance. */
const ANSWERS = 0.4;
/** In a quarter of an hour: three or four a day. */
const WRITES = 1 / 28;
/** Nobody says again what one of so many notes before has said. */
const HEARD = 20;

interface Asset {
  symbol: string;
  price: number;
  swing: number;
}

/** Asks about the assets that have moved most in a week, until there are some questions for the next Friday. */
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
  const asked = await call.all<{ symbol: string }>`select symbol from questions
    where house > 0 and (resolve_at at time zone 'America/New_York')::date = ${friday.day}::date`;
  const assets = await call.all<Asset>`select symbol, price, swing from assets,
      lateral (select latest_price(symbol) as price, price_at(symbol, ${call.now}::timestamptz - interval '7 days')::float as before) its
    where (kind = 'stock' or symbol = 'AVAX') and symbol <> all(${asked.map(({ symbol }) => symbol)})
    order by abs(ln(price / before)) desc, symbol limit ${Math.max(0, questions.aWeek - asked.length)}`;
  for (const [index, { symbol, price }] of assets.entries()) {
    const asker = traders[index % traders.length] as Player;
    const dir = dice() < 0.5 ? 'above' : 'below';
    const level = roundNear(price, questions.within);
    const id = await ask(call, asker, { symbol, dir, level, day: friday.day, house: questions.house });
    for (const other of traders)
      if (id && other !== asker && dice() < ANSWERS)
        await vote(call, other, {
          id,
          side: dice() < 0.5,
          points: Math.round(STAKE.least + dice() * (STAKE.most - STAKE.least)),
        });
  }
}

/** The roundest number that is this near to a price. */
function roundNear(price: number, within: number) {
  for (let power = Math.ceil(Math.log10(price)); ; power--)
    for (const digit of [5, 2.5, 2, 1]) {
      const step = digit * 10 ** power;
      const level = Math.round(price / step) * step;
      if (Math.abs(level / price - 1) <= within) return Number(level.toPrecision(6));
    }
}

/** By what they hold. All of them write once at first; later somebody without an open note does now and then. */
export async function writeNotes(call: Call) {
  const dice = diceOf(call);
  const waiting = await call.all<Player & { isNew: boolean }>`select *,
      not exists (select from analyst_notes where player = players.id) as "isNew"
    from players where is_bot
      and not exists (select from analyst_notes where player = players.id and result is null) order by id`;
  const next = whoIsNext(waiting, dice);
  const idle = next.filter(({ isNew }) => isNew || dice() < WRITES);
  const assets = await call.all<Asset>`select symbol, latest_price(symbol) as price, swing from assets
    where kind = 'stock' or symbol = any(${DESK_COINS}) order by place`;
  const known = idle.length ? await knownPrices(call) : [];
  const latest = await call.all<{
    note: string;
  }>`select note from analyst_notes order by id desc limit ${HEARD}`;
  const said = latest.map(({ note }) => note);
  for (const player of idle) {
    const held = await call.one<{
      symbol: string;
      side: 'long' | 'short';
    }>`select symbol, side from desk_positions
      where player = ${player.id} order by opened_at desc, symbol limit 1`;
    const asset = assets.find(({ symbol }) => symbol === held?.symbol) ?? pick(assets, dice);
    const rating: Rating = held ? (held.side === 'long' ? 'buy' : 'sell') : 'hold';
    const horizon = dice() < 0.7 ? '1w' : '1m';
    // A little more than the least, as a price in cents is never exact.
    const aim = leastAim(asset.swing, horizon) * (1.05 + dice() * (aims.most / aims.least - 1.05));
    const target = asset.price * (rating === 'sell' ? 1 - aim : 1 + aim);
    const note = noteOn(asset.symbol, rating, { known, said, dice });
    said.push(note);
    await writeNote(call, player, {
      symbol: asset.symbol,
      rating,
      target: Number(target.toPrecision(5)),
      horizon,
      note,
    });
  }
}

interface Desk {
  known: Known[];
  /** The notes before. */
  said: string[];
  dice: Dice;
}

/** Words for a note, by what the prices show; none where there are no prices of the last week yet. */
function noteOn(symbol: string, rating: Rating, { known, said, dice }: Desk) {
  const asset = known.find((each) => each.symbol === symbol);
  const found = asset ? [...seenIn(asset, known)] : [];
  const fresh = found.filter(([what]) => !said.some((note) => note.endsWith(opinions[rating][what])));
  const [what, figure] = pick(fresh.length ? fresh : found, dice) ?? [];
  return what ? `${seen[what].replace(/\{\w+\}/, String(figure))} ${opinions[rating][what]}` : '';
}
