import { expect, test, vi } from 'vitest';
import { DAYENV, inLight } from '../../../../map/light/light.ts';
import { V3 } from '../../../../map/town.ts';
import { type BirdFlock, moveFlocks } from './birds.ts';
import { advanceBursts, type FireworkBurst, hasFireworks } from './fireworks.ts';

test.each([
  ['on a Saturday by day', '2026-12-19', 0, false, false],
  ['on a Saturday night', '2026-12-19', 1, false, true],
  ['on a Wednesday night', '2026-12-16', 1, false, false],
  ['in a happy hour on a Wednesday night', '2026-12-16', 1, true, true],
])('fireworks %s', (_, day, night, isHappy, isOn) => {
  vi.useFakeTimers({ now: new Date(`${day}T22:00`) });
  V3.happy = isHappy ? { active: true, label: null, mult: 2, ends: null } : null;
  expect(inLight({ ...DAYENV, night }, hasFireworks)).toBe(isOn);
  vi.useRealTimers();
});

test('birds and fireworks move as far in one long step as in two short ones', () => {
  vi.spyOn(Math, 'random').mockReturnValue(0.999);
  const view = { left: 0, top: 0, right: 1000, bottom: 1000 };
  const flock: BirdFlock = { x: 10, y: 500, v: 1, n: 3, ph: 0 };
  expect(moveFlocks(moveFlocks([flock], view, 1), view, 1)).toEqual(moveFlocks([flock], view, 2));
  const burst: FireworkBurst = { over: [35, 35], dx: 0, dy: 0, age: 0, colour: [255, 255, 255], sparks: [] };
  const ages = (bursts: FireworkBurst[]) => bursts.map(({ age }) => age.toFixed(6));
  expect(ages(advanceBursts(advanceBursts([burst], 1, true), 1, true))).toEqual(
    ages(advanceBursts([burst], 2, true)),
  );
});
