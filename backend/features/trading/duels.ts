/** Two traders compare their results of a week at the trading desk. */
import { HOUR } from '../../../records/time.ts';
import { MAX_DUELS } from '../../../records/trading/desk.ts';
import { dateOf, startOfWeek } from '../../../records/week.ts';
import { hasBlocked } from '../../city/players/contacts.ts';
import { meOnX } from '../../city/players/on-x.ts';
import { recordRefusal, recordRequest } from '../../city/players/request-limits.ts';
import { bool, type Call, int, need, type Player, proc, text } from '../../define.ts';
import { notifyAtDesk } from './create/news.ts';

/** Later duels would end before they could be played. */
const MIN_DURATION_MS = HOUR;

/** The week for a duel that begins now, or null during its last hour. */
function duelWeek({ now }: Call) {
  const week = dateOf(startOfWeek(now));
  return week === dateOf(startOfWeek(new Date(now.getTime() + MIN_DURATION_MS))) ? week : null;
}

/** Challenges a trader for this week. The @ before the name is optional. */
export const duel_create = proc({ p_opponent: text }, async (call, { p_opponent }) => {
  const me = await meOnX(call);
  const week = duelWeek(call);
  need(week && (await call.one`select week from desk_weeks where week = ${week}`), 'no_round');
  const key = p_opponent.trim().replace(/^@?/, '@').toLowerCase();
  const other = await call.one<Player>`select players.* from players join accounts on accounts.id = account
    where handle_key = ${key} and kind = 'x'`;
  need(other?.id !== me.id, 'self_duel');
  need(other && !(await hasBlocked(call, other, me)), 'no_trader');
  need((await openDuels(call, me, week)) < MAX_DUELS, 'too_many_duels');
  await recordRequest(call, { kind: 'for a duel', asker: me.id, asked: other.id });
  await call.all`insert into duels (week, challenger, challenged) values (${week}, ${me.id}, ${other.id})`;
  await notifyAtDesk(call, [{ player: other.id, kind: 'challenge', about: me.handle, points: null }]);
  return true;
});

/** Accepts or declines a challenge, while there is time to play it. */
export const duel_respond = proc({ p_id: int, p_accept: bool }, async (call, { p_id, p_accept }) => {
  const me = await meOnX(call);
  const answered = await call.one<{
    challenger: string;
  }>`update duels set status = ${p_accept ? 'active' : 'declined'}
    where id = ${p_id} and challenged = ${me.id} and status = 'pending' and week = ${duelWeek(call)}
    returning challenger`;
  need(answered, 'duel_over');
  if (!p_accept) await recordRefusal(call, { kind: 'for a duel', asker: answered.challenger, asked: me.id });
  return true;
});

async function openDuels(call: Call, { id }: Player, week: string) {
  const found = await call.all`select id from duels
    where challenger = ${id} and week = ${week} and status in ('pending', 'active')`;
  return found.length;
}
