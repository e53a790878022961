import { randomInt } from 'node:crypto';

/** Draws a key by its chance, in whole numbers. Players can't predict the next result. */
export function drawKey<Key extends string>(chances: Partial<Record<Key, number>>): Key {
  const entries = Object.entries(chances) as [Key, number][];
  let left = randomInt(entries.reduce((sum, [, chance]) => sum + chance, 0));
  const found = entries.find(([, chance]) => {
    left -= chance;
    return left < 0;
  });
  return (found as [Key, number])[0];
}
