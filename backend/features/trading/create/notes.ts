/** Players write notes with a target price. The later price decides who was right. */
import { XP } from '../../../../records/players/experience.ts';
import { DAY } from '../../../../records/time.ts';
import {
  HOLD_WITHIN,
  HORIZONS,
  type Horizon,
  leastAim,
  NOTE_POINTS,
  type Rating,
} from '../../../../records/trading/create.ts';
import { type Call, everyWithContext, need, oneOf, type Player, text } from '../../../define.ts';
import { faultInNote, tidy } from '../../players/chat/manners.ts';
import { giveXp } from '../../players/levels/experience.ts';
import { needTraded } from '../desk/prices.ts';
import { above0 } from '../desk/trading.ts';
import { gameProc } from '../older-games.ts';
import { notifyAtDesk } from './news.ts';

/** The part of the minimum distance that a target needs. Allows for rounding, and for prices that have moved since. */
const MIN_PART = 0.9;
/** Notes per transaction, so that others don't have to wait. */
const BATCH_SIZE = 50;

interface NoteGiven {
  symbol: string;
  rating: Rating;
  target: number;
  horizon: Horizon;
  note: string;
}

export const analyst_post = gameProc(
  {
    p_symbol: text,
    p_rating: oneOf('buy', 'hold', 'sell'),
    p_target: above0,
    p_horizon: oneOf('1w', '1m', '3m'),
    p_note: text,
  },
  {
    async play(
      call,
      me,
      { p_symbol: symbol, p_rating: rating, p_target: target, p_horizon: horizon, p_note: note },
    ) {
      const id = await writeNote(call, me, { symbol, rating, target, horizon, note });
      await giveXp(call, me, { source: 'analyst note', occasion: String(id), xp: XP.note });
    },
  },
);

export async function writeNote(
  call: Call,
  { id }: Player,
  { symbol, rating, target, horizon, ...input }: NoteGiven,
) {
  await needTraded(call, symbol);
  const asset = await call.one<{ price: number; swing: number }>`select latest_price(symbol) as price, swing
    from assets where symbol = ${symbol}`;
  need(asset?.price, 'price_missing');
  const { price, swing } = asset;
  need(rating !== 'buy' || target > price, 'target_side');
  need(rating !== 'sell' || target < price, 'target_side');
  need(Math.abs(target / price - 1) >= MIN_PART * leastAim(swing, horizon), 'target_near');
  const note = tidy(input.note);
  const fault = note && faultInNote(note);
  need(!fault, fault);
  const due = new Date(call.now.getTime() + HORIZONS[horizon] * DAY);
  const written = await call.one<{ id: number }>`insert into analyst_notes
      (player, symbol, rating, target, horizon, note, price_at, created_at, due_at)
    values (${id}, ${symbol}, ${rating}, ${target}, ${horizon}, ${note}, ${price}, ${call.now}, ${due})
    on conflict do nothing returning id`;
  need(written, 'note_open');
  return written.id;
}

export const settledNotes = everyWithContext(60, async ({ settings, atomic }) => {
  if (settings.vobbleOff) return;
  while (await atomic(settleNext));
});

/** Uses the prices of the time when notes were due, no matter how late it runs. Returns whether there may be more. */
async function settleNext(call: Call) {
  const settled = await call.all<{
    player: string;
    symbol: string;
    result: 'target' | 'hit' | 'miss';
    id: number;
    is_bot: boolean;
  }>`
    with due as materialized (
      select id, last_price_by(symbol, due_at) as price from analyst_notes
      where result is null and due_at <= ${call.now} order by due_at limit ${BATCH_SIZE}
    )
    update analyst_notes set price_due = price, result = case
      when (price - target) * sign(target - price_at) >= 0 then 'target'
      when rating = 'buy' and price > price_at or rating = 'sell' and price < price_at
        or rating = 'hold' and abs(price / price_at - 1) <= ${HOLD_WITHIN}::float then 'hit'
      else 'miss'
    end
    from due, players where due.id = analyst_notes.id and players.id = player
    returning player, symbol, result, analyst_notes.id, is_bot`;
  for (const { id, player, result, is_bot } of settled)
    if (result !== 'miss' && !is_bot)
      await giveXp(call, { id: player }, { source: 'right note', occasion: String(id), xp: XP.rightNote });
  const points = { ...NOTE_POINTS, miss: 0 };
  await notifyAtDesk(
    call,
    settled.map(({ player, symbol: about, result }) => ({
      player,
      kind: 'note',
      about,
      points: points[result],
    })),
  );
  return settled.length === BATCH_SIZE;
}
