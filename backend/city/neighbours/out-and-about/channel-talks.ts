/** Conversations between AI players, so that the channels aren't empty. */
import type { ChatChannel } from '../../../../records/players/chat.ts';
import { mapOf } from '../../../../records/players/chat.ts';
import { MINUTE } from '../../../../records/time.ts';
import { presence } from '../../../content/neighbours/manners.ts';
import { helpTalks, mapTalks, plazaTalks, tradeTalks } from '../../../content/neighbours/talks.ts';
import { type Call, every, once } from '../../../define.ts';
import { type Dice, diceOf, pick, seededDice, shuffled } from '../../founding/dice.ts';
import { addLine } from '../../talk/lines.ts';
import { aiPlayersOnline, fillPublicPlaces, mapsWithPlayers } from './out-and-about.ts';

const OPEN_TO_ALL = ['plaza', 'trade', 'help'] as const;
const TALKS = { plaza: plazaTalks, trade: tradeTalks, help: helpTalks };

/** Two AI players start a conversation if the channel has been quiet for a while. */
async function talkIn(call: Call, channel: ChatChannel, dice: Dice) {
  const recent = await call.all<{ at: Date; body: string }>`select at, body from chat_lines
    where channel = ${channel} and kind = 'msg' order by id desc limit 30`;
  const [last] = recent;
  const [least = 0, most = 0] = presence.talksEvery;
  const pause = least + (most - least) * seededDice((last?.at.getTime() ?? 0) % 1_000_000)();
  if (last && call.now.getTime() - last.at.getTime() < pause * MINUTE) return;
  const world = mapOf(channel);
  const speakers = shuffled(await aiPlayersOnline(call, world), dice).slice(0, 2);
  const talks = world === null ? TALKS[channel as keyof typeof TALKS] : (mapTalks[world] ?? []);
  const fresh = talks.filter(([opening]) => !recent.some(({ body }) => body === opening));
  const talk = fresh.length && speakers.length > 1 ? pick(fresh, dice) : [];
  let time = call.now.getTime();
  for (const [index, body] of talk.entries()) {
    const speaker = speakers[index % 2];
    if (speaker) await addLine(call, speaker, { channel, kind: 'msg', body }, new Date(time));
    const [soonest = 0, latest = 0] = presence.answersAfter;
    time += 1000 * (soonest + ((latest - soonest) / 2) * dice());
  }
}

/** AI players only talk in channels that a player can read now. */
export const channelTalks = every(60, async (call) => {
  const maps = await mapsWithPlayers(call);
  if (!maps.length) return;
  const dice = diceOf(call);
  const channels = [...OPEN_TO_ALL, ...maps.map(({ world }): ChatChannel => `m${world}`)];
  for (const channel of channels) await talkIn(call, channel, dice);
});

/** Conversations for the first player to find. */
export const firstWords = once(async (call) => {
  const dice = seededDice(3);
  await fillPublicPlaces(call, dice);
  for (let minutes = 240; minutes > 5; minutes -= 10) {
    const earlier = { ...call, now: new Date(call.now.getTime() - minutes * MINUTE) };
    for (const channel of OPEN_TO_ALL) await talkIn(earlier, channel, dice);
  }
});
