/** Players post where they expect prices to go. */
import fs from 'node:fs/promises';
import path from 'node:path';
import { dayOf } from '../../../../records/day.ts';
import { XP } from '../../../../records/players/experience.ts';
import { DAY } from '../../../../records/time.ts';
import { CALL_RATE_LIMIT, MAX_NOTE_LENGTH } from '../../../../records/trading/calls.ts';
import { countForRace } from '../../../city/contests/race.ts';
import { type Call, handle, need, oneOf, optional, type Procedure, text } from '../../../define.ts';
import { picturesIn } from '../../../pictures/files.ts';
import { faultInNote, tidy } from '../../players/chat/manners.ts';
import { giveXp } from '../../players/levels/experience.ts';
import { needTraded } from '../desk/prices.ts';
import { above0 } from '../desk/trading.ts';

const DRAWING = /^calls\/[0-9a-f]{32}\.jpg$/;

const shape = {
  handle: optional(handle),
  device: optional(text),
  symbol: text,
  direction: oneOf('bull', 'bear'),
  target: above0,
  timeframe: oneOf('24h', '1w', '1m', '3m'),
  note: optional(text),
  image_path: optional(text),
};

export const insert_brainstorm_ideas: Procedure<typeof shape, void> = {
  shape,
  readsOnly: false,
  leavesCity: false,
  guestsAsk: true,

  async ask(settings, { image_path: name }) {
    if (!name) return;
    need(DRAWING.test(name), 'bad_picture');
    const drawing = path.join(picturesIn(settings), 'charts', name);
    await fs.access(drawing).catch(() => need(false, 'bad_picture'));
  },

  async run(call, { handle, device, note: rawNote, image_path: picture, ...idea }, { vobbleOff }) {
    need(!vobbleOff, 'games_off');
    const me = await call.player(handle, device);
    await needTraded(call, idea.symbol);
    const note = tidy(rawNote ?? '');
    need(note.length <= MAX_NOTE_LENGTH, 'bad_message');
    need(!note || !faultInNote(note), 'note_check');
    await needPace(call, me.id);
    const price = await priceOf(call, idea.symbol);
    // Otherwise, the call would come true at once.
    const isAhead = !price || (idea.direction === 'bull' ? idea.target > price : idea.target < price);
    need(isAhead, 'target_side');
    const posted = await call.one<{ id: number }>`insert into price_calls
        (player, at, symbol, direction, target, price, timeframe, note, picture)
      values (${me.id}, ${call.now}, ${idea.symbol}, ${idea.direction}, ${idea.target}, ${price}, ${idea.timeframe},
        ${note || null}, ${picture})
      on conflict do nothing returning id`;
    need(posted, 'not_yours');
    await countForRace(call, me.id, { isHere: true });
    await giveXp(call, me, { source: 'price call', occasion: String(posted.id), xp: XP.priceCall });
  },
};

async function needPace(call: Call, player: string) {
  const recent = await call.all<{ at: Date }>`select at from price_calls
    where player = ${player} and at > ${new Date(call.now.getTime() - DAY)} order by at desc`;
  const today = recent.filter(({ at }) => dayOf(at) === dayOf(call.now));
  need(today.length < CALL_RATE_LIMIT.aDay, 'daily_limit');
  const [last] = recent;
  need(
    !last || call.now.getTime() - last.at.getTime() >= 60_000 * CALL_RATE_LIMIT.minutesBetween,
    'slow_down',
  );
}

async function priceOf(call: Call, symbol: string) {
  const found = await call.one<{ price: number | null }>`select price_for_calls(${symbol}) as price`;
  return found?.price ?? null;
}
