/** The chat in public channels and hotel rooms. */
import {
  type ChatChannel,
  type ChatNews,
  EMOTES,
  isChannel,
  MAX_CHAT_LENGTH,
  mapOf,
  REPORTS_TO_HIDE,
  roomOf,
} from '../../../records/players/chat.ts';
import { DAY } from '../../../records/time.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { answerInChannel } from '../../city/neighbours/out-and-about/answers.ts';
import { waveBack } from '../../city/neighbours/out-and-about/waves.ts';
import { roomWith } from '../../city/talk/hotel-guests.ts';
import { addLine, linesAfter } from '../../city/talk/lines.ts';
import { countOnline } from '../../city/talk/online.ts';
import { amount, type Call, need, oneOf, type Player, reads, talk, text } from '../../define.ts';
import { faultIn, hasLink, LIMITS, oneLine, withoutLinksTo } from './chat/manners.ts';
import { reportedByPersons } from './chat/muting.ts';
import { needBelowRateLimit } from './chat/rate-limit.ts';

/** After this time, a player can repeat a message. */
const REPEAT_AFTER_MS = 600_000;

export const empire_chat_list = reads(
  { p_channel: text, p_after: amount },
  async (call, { p_channel, p_after }): Promise<ChatNews> => {
    need(isChannel(p_channel), 'bad_channel');
    const me = await call.signedInPlayer();
    return {
      online: await countOnline(call, mapOf(p_channel), me),
      msgs: await linesAfter(call, p_channel, p_after, me),
    };
  },
);

export const empire_chat_send = talk(
  { p_channel: text, p_body: text, p_kind: oneOf('msg', 'emote') },
  async (call, { p_channel, p_body, p_kind: kind }, { siteAddress }) => {
    const me = await call.me();
    const channel = await channelFor(call, me, p_channel);
    const body = kind === 'msg' ? oneLine(p_body) : p_body;
    if (kind === 'emote') need(EMOTES.includes(body), 'bad_emote');
    else {
      need(body.length <= MAX_CHAT_LENGTH && faultIn(body) !== 'bad_message', 'bad_text');
      need(!hasLink(withoutLinksTo(siteAddress, body)), 'no_links');
    }
    await needBelowChatLimit(call, me, kind === 'msg' ? body : null);
    const id = await addLine(call, me, { channel, kind, body });
    if (kind === 'msg') await recordAction(call, me, 'chat');
    return { id };
  },
  async (call, { p_channel, p_body, p_kind: kind }) => {
    const me = await call.me();
    const channel = await channelFor(call, me, p_channel);
    await (kind === 'msg'
      ? answerInChannel(call, channel, me, oneLine(p_body))
      : waveBack(call, channel, p_body));
  },
);

/** All players can write in public channels. In a hotel room, only its guests can. */
async function channelFor(call: Call, player: Player, channel: string): Promise<ChatChannel> {
  const room = roomOf(channel);
  if (room && (await roomWith(call, player)) === room) return `r_${room}`;
  need(isChannel(channel), 'bad_channel');
  return channel;
}

/** Refuses players who write too much, repeat themselves, or had too many messages hidden. */
async function needBelowChatLimit(call: Call, me: Player, body: string | null) {
  const recent = await call.all<{ at: Date; kind: string; body: string; hidden: boolean }>`
    select at, kind, body, hidden from chat_lines
    where player = ${me.id} and at > ${new Date(call.now.getTime() - DAY)} order by id desc limit 500`;
  need(recent.filter(({ hidden }) => hidden).length < LIMITS.hiddenPerDay, 'muted');
  needBelowRateLimit(call.now, recent);
  const last = recent.find(({ kind }) => kind === 'msg');
  const isAgain = body !== null && last?.body.toLowerCase() === body.toLowerCase();
  need(!isAgain || !last || call.now.getTime() - last.at.getTime() > REPEAT_AFTER_MS, 'same_text');
}

export const empire_chat_report = talk({ p_id: amount }, async (call, { p_id }) => {
  const me = await call.me();
  const line = await call.one<{ player: string }>`select player from chat_lines
    where id = ${p_id} and at <= ${call.now}`;
  need(line, 'no_message');
  need(line.player !== me.id, 'own_message');
  // Otherwise, a few accounts could silence everyone.
  const reported = await call.one<{ count: number }>`select count(*) from chat_line_reports
    where player = ${me.id} and at > ${new Date(call.now.getTime() - DAY)}`;
  need(reported && reported.count < LIMITS.reportsPerDay, 'report_limit');
  await call.all`insert into chat_line_reports (line, player, at) values (${p_id}, ${me.id}, ${call.now})
    on conflict do nothing`;
  const reports = await call.all<{
    player: string;
  }>`select player from chat_line_reports where line = ${p_id}`;
  if (await reportedByPersons(call, reports, REPORTS_TO_HIDE.city))
    await call.all`update chat_lines set hidden = true where id = ${p_id}`;
  return true;
});
