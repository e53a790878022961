/** Suggests the job that makes the scarcest good to a player's agents. */
import type { JobKey } from '../../../../records/agents/work.ts';
import type { Note } from '../../../city/agents/letter.ts';
import { goods, recipes } from '../../../content/agents/work.ts';
import { pricesNow } from '../work/prices.ts';
import type { Case } from './case.ts';

interface Worker {
  name: string;
  job: JobKey | null;
}

export async function jobAdvice({ call, me }: Case) {
  const prices = await pricesNow(call);
  const scarce = Object.entries(recipes).flatMap(([job, jobRecipes]) =>
    jobRecipes.map(({ makes }) => ({ job, makes, rise: prices[makes] / goods[makes].usual - 1 })),
  );
  const [best] = scarce.sort((one, other) => other.rise - one.rise);
  if (!best) return {};
  const { job, makes, rise } = best;
  const good = goods[makes].name;
  const words = { good, job, price: Math.round(prices[makes]), more: Math.max(0, Math.round(100 * rise)) };
  const agents = await call.all<Worker>`select name, job from agents left join agent_jobs on agent = id
    where owner = ${me.id} order by id`;
  const notes = agents.map(({ name, job: own }): Note => {
    const about = own === job ? 'goodJob' : isMaker(own) ? 'job' : 'otherJob';
    return { about, agent: name, ...words };
  });
  return { notes: notes.length ? notes : [{ about: 'noAgent', ...words }] };
}

/** Rent collectors and stock traders earn well already, so they aren't advised to change jobs. */
function isMaker(job: JobKey | null) {
  return job === null || Object.hasOwn(recipes, job) || job === 'grocer';
}
