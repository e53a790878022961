import type { HqAgent, TaskResult } from '../../../../records/agents/hire.ts';
import { get } from '../../../core/backend.ts';
import { callEdgeFunction } from '../../../shared/edge.ts';

export type HqTab = 'zezo' | 'all' | 'res' | 'office';

const LIST = 'agents_public?select=*&order=official.desc,done.desc,created_at.desc&limit=200';
const MAX_AGE_MS = 60_000;

export const AG = {
  list: null as HqAgent[] | null,
  at: 0,
  /** Null until the player chooses one. The screen then opens with new results, if there are any. */
  tab: null as HqTab | null,
  /** Results by the `ref` of their task. */
  res: new Map<string, TaskResult>(),
};

/** Returns the agents for hire. If the request fails, returns the last list. */
export async function agList() {
  if (AG.list && Date.now() - AG.at < MAX_AGE_MS) return AG.list;
  const list = await get<HqAgent[]>(LIST).catch(() => null);
  if (list) Object.assign(AG, { list, at: Date.now() });
  return AG.list ?? [];
}

/** Finds an agent, also beyond the 200 that `agList` returns. */
export async function findAgent(slug: string) {
  const listed = (await agList()).find((each) => each.slug === slug);
  if (listed) return listed;
  const [found] = await get<HqAgent[]>(`agents_public?select=*&slug=eq.${encodeURIComponent(slug)}`).catch(
    () => [],
  );
  return found;
}

/** Calls the `agents` edge function. Throws the code of a refusal. */
export async function agApi<Answer>(action: string, data: object): Promise<Answer> {
  const answer = await callEdgeFunction<Answer & { error?: string; status?: string }>('agents', {
    action,
    data,
  });
  if (answer.error && !answer.status) throw new Error(answer.error);
  return answer;
}

/** Returns "$1" or "$2.50". */
export function price({ price_usd }: HqAgent) {
  return `$${price_usd % 1 ? price_usd.toFixed(2) : price_usd}`;
}
