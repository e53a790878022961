/** AI players wave on the maps, so that players who wave get an answer. */

import type { ChatChannel } from '../../../../records/players/chat.ts';
import { EMOTES } from '../../../../records/players/chat.ts';
import { type Call, every } from '../../../define.ts';
import { type Dice, diceOf, pick, shuffled } from '../../founding/dice.ts';
import { addLine } from '../../talk/lines.ts';
import { neighboursAt } from './in-hotel.ts';
import { mapsWithPlayers } from './out-and-about.ts';

/** Seconds until an AI player answers, and a pause in which they ignore other emotes. */
const ANSWER_SECONDS = { after: [2, 6], pause: 20 };
/** Minutes between waves on a map, on average. */
const WAVE_INTERVAL_MINUTES = 6;
const CHEERS = ['🎉', '👏', '❤️'];

export async function waveBack(call: Call, channel: ChatChannel, emote: string) {
  const since = new Date(call.now.getTime() - 1000 * ANSWER_SECONDS.pause);
  const answered = await call.one`select 1 from chat_lines join players on players.id = player
    where channel = ${channel} and kind = 'emote' and is_neighbour and at > ${since}`;
  if (!answered) await send(call, channel, [emote]);
}

/** AI players cheer at fireworks. */
export function cheer(call: Call, channel: ChatChannel) {
  return send(call, channel, CHEERS);
}

/** AI players also wave by themselves. */
export const neighbourWaves = every(60, async (call) => {
  const maps = await mapsWithPlayers(call);
  const dice = diceOf(call);
  for (const { world } of maps)
    if (dice() < 1 / WAVE_INTERVAL_MINUTES) await send(call, `m${world}`, [pick(EMOTES, dice)]);
});

/** Each emote comes from another AI player. */
async function send(call: Call, channel: ChatChannel, emotes: string[]) {
  const dice = diceOf(call);
  const about = shuffled(await neighboursAt(call, channel), dice);
  for (const body of emotes) {
    const aiPlayer = about.pop();
    if (aiPlayer) await addLine(call, aiPlayer, { channel, kind: 'emote', body }, soon(call, dice));
  }
}

function soon({ now }: Call, dice: Dice) {
  const [least = 0, most = 0] = ANSWER_SECONDS.after;
  return new Date(now.getTime() + 1000 * (least + (most - least) * dice()));
}
