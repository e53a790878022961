/** The war for the blocks around Downtown. The clan that builds the most in a block holds it for a week. */
import { GATES } from '../../../records/clans/own-clan.ts';
import { WAR } from '../../../records/plots.ts';
import { WEEK } from '../../../records/time.ts';
import { type Influence, influenceBetween, influenceLeft } from '../../city/clans/war-influence.ts';
import { addNews } from '../../city/hall/news.ts';
import { type Closing, resultsShownUntil, weekBegan } from '../../city/hall/week.ts';
import { inform } from '../../city/players/notices.ts';
import { type Call, every, type Reading } from '../../define.ts';

/** Each clan's influence at the end of the week if nothing else happens, highest first. */
async function influences(call: Reading, began: Date): Promise<Influence[]> {
  const built = await influenceBetween(call, began, new Date(began.getTime() + WEEK));
  const sums = new Map<string, Influence>();
  for (const { block, clan, influence } of [...built, ...(await influenceLeft(call, began))]) {
    const sum = sums.get(`${block} ${clan}`) ?? { block, clan, influence: 0 };
    sum.influence += influence;
    sums.set(`${block} ${clan}`, sum);
  }
  return [...sums.values()].filter((sum) => sum.influence).sort((a, b) => b.influence - a.influence);
}

async function count(call: Call) {
  const now = await influences(call, weekBegan(call.now));
  const stored = await call.all<Influence>`select block, clan, influence from war_influence
    order by influence desc, clan, block`;
  // Pages read the table again after each write.
  if (JSON.stringify(now) === JSON.stringify(stored)) return;
  await call.all`delete from war_influence`;
  await call.insert('war_influence', now);
}

/** Updates the standings that pages show. */
export const warCount = every(60, count);

/** Gives each block to the clan that has built the most there, if any. */
export const handOverBlocks: Closing = async (call, { began, ended }) => {
  if (ended < weekBegan(call.now)) return;
  const all = await influences(call, began);
  await call.all`delete from war_control`;
  for (const block of WAR) {
    const first = all.find((one) => one.block === block);
    if (!first) continue;
    await call.all`insert into war_control values (${block}, ${first.clan})`;
    const clan = await call.one<{ tag: string }>`select tag from clans where id = ${first.clan}`;
    const middle = { x: 8 * (block % 9) + 3, y: 8 * Math.floor(block / 9) + 3 };
    await addNews(call, 'district', { tag: clan?.tag ?? '', district: `the ${GATES.get(block)}` }, middle);
    const members = await call.all<{ id: string }>`select id from players where clan = ${first.clan}`;
    await inform(
      call,
      members.map(({ id }) => id),
      {
        about: `war for ${block}`,
        text: `🏰 Your clan holds the ${GATES.get(block)} this week`,
        screen: 'clan',
        until: resultsShownUntil(ended),
      },
    );
  }
  await count(call);
};
