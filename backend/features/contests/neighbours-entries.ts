/** AI players enter the build contest, so that there is something to vote for. They win nothing. */
import { HOUR, WEEK } from '../../../records/time.ts';
import { dateOf, startOfWeek } from '../../../records/week.ts';
import { every } from '../../define.ts';

const ENTRIES_PER_WEEK = 6;
/** Hours between two entries. */
const HOURS_BETWEEN = 10;

/** AI players take turns, each with one work. Works that belong to players are left out. */
export const neighboursEnter = every(HOUR / 1000, async (call) => {
  const monday = startOfWeek(call.now);
  const works = await call.all<{
    id: number;
    player: string;
    name: string;
    picture: string;
    isIn: boolean;
  }>`select distinct on (creator) creations.id, creator as player, creations.name, creations.picture,
      exists (select from contest_entries where week = ${dateOf(monday)} and player = creator) as "isIn"
    from creations join players on players.id = creator
    where is_neighbour and deleted_at is null
      and not exists (select from tokens join wallets on address = holder
        where contract = 'creations' and tokens.token = creations.token)
      and not exists (select from contest_entries where week = ${dateOf(monday)} and work = creations.id and player <> creator)
    order by creator, creations.id`;
  const entered = works.filter(({ isIn }) => isIn).length;
  const hours = (call.now.getTime() - monday.getTime()) / HOUR;
  if (entered >= ENTRIES_PER_WEEK || hours < entered * HOURS_BETWEEN) return;
  const first = (monday.getTime() / WEEK) * ENTRIES_PER_WEEK;
  const next = works[Math.floor(first + entered) % works.length];
  if (!next || next.isIn) return;
  const { isIn: _, id: work, ...entry } = next;
  await call.insert('contest_entries', [{ ...entry, work, week: dateOf(monday), entered_at: call.now }]);
});
