/** Players' predictions, one per stock and week. */
import { XP } from '../../../../records/players/experience.ts';
import { earlyBird, type Prediction } from '../../../../records/trading/predictions.ts';
import { hashed } from '../../../call.ts';
import { countForRace } from '../../../city/contests/race.ts';
import {
  bool,
  handle,
  int,
  type Kind,
  need,
  oneOf,
  optional,
  type Player,
  proc,
  reads,
  text,
} from '../../../define.ts';
import { giveXp } from '../../players/levels/experience.ts';
import { above0 } from '../desk/trading.ts';

const leverage: Kind<number> = (value): value is number => value === 1 || value === 2 || value === 3;

export const insert_vobble_predictions = proc(
  {
    round_id: int,
    symbol: text,
    handle: optional(handle),
    device: optional(text),
    direction: oneOf('long', 'short'),
    leverage,
    target: above0,
    high_target: optional(above0),
    low_target: optional(above0),
    top_pick: bool,
  },
  async (call, { round_id: round, symbol, handle, device, top_pick, ...expected }, { vobbleOff }) => {
    need(!vobbleOff, 'games_off');
    const { target, high_target: high, low_target: low } = expected;
    need(high === null || low === null || high >= low, 'bad_range');
    const me = await call.player(handle, device);
    const week = await call.one<{ monday: string; opens_at: Date }>`select week::text as monday, opens_at
      from prediction_stocks join prediction_rounds using (round) join race_rounds on id = round
      where round = ${round} and symbol = ${symbol}`;
    need(week, 'bad_symbol');
    need(call.now < week.opens_at, 'picks_closed');
    const earlier = await call.all<{
      symbol: string;
      top_pick: boolean;
    }>`select symbol, top_pick from predictions
      where player = ${me.id} and round = ${round}`;
    need(!earlier.some((one) => one.symbol === symbol), 'duplicate_pick');
    need(!top_pick || !earlier.some((one) => one.top_pick), 'top_pick_used');
    const mult = earlyBird(week.monday, week.opens_at, call.now);
    const created = await call.one`insert into predictions
        (player, round, symbol, at, direction, leverage, target, high_target, low_target, top_pick, mult)
      values (${me.id}, ${round}, ${symbol}, ${call.now}, ${expected.direction}, ${expected.leverage}, ${target},
        ${high}, ${low}, ${top_pick}, ${mult})
      on conflict do nothing returning symbol`;
    need(created, 'duplicate_pick');
    await countForRace(call, me.id, { isHere: true });
    await giveXp(call, me, { source: 'prediction', occasion: `${week.monday} ${symbol}`, xp: XP.prediction });
  },
);

/** The player's predictions for a week, from any device. Others can't see them before the week is over. */
export const my_predictions = reads(
  { p_round: int, p_handle: optional(handle), p_device: optional(text) },
  async (call, { p_round, p_handle, p_device }) => {
    const guest = () =>
      call.one<Player>`select * from players where handle_key = ${p_handle?.toLowerCase()} and account is null
        and device = ${hashed(p_device ?? '')}`;
    const me = (await call.signedInPlayer()) ?? (await guest());
    return call.all<Prediction>`select symbol, direction, leverage, target, high_target, low_target, top_pick, mult
      from predictions where player = ${me?.id ?? ''} and round = ${p_round} order by symbol`;
  },
);
