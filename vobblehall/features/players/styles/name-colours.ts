import { nameLooks } from '../../../../records/players/name-styles.ts';
import type { Avatar } from '../../../../records/town.ts';

/** Gradients from left to right. */
export const NAME_COLOURS = new Map([
  ['name_gold', ['#ffd866']],
  ['name_rainbow', ['#ff5d5e', '#ffb347', '#ffe066', '#3ecf8e', '#4dabf7', '#b197fc']],
]);

/** Returns the colours of a player's name. Those from the Shop come before those for gems. */
export function coloursOf({ color, name }: Avatar = {}) {
  const look = nameLooks.get(color ?? '');
  if (look && look !== 'rainbow') return [look];
  return NAME_COLOURS.get((look ? 'name_rainbow' : name) ?? '');
}
