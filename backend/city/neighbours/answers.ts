/** Neighbours answer when players write to them, and are glad of everybody who follows them. */
import {
  type Answer,
  ASK_THE_MENU,
  helpAnswers,
  nods,
  smallAnswers,
} from '../../content/neighbours/answers.ts';
import { kindness, presence } from '../../content/neighbours/manners.ts';
import type { Call, Player } from '../../define.ts';
import { type Dice, pick, rollFrom } from '../founding/dice.ts';

const QUESTION =
  /\?|^\W*(how|what|where|when|why|who|which|can|could|do|does|is|are|should|tell|give|send|help)\b/i;

/** What a neighbour says to a message, if possible something new. */
export function answerTo(message: string, said: string[], dice: Dice) {
  const isQuestion = QUESTION.test(message);
  const words = ` ${message
    .toLowerCase()
    .replace(/['’]s\b/g, ' is')
    .replace(/[^\p{L}\d]+/gu, ' ')} `;
  const fits = ({ to }: Answer) => to.some((each) => words.includes(` ${each} `));
  const known = [...(isQuestion ? helpAnswers : []), ...smallAnswers].find(fits);
  const lines = known?.lines ?? (isQuestion ? [ASK_THE_MENU] : nods);
  const fresh = lines.filter((line) => !said.includes(line));
  return pick(fresh.length ? fresh : lines, dice);
}

function diceOf({ now }: Call) {
  return rollFrom(now.getTime() % 1_000_000);
}

/** Some time from now, in seconds. */
function later({ now }: Call, [least = 0, most = 0]: number[], dice: Dice) {
  return new Date(now.getTime() + 1000 * (least + (most - least) * dice()));
}

/** Stores the answer at once, for when it will have been typed. A second message makes the neighbour begin again. */
export async function answer(call: Call, neighbour: Player, player: Player, message: string) {
  const dice = diceOf(call);
  await call.all`delete from messages
    where sender = ${neighbour.id} and receiver = ${player.id} and at > ${call.now}`;
  const said = await call.all<{ body: string }>`select body from messages
    where sender = ${neighbour.id} and receiver = ${player.id} order by at desc limit 5`;
  const body = answerTo(
    message,
    said.map((line) => line.body),
    dice,
  );
  await call.all`insert into messages (sender, receiver, at, body)
    values (${neighbour.id}, ${player.id}, ${later(call, presence.answersAfter, dice)}, ${body})`;
}

/** Accepts a follower soon, and mostly asks to follow them, too. */
export async function welcomeFollower(call: Call, neighbour: Player, player: Player) {
  const dice = diceOf(call);
  await call.all`update follows set accepted_at = ${later(call, presence.answersAfter, dice)}
    where player = ${player.id} and followed = ${neighbour.id}`;
  if (dice() < kindness.followsBack) await follow(call, neighbour, player, dice);
}

/** Asks to follow a player, within the hour. */
export function follow(call: Call, neighbour: Player, player: Player, dice: Dice) {
  return call.all`insert into follows (player, followed, asked_at)
    values (${neighbour.id}, ${player.id}, ${later(call, [60, 3600], dice)}) on conflict do nothing`;
}
