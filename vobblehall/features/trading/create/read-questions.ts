/*
 * Collects the questions and votes for one player in two rounds of requests. The second round
 * depends on the first, because only the votes tell which further questions are needed. If any
 * request fails, the whole read fails.
 */
import type { Question, Vote } from '../../../../records/trading/create.ts';
import { get } from '../../../core/backend.ts';
import { withOwnRows } from '../../../core/with-own.ts';
import { nameParameter } from '../desk/account.ts';

/**
 * Open questions by date, recent answers, and the player's votes. Always includes the player's own questions and votes.
 */
export async function readQuestions(name?: string) {
  const feed = 'q_feed?select=*';
  const lately = `${feed}&resolved_at=not.is.null&order=resolved_at.desc&limit=12`;
  const own = `handle_key=eq.${nameParameter(name ?? '')}`;
  // Without a name, the two requests for own rows are replaced by empty lists.
  const [next, ownQuestions, answered, votes] = await Promise.all([
    get<Question[]>(`${feed}&resolved_at=is.null&order=resolve_at&limit=30`),
    name ? get<Question[]>(`${feed}&${own}&order=resolve_at.desc&limit=12`) : [],
    get<Question[]>(lately),
    name ? get<Vote[]>(`q_votes?select=question_id,side,stake,payout&${own}&order=question_id.desc`) : [],
  ]);
  const waiting = votes.flatMap(({ question_id, payout }) => (payout === null ? question_id : []));
  // Votes arrive with the highest question id first, so the cut keeps the 100 highest ids.
  const paid = votes.flatMap(({ question_id, payout }) => (payout === null ? [] : question_id)).slice(0, 100);
  // The repeated request keeps the limit of 12, so it adds the latest 12 answers among the paid
  // votes. Later rows replace earlier ones with the same id below, so the order here matters.
  const found = await Promise.all([
    withOwnRows('q_feed', 'id', [...next, ...ownQuestions, ...answered], waiting),
    paid.length ? get<Question[]>(`${lately}&id=in.(${paid})`) : [],
  ]);
  // A question that was answered between two requests appears twice.
  const all = [...new Map(found.flat().map((question) => [question.id, question])).values()];
  const timeOf = (time: string | null) => Date.parse(time ?? '');
  return {
    asked: all
      .filter(({ resolved_at }) => !resolved_at)
      .sort((one, other) => timeOf(one.resolve_at) - timeOf(other.resolve_at)),
    answered: all
      .filter(({ resolved_at }) => resolved_at)
      .sort((one, other) => timeOf(other.resolved_at) - timeOf(one.resolved_at)),
    votes,
  };
}
