import { randomInt } from 'node:crypto';

/** One of some things by their chances, in whole numbers. Nobody can tell from earlier ones what comes next. */
export function drawn<Key extends string>(chances: Partial<Record<Key, number>>): Key {
  const entries = Object.entries(chances) as [Key, number][];
  let left = randomInt(entries.reduce((sum, [, chance]) => sum + chance, 0));
  const found = entries.find(([, chance]) => {
    left -= chance;
    return left < 0;
  });
  return (found as [Key, number])[0];
}
