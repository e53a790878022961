import { expect, test } from 'vitest';
import { storeSignIn } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { whyNotTake } from './taking.ts';

const shop = (x: number, y: number, handle: string) => ({ x, y, handle, item: 'cafe', level: 3 });
const [near, far] = [shop(1, 1, '@anna'), shop(10, 1, '@anna')];
const [bens, bensOther, third] = [shop(1, 10, '@ben'), shop(10, 10, '@ben'), shop(20, 20, '@ben')];

/** At level 3, players can own land in two neighbourhoods. */
test("trades respect the level's limit of neighbourhoods", () => {
  storeSignIn({ at: '', rt: '', exp: 0, handle: '@Anna' });
  const map = Object.fromEntries(
    [near, far, bens, bensOther, third].map((tile) => [`${tile.x},${tile.y}`, tile]),
  );
  const me = { level: 3, max_tiles: 9, balance: 0 };
  Object.assign(ZEZO, { map, me, dist: {}, byCode: { cafe: { lvl: 2, hold_min: 0, size: 1 } } });
  expect(whyNotTake('@Anna', [], [])(bens)).toBe('area_limit');
  expect(whyNotTake('@Anna', [far], [])(bens)).toBe(null);
  expect(whyNotTake('@Anna', [far], [third])(bens)).toBe('area_limit');
  expect(whyNotTake('@ben', [bens], [])(near)).toBe('area_limit');
  expect(whyNotTake('@ben', [bens, third], [])(near)).toBe(null);
});
