import type { Call } from '../../define.ts';

/** Puts a week's trophy into the cabinet of whoever won it. */
export function giveTrophy(call: Call, player: string, item: string, week: number, place = 1) {
  return call.fill('awards', [{ player, item, place, round: week }]);
}
