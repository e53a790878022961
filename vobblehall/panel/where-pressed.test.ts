import { expect, test } from 'vitest';
import { openCity, plot } from '../map/sync/city-for-tests.ts';

test.each([
  ['the card of the plot that they pressed on', { x: 10, y: 10 }, 'emp', true],
  ['that of a large building that has come to stand there', { x: 11, y: 11 }, 'emp', true],
  ['another plot', { x: 12, y: 10 }, 'emp', false],
  ['another screen', { x: 10, y: 10 }, 'build', false],
])('recognizes where the player pressed: %s', async (_, sel, screen, isHere) => {
  const { ZEZO, zezoLoad, answers } = await openCity({
    answers: { empire_items: [{ code: 'tower', size: 2 }], empire_map: [plot(10, 10)] },
  });
  const { V3P } = await import('./screens.ts');
  const { placeChecker } = await import('./where-pressed.ts');
  V3P.build = () => {};
  await zezoLoad();
  ZEZO.sel = { x: 10, y: 10 };
  const stays = placeChecker();
  answers.empire_map = [plot(11, 11, 'tower')];
  await zezoLoad(true);
  Object.assign(ZEZO, { sel, tabv: screen });
  expect(stays()).toBe(isHere);
});
