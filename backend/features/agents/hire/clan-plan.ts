/** Picks the block around Downtown that a player's clan should defend or attack this week. */
import { GATES } from '../../../../records/clans/own-clan.ts';
import type { Case } from './case.ts';

/** The largest lead that can be caught up within a week, as a fraction of the leader's influence. */
const MAX_LEAD = 1 / 3;

interface BlockInfluence {
  block: number;
  clan: number;
  influence: number;
}

export async function clanPlan({ call, me }: Case) {
  if (!me.clan) return { notes: [{ about: 'noClan' }] };
  const all = await call.all<BlockInfluence>`select block, clan, influence from war_influence
    order by influence desc, clan`;
  const blocks = [...GATES].map(([block, name]) => {
    const clans = all.filter((each) => each.block === block);
    const own = clans.find(({ clan }) => clan === me.clan)?.influence ?? 0;
    const others = clans.find(({ clan }) => clan !== me.clan)?.influence ?? 0;
    return { block: `The ${name}`, own, others, apart: Math.abs(own - others) };
  });
  const close = blocks
    .filter(({ own, others, apart }) => own && others && apart <= MAX_LEAD * Math.max(own, others))
    .sort((one, other) => one.apart - other.apart)[0];
  if (!close) return { clan: { about: 'quiet' as const } };
  const { block, own, others, apart } = close;
  return {
    clan:
      own > others
        ? { about: 'defend' as const, block, lead: Math.ceil(apart) }
        : { about: 'attack' as const, block, missing: Math.ceil(apart) + 1 },
  };
}
