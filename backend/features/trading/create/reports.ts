/** People say that a company is spam or a scam. What was put into it goes back to its owners. */
import { voicesAmong } from '../../../city/hall/persons.ts';
import { tryInSavepoint } from '../../../database/batches.ts';
import { type Call, everyRound, int, need, proc } from '../../../define.ts';
import { payOwners, tellAtDesk } from './news.ts';
import { ventureOf } from './shares.ts';

/** So many people hide a company. */
const REPORTS = 3;

/** Tells whether the player's reports count already. */
export const ipo_report = proc({ p_id: int }, async (call, { p_id }, { vobbleOff }) => {
  need(!vobbleOff, 'games_off');
  const me = await call.me();
  await ventureOf(call, p_id, 'ipo');
  await call.all`insert into venture_reports values (${p_id}, ${me.id}) on conflict do nothing`;
  const persons = await reportedBy(call, p_id);
  if (persons.length >= REPORTS) await hide(call, p_id);
  return { counts: persons.includes(me.id) };
});

/** Newcomers count after some days for what they have reported since. */
export const reportedByNow = everyRound(86_400, async ({ settings, atomic }) => {
  if (settings.vobbleOff) return;
  await atomic(async (call) => {
    const reported = await call.all<{
      id: number;
    }>`select id from ventures join venture_reports on venture = id
      where not is_hidden group by id having count(*) >= ${REPORTS}`;
    for (const { id } of reported)
      if ((await reportedBy(call, id)).length >= REPORTS)
        await tryInSavepoint(call, `hide company ${id}`, () => hide(call, id));
  });
});

/** The people of their own who have reported a company. */
async function reportedBy(call: Call, id: number) {
  const reports = await call.all<{
    player: string;
  }>`select player from venture_reports where venture = ${id}`;
  return voicesAmong(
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
  const gone = { kind: 'shares', about: ticker } as const;
  await payOwners(call, gone, shares);
  await tellAtDesk(call, [{ ...gone, player: maker, points: null }]);
  await call.all`update ventures set is_hidden = true, sold = 0 where id = ${id}`;
}
