/** Settles questions after the closing bell of their day. */
import { closingPrice } from '../../../city/stock-exchange/real-prices.ts';
import { tryAllOrEach, tryOrLog } from '../../../database/batches.ts';
import { type Call, everyWithContext, type ServerContext } from '../../../define.ts';
import { payOut } from '../desk/accounts.ts';
import { notifyAtDesk } from './news.ts';

/** Real exchanges publish their closing price some minutes later. */
const CLOSING_PRICE_DELAY_MS = 10 * 60_000;
/** Votes per transaction, so that others don't have to wait. */
const BATCH_SIZE = 25;

interface ClosedQuestion {
  id: number;
  symbol: string;
  resolve_at: Date;
}

export const answeredQuestions = everyWithContext(30, async (context) => {
  if (context.settings.vobbleOff) return;
  const delay = context.settings.stockPrices ? CLOSING_PRICE_DELAY_MS : 0;
  const closed = await context.atomic(
    (call) => call.all<ClosedQuestion>`select id, symbol, resolve_at from questions
      where resolved_at is null and resolve_at <= ${new Date(call.now.getTime() - delay)} order by resolve_at`,
  );
  for (const question of closed)
    await tryOrLog(`answer question ${question.id}`, settleQuestion(context, question));
  // Includes votes that were unpaid when the server stopped.
  const unpaid = await context.atomic(
    (call) => call.all<{ question: number }>`select distinct question from question_votes
      join questions on id = question where payout is null and resolved_at is not null`,
  );
  for (const { question } of unpaid) while (await context.atomic((call) => payNext(call, question)));
});

/** Uses the last price before the bell, no matter how late it runs. */
async function settleQuestion(
  { settings, atomic }: ServerContext,
  { id, symbol, resolve_at }: ClosedQuestion,
) {
  const closing = settings.stockPrices ? await closingPrice(settings, symbol, resolve_at) : undefined;
  await atomic(async (call) => {
    const asker = await call.one<{ player: string; hasVoted: boolean }>`update questions
      set resolved_at = ${call.now}, price_end = price,
        outcome = case dir when 'above' then price > level else price < level end
      from (select coalesce(${closing ?? null}::float, last_price_by(${symbol}, ${resolve_at})) as price) last
      where id = ${id} and resolved_at is null returning asker as player,
        exists (select from question_votes where question = id and player = asker) as "hasVoted"`;
    // Askers who have voted are notified when their vote is paid.
    if (asker && !asker.hasVoted)
      await notifyAtDesk(call, [{ player: asker.player, kind: 'question', about: symbol, points: null }]);
  });
}

interface Vote {
  player: string;
  symbol: string;
  cost: number;
  worth: number;
}

/** The winners share the points of the other side. If there are none, all players get their points back. */
async function payNext(call: Call, question: number) {
  const votes = await call.all<Vote>`select player, symbol, stake as cost, case
      when won = 0 then stake
      when side = outcome then stake * (1 + lost / won)
      else 0
    end as worth
    from question_votes join questions on id = question, lateral (
      select case when outcome then yes else no end as won,
        case when outcome then no + house_points(house, no, yes) else yes + house_points(house, yes, no) end as lost
    ) sides
    where question = ${question} and payout is null order by player limit ${BATCH_SIZE}`;
  if (!votes.length) return false;
  return tryAllOrEach(call, `pay a vote on question ${question}`, votes, (some) => pay(call, question, some));
}

async function pay(call: Call, question: number, votes: Vote[]) {
  const paid = await payOut(call, votes);
  const rows = votes.map(({ player }) => ({ player, payout: paid.get(player) ?? 0 }));
  await call.all`update question_votes set payout = paid.payout
    from json_to_recordset(${JSON.stringify(rows)}) as paid (player text, payout float)
    where question = ${question} and question_votes.player = paid.player`;
  await notifyAtDesk(
    call,
    votes.map(({ player, symbol: about, cost }) => ({
      player,
      kind: 'vote',
      about,
      points: (paid.get(player) ?? 0) - cost,
    })),
  );
}
