import type { ChatChannel, ChatMessage } from '../../../records/players/chat.ts';
import type { Call, Player, Reading } from '../../define.ts';
import { empireOf } from '../empire.ts';
import { nameStyle } from './name-style.ts';

const MAX_SHOWN = { talk: 80, effects: 40 };
/** Emotes and fireworks are only shown for a minute. */
const EFFECT_DURATION_MS = 60_000;
/** Milliseconds that lines may be late if a server's clock is behind. */
const MAX_DELAY_MS = 10_000;

interface NewLine extends Pick<ChatMessage, 'kind'> {
  channel: ChatChannel;
  body: string;
}

/** With `at` in the future, the line stays hidden until then. */
export async function addLine(call: Call, player: Player, { channel, kind, body }: NewLine, at = call.now) {
  const { level } = await empireOf(call, player);
  const style = await nameStyle(call, player);
  const line = await call.one<{ id: number }>`
    insert into chat_lines (id, channel, player, kind, body, at, level, style)
    values (${idAt(at)}::bigint + nextval('chat_lines_order') % 1000,
      ${channel}, ${player.id}, ${kind}, ${body}, ${at}, ${level}, ${style}) returning id`;
  return line?.id ?? 0;
}

/** Repeats the last lines before `after`, as others may have arrived late in between. Pages skip ids that they know. */
export function linesAfter(call: Reading, channel: ChatChannel, after: number, reader?: Player) {
  const from = Math.min(after, idAt(call.now) - MAX_DELAY_MS * 1000);
  const firstEffect = Math.max(from, idAt(call.now) - EFFECT_DURATION_MS * 1000);
  return call.all<ChatMessage>`
    with heard as not materialized (
      select * from chat_lines where channel = ${channel} and id > ${from} and id <> ${after} and at <= ${call.now}
        and not hidden
        and player not in (select blocked from blocks where blocks.player = ${reader?.id})
    ), shown as (
      (select * from heard where kind = 'msg' order by id desc limit ${MAX_SHOWN.talk})
      union all
      (select * from heard where kind <> 'msg' and id > ${firstEffect} order by id desc limit ${MAX_SHOWN.effects})
    )
    select shown.id, kind, handle as h, style as s, level as lv, body as t, at,
      player is not distinct from ${reader?.id} as mine
    from shown join players on players.id = player order by shown.id`;
}

/** Lines of the last minute have greater ids. */
export function aMinuteAgo({ now }: Reading) {
  return idAt(new Date(now.getTime() - 60_000));
}

function idAt(time: Date) {
  return time.getTime() * 1000;
}
