import { dayOf } from '../../../../records/day.ts';
import { REPORTS_TO_HIDE } from '../../../../records/players/chat.ts';
import { DAY } from '../../../../records/time.ts';
import { recordAction, recordSideEffect } from '../../../city/earning/doings.ts';
import { type Call, int, need, proc, Refused, text } from '../../../define.ts';
import { faultIn, LIMITS, tidy } from './manners.ts';
import { reportedByPersons } from './muting.ts';
import { say } from './say.ts';

const secondsBetween = 5;
const messagesPerDay = 100;

/** The caller. Only players with an X account can write here. */
async function speaker(call: Call) {
  const account = await call.account().catch((failure) => {
    throw failure.code === 'not_signed_in' ? new Refused('x_only') : failure;
  });
  need(account.kind === 'x', 'x_only');
  return call.me();
}

export const chat_post = proc({ p_body: text }, async (call, { p_body }) => {
  const me = await speaker(call);
  const body = tidy(p_body);
  const fault = faultIn(body);
  need(!fault, fault);
  const written = await call.all<{ at: Date; body: string; hidden: boolean }>`select at, body, hidden
    from chat_messages where player = ${me.id} and at > ${new Date(call.now.getTime() - DAY)}
    order by id desc`;
  const today = written.filter(({ at }) => dayOf(at) === dayOf(call.now));
  need(today.filter(({ hidden }) => hidden).length < LIMITS.hiddenPerDay, 'muted');
  need(today.length < messagesPerDay, 'daily_limit');
  const [last] = written;
  const seconds = last ? (call.now.getTime() - last.at.getTime()) / 1000 : Number.POSITIVE_INFINITY;
  need(seconds >= secondsBetween, 'slow_down');
  need(seconds > 600 || last?.body.toLowerCase() !== body.toLowerCase(), 'duplicate');
  await say(call, me, body);
  await recordAction(call, me, 'postInHerdChat');
  await recordSideEffect(call, me, 'chat');
});

export const chat_report = proc({ p_id: int }, async (call, { p_id }) => {
  const me = await speaker(call);
  const message = await call.one<{ player: string }>`select player from chat_messages where id = ${p_id}`;
  need(message, 'no_message');
  need(message.player !== me.id, 'own_message');
  // Otherwise, two accounts could silence everyone.
  const reported = await call.one<{ count: number }>`select count(*)::int from chat_reports
    where player = ${me.id} and at > ${new Date(call.now.getTime() - DAY)}`;
  need(reported && reported.count < LIMITS.reportsPerDay, 'daily_limit');
  await call.one`insert into chat_reports (message, player, at) values (${p_id}, ${me.id}, ${call.now})
    on conflict do nothing`;
  const reports = await call.all<{ player: string }>`select player from chat_reports where message = ${p_id}`;
  if (await reportedByPersons(call, reports, REPORTS_TO_HIDE.herd))
    await call.all`update chat_messages set hidden = true where id = ${p_id}`;
});
