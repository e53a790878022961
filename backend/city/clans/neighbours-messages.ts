import { clanWall } from '../../content/neighbours/notes.ts';
import type { Call, Player } from '../../define.ts';
import { writeOnWall } from './wall.ts';

/** Writes the first sentence that isn't on the wall yet. */
async function say(call: Call, clan: number, aiPlayer: Player, sentences: string[]) {
  const posts = await call.all<{ body: string }>`select body from clan_wall where clan = ${clan}`;
  const fresh = sentences.find((sentence) => posts.every(({ body }) => body !== sentence));
  if (fresh) await writeOnWall(call, clan, aiPlayer, fresh);
}

export function sayWelcome(call: Call, clan: number, aiPlayer: Player) {
  return say(call, clan, aiPlayer, clanWall.joined);
}

/** The last words of an AI player who makes room for a player. */
export function sayGoodbye(call: Call, clan: number, aiPlayer: Player, player: Player) {
  const words = clanWall.makesRoom.map((words) => words.replace('{player}', player.handle));
  return say(call, clan, aiPlayer, words);
}
