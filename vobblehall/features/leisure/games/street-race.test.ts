/*
 * Presses the race button without a car, then loads today's data again and expects the new car in
 * it. The page elements and panel parts are bare fakes, as only the cache and the change of screen
 * matter here.
 */
import { expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test('players who are sent to buy a car find it in the race afterwards', async () => {
  let car: object | null = null;
  await openCity({ player: '@anna', answers: { empire_arcade_me: () => ({ car }), empire_food_cat: [] } });
  const element = () => ({ append() {}, before() {}, classList: { add() {} } });
  Object.assign(document, { createElement: element });
  let race = () => {};
  const showScreen = vi.fn();
  const box = { box: element(), scene: element(), buttons: element() };
  vi.doMock('./game-box.ts', () => ({ gameBox: () => box }));
  vi.doMock('../play-window.ts', () => ({ movingPicture() {} }));
  vi.doMock('./stake.ts', () => ({ stakeChoice: () => ({}) }));
  vi.doMock('../../../panel/screens.ts', async (original) => ({ ...(await original<object>()), showScreen }));
  vi.doMock('../../../panel/kit.ts', async (original) => ({
    ...(await original<object>()),
    // Keeps the button's handler, so that the test can press it by calling `race()`.
    v3Btn: (_: unknown, _text: string, press: () => void) => (race = press),
  }));
  // Imported only now, because `vi.doMock` affects just the imports that follow it.
  const { TODAY, withToday } = await import('./today.ts');
  const { streetRace } = await import('./street-race.ts');
  withToday(element() as never, 'race', () => {});
  await vi.waitFor(() => expect(TODAY.d).toEqual({ car: null }));
  streetRace();
  race();
  expect(showScreen).toHaveBeenCalledWith('cars');
  // Changes what the next request answers. That request happens because the press set `TODAY.at`
  // to 0.
  car = { code: 'taxi' };
  withToday(element() as never, 'race', () => {});
  await vi.waitFor(() => expect(TODAY.d).toEqual({ car }));
});
