/*
 * Reads the open questions, the latest answers and the player's votes side by side, and merges
 * them into one list of open questions. Without a name, the two requests about the player are
 * skipped and count as empty.
 */
import type { Question, Vote } from '../../../../records/trading/create.ts';
import { get } from '../../../core/backend.ts';
import { withOwn } from '../../../core/with-own.ts';
import { keyOf } from '../desk/account.ts';

/** What is asked, the next to be answered first, what was answered lately, and how a player has voted. */
export async function readQuestions(name?: string) {
  const feed = 'q_feed?select=*&resolved_at';
  const own = `handle_key=eq.${keyOf(name ?? '')}`;
  const [next, theirs, answered, votes] = await Promise.all([
    get<Question[]>(`${feed}=is.null&order=resolve_at&limit=30`),
    name ? get<Question[]>(`${feed}=is.null&${own}`) : [],
    get<Question[]>(`${feed}=not.is.null&order=resolved_at.desc&limit=12`),
    name ? get<Vote[]>(`q_votes?select=question_id,side,stake,payout&${own}&order=question_id.desc`) : [],
  ]);
  // A payout of null is a vote still waiting; 0 is a settled one. These questions may be beyond
  // the first 30, so withOwn gets their ids.
  const waiting = votes.flatMap(({ question_id, payout }) => (payout === null ? question_id : []));
  const all = await withOwn('q_feed', 'id', [...next, ...theirs, ...answered], waiting);
  // The Map drops duplicates, such as the player's own question among the next ones.
  const open = new Map(all.flatMap((question) => (question.resolved_at ? [] : [[question.id, question]])));
  const asked = [...open.values()].sort(
    (one, other) => Date.parse(one.resolve_at) - Date.parse(other.resolve_at),
  );
  return { asked, answered, votes };
}
