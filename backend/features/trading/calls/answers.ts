/** Players agree with price calls, or report them. */
import { isEstablished, votersAmong } from '../../../city/hall/persons.ts';
import { type Call, handle, int, need, optional, proc, text } from '../../../define.ts';

const REPORTS_TO_HIDE = 3;

/** Guests are identified by their device, which can only agree once, under any name. */
export const insert_brainstorm_fires = proc(
  { idea_id: int, handle: optional(handle), voter: optional(text) },
  async (call, { idea_id, handle, voter }, { vobbleOff }) => {
    need(!vobbleOff, 'games_off');
    const me = await call.player(handle, voter);
    await needOthersCall(call, idea_id, me.id);
    await call.all`with fired as (
        insert into price_call_fires
        select ${idea_id}, id from players me where id = ${me.id} and not exists (
          select from price_call_fires join players on id = player where call = ${idea_id} and device = me.device
        )
        on conflict do nothing returning call
      )
      update price_calls set fires = fires + 1 from fired where id = call`;
  },
);

/** Reports by new accounts don't count. */
export const insert_brainstorm_reports = proc(
  { idea_id: int, handle: optional(handle), reporter: optional(text) },
  async (call, { idea_id, handle, reporter }, { vobbleOff }) => {
    need(!vobbleOff, 'games_off');
    const me = await call.player(handle, reporter);
    await needOthersCall(call, idea_id, me.id);
    if (!(await isEstablished(call, me))) return;
    await call.all`insert into price_call_reports values (${idea_id}, ${me.id}) on conflict do nothing`;
    const reports = await call.all<{ player: string }>`select player from price_call_reports
      where call = ${idea_id}`;
    const players = reports.map(({ player }) => player);
    if ((await votersAmong(call, players)).length < REPORTS_TO_HIDE) return;
    await call.all`update price_calls set hidden_at = ${call.now} where id = ${idea_id}`;
  },
);

async function needOthersCall(call: Call, idea: number, me: string) {
  const priceCall = await call.one<{ player: string }>`select player from price_calls
    where id = ${idea} and hidden_at is null`;
  need(priceCall, 'call_gone');
  need(priceCall.player !== me, 'own_call');
}
