/** Players report companies as spam or scams. The owners of a hidden company get their points back. */
import { LIMITS } from '../../../../records/trading/create.ts';
import { votersAmong } from '../../../city/hall/persons.ts';
import { tryInSavepoint } from '../../../database/batches.ts';
import { type Call, everyWithContext, int, need, proc } from '../../../define.ts';
import { notifyAtDesk, payOwners } from './news.ts';
import { ventureOf } from './shares.ts';

/** Returns whether the player's reports count yet. */
export const ipo_report = proc({ p_id: int }, async (call, { p_id }, { vobbleOff }) => {
  need(!vobbleOff, 'games_off');
  const me = await call.me();
  await ventureOf(call, p_id, 'ipo');
  await call.all`insert into venture_reports values (${p_id}, ${me.id}) on conflict do nothing`;
  const persons = await reportedBy(call, p_id);
  if (persons.length >= LIMITS.reports) await hide(call, p_id);
  return { counts: persons.includes(me.id) };
});

/** After some days, new players count for what they have already reported. */
export const reportedByNow = everyWithContext(86_400, async ({ settings, atomic }) => {
  if (settings.vobbleOff) return;
  await atomic(async (call) => {
    const reported = await call.all<{
      id: number;
    }>`select id from ventures join venture_reports on venture = id
      where not is_hidden group by id having count(*) >= ${LIMITS.reports}`;
    for (const { id } of reported)
      if ((await reportedBy(call, id)).length >= LIMITS.reports)
        await tryInSavepoint(call, `hide company ${id}`, () => hide(call, id));
  });
});

/** The players whose reports count. New accounts don't, and players who share a home count once. */
async function reportedBy(call: Call, id: number) {
  const reports = await call.all<{
    player: string;
  }>`select player from venture_reports where venture = ${id}`;
  return votersAmong(
    call,
    reports.map(({ player }) => player),
  );
}

async function hide(call: Call, id: number) {
  const { ticker, sold, maker } = await ventureOf(call, id);
  const holders = await call.all<{ player: string; cost: number }>`delete from venture_shares
    where venture = ${id} returning player, cost`;
  const all = holders.reduce((sum, { cost }) => sum + cost, 0);
  const paid = sold * (1 + sold / 2000);
  const shares = holders.map(({ player, cost }) => ({ player, cost, worth: (paid * cost) / all }));
  const subject = { kind: 'shares', about: ticker } as const;
  await payOwners(call, subject, shares);
  await notifyAtDesk(call, [{ ...subject, player: maker, points: null }]);
  await call.all`update ventures set is_hidden = true, sold = 0 where id = ${id}`;
}
