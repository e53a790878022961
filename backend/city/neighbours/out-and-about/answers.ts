import { type ChatChannel, roomOf } from '../../../../records/players/chat.ts';
import {
  type Answer,
  ASK_THE_MENU,
  helpAnswers,
  nods,
  smallAnswers,
} from '../../../content/neighbours/answers.ts';
import { kindness, presence } from '../../../content/neighbours/manners.ts';
import type { Call, Player } from '../../../define.ts';
import { type Dice, diceOf, pick } from '../../founding/dice.ts';
import { hasBlocked } from '../../players/contacts.ts';
import { addLine } from '../../talk/lines.ts';
import { neighboursAt } from './in-hotel.ts';

/** Players may still be talking to each other for this long after a message. */
const CONVERSATION_MS = 5 * 60_000;

const QUESTION =
  /\?|^\W*(how|what|where|when|why|who|which|can|could|do|does|is|are|should|tell|give|send|help)\b/i;

/** A greeting to everyone doesn't start a conversation yet. */
const GREETING =
  /^\W*(hi|hello|hey|gm|good (morning|evening)|morning|evening|hola|buenas)\b(\W+\w+){0,2}\W*$/i;

/** The prepared answers to a message, and whether it's a question. */
function preparedAnswers(message: string) {
  const isQuestion = QUESTION.test(message);
  const words = ` ${message
    .toLowerCase()
    .replace(/['’]s\b/g, ' is')
    .replace(/[^\p{L}\d]+/gu, ' ')} `;
  const fits = ({ to }: Answer) => to.some((each) => words.includes(` ${each} `));
  const match = [...(isQuestion ? helpAnswers : []), ...smallAnswers].find(fits);
  return { lines: match?.lines, isQuestion };
}

/** Avoids lines that were used recently. */
function pickFresh(lines: string[], recent: string[], dice: Dice) {
  const fresh = lines.filter((line) => !recent.includes(line));
  return pick(fresh.length ? fresh : lines, dice);
}

export function answerTo(message: string, recent: string[], dice: Dice) {
  const { lines, isQuestion } = preparedAnswers(message);
  return pickFresh(lines ?? (isQuestion ? [ASK_THE_MENU] : nods), recent, dice);
}

/** A random moment within this range of seconds from now. */
function randomDelay({ now }: Call, [least = 0, most = 0]: number[], dice: Dice) {
  return new Date(now.getTime() + 1000 * (least + (most - least) * dice()));
}

/** Stores the answer now, dated for when it would be typed. A second message replaces it. */
export async function answer(call: Call, aiPlayer: Player, player: Player, message: string) {
  const dice = diceOf(call);
  await call.all`delete from messages
    where sender = ${aiPlayer.id} and receiver = ${player.id} and at > ${call.now}`;
  const recent = await call.all<{ body: string }>`select body from messages
    where sender = ${aiPlayer.id} and receiver = ${player.id} order by at desc limit 5`;
  const body = answerTo(
    message,
    recent.map((line) => line.body),
    dice,
  );
  await call.all`insert into messages (sender, receiver, at, body)
    values (${aiPlayer.id}, ${player.id}, ${randomDelay(call, presence.answersAfter, dice)}, ${body})`;
}

/** While players are talking to each other, AI players stay quiet. Lines that they were about to say are deleted. */
export async function answerInChannel(call: Call, channel: ChatChannel, player: Player, message: string) {
  // Players' lines stay: if another server's clock is fast, they may be in the future, too.
  if (!GREETING.test(message))
    await call.all`delete from chat_lines where channel = ${channel} and at > ${call.now}
      and player in (select id from players where is_neighbour)`;
  const recent = await call.all<{ player: string; body: string; isNeighbour: boolean }>`
    select player, body, is_neighbour as "isNeighbour" from chat_lines join players on players.id = player
    where channel = ${channel} and kind = 'msg' and at > ${new Date(call.now.getTime() - CONVERSATION_MS)}
    order by chat_lines.id desc limit 20`;
  const isTalk = (line: (typeof recent)[number]) =>
    !line.isNeighbour && line.player !== player.id && !GREETING.test(line.body);
  if (recent.some(isTalk)) return;
  const dice = diceOf(call);
  const { lines, isQuestion } = preparedAnswers(message);
  // In a hotel room they sit next to the player, so they always say something.
  const shortAnswers = roomOf(channel) || dice() < 0.5 ? nods : [];
  const choices = lines ?? (isQuestion && !roomOf(channel) ? [ASK_THE_MENU] : shortAnswers);
  const aiPlayer = await pickSpeaker(call, channel, player, recent, dice);
  if (!aiPlayer || !choices.length) return;
  const recentLines = recent.map(({ body }) => body);
  const line = { channel, kind: 'msg', body: pickFresh(choices, recentLines, dice) } as const;
  await addLine(call, aiPlayer, line, randomDelay(call, presence.answersAfter, dice));
}

/** Picks the AI player who spoke last again, but not too often in a row. */
async function pickSpeaker(
  call: Call,
  channel: ChatChannel,
  player: Player,
  recent: { player: string; isNeighbour: boolean }[],
  dice: Dice,
) {
  const online: Player[] = [];
  for (const aiPlayer of await neighboursAt(call, channel))
    if (!(await hasBlocked(call, player, aiPlayer))) online.push(aiPlayer);
  const speakers = recent.filter(({ isNeighbour }) => isNeighbour).map((line) => line.player);
  const [last] = speakers;
  const latest = speakers.slice(0, presence.answersInARow);
  const isTired = latest.length === presence.answersInARow && latest.every((speaker) => speaker === last);
  const lastSpeaker = online.find(({ id }) => id === last);
  if (lastSpeaker && !isTired) return lastSpeaker;
  const others = online.filter(({ id }) => id !== last);
  return others.length ? pick(others, dice) : undefined;
}

/** Accepts a follower soon, and usually asks to follow them, too. */
export async function welcomeFollower(call: Call, aiPlayer: Player, player: Player) {
  const dice = diceOf(call);
  await call.all`update follows set accepted_at = ${randomDelay(call, presence.answersAfter, dice)}
    where player = ${player.id} and followed = ${aiPlayer.id}`;
  if (dice() < kindness.followsBack) await follow(call, aiPlayer, player, dice);
}

/** Asks to follow a player within the hour. */
export function follow(call: Call, aiPlayer: Player, player: Player, dice: Dice) {
  return call.all`insert into follows (player, followed, asked_at)
    values (${aiPlayer.id}, ${player.id}, ${randomDelay(call, [60, 3600], dice)}) on conflict do nothing`;
}
