import type { Call } from '../define.ts';

/**
 * Something has gone on: who hasn't heard yet how it stood, or one player of them, needn't hear of that any more. Whoever
 * has heard finds it among what was, and not on Home.
 */
export async function passOver(call: Call, about: string, player: string | null = null) {
  await call.all`delete from notices
    where about = ${about} and not told and (${player}::text is null or player = ${player})`;
  await call.all`update notices set is_over = true
    where about = ${about} and told and not is_over and (${player}::text is null or player = ${player})`;
}
