/*
 * Checks what players are told before a house leaves its lot or replaces another one at the lakes.
 * `openCity` starts a city with prepared answers and records the calls and toasts. Modules are
 * imported inside the tests, after `vi.doMock`, because it only affects later imports.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

afterEach(() => vi.unstubAllGlobals());

const villa = { id: 7, name: 'Villa', kind: 'house', data: {}, stands: true } as never;
const offer = { amount: 5, wei: '5', who: '@Ben', bidder: '0xb' };

test.each([
  ['moved to the Village', async () => (await import('./other-maps.ts')).crPlaceVillage],
  ['moved to another lot', async () => (await import('./other-maps.ts')).crPlaceLakes],
  ['taken back', async () => (await import('./other-maps.ts')).takeBack],
  ['put up for sale', async () => (await import('../market/selling.ts')).sell],
  [
    'sold to a bidder',
    async () => {
      // `accept` takes the offer as its second argument, so this wrapper gives it the same shape
      // as the other actions.
      const { accept } = await import('../market/selling.ts');
      return (work: never, button: never) => accept(work, offer, button);
    },
  ],
])('warns of lost changes before a house from the lakes is %s', async (_, find) => {
  // Answers like a player who declines, so the action has to end at the question.
  const ask = vi.fn(async (_question: { text?: string }) => null);
  // Chooses lot 6, which has no changes. The warning must therefore come from lot 5, where house 7
  // was changed.
  const askChoice = vi.fn(async () => 6);
  vi.doMock('../../../shared/ask.ts', () => ({ ask, askNumber: ask, askChoice }));
  const lots = [5, 6].map((id) => ({ id, mine: true, placed: null, changed: id === 5 ? 7 : null }));
  const { calls } = await openCity({
    player: '@anna',
    answers: { empire_hl_all: { lots, works: {} }, empire_village: [{ id: 3, mine: true }] },
  });
  const press = await find();
  vi.stubGlobal('ethereum', {});
  await press(villa, {} as never);
  const text = expect.stringContaining('What you changed on it there would be gone.');
  // Compares the whole list of calls: a second question would fail the test too.
  expect(ask.mock.calls).toEqual([[expect.objectContaining({ text })]]);
  // Declining must not place the house or take it back.
  expect(calls.filter((name) => /place|back/.test(name))).toEqual([]);
});

test.each([
  ['crPlaceVillage', 'empire_village'],
  ['crPlaceLakes', 'empire_hl_all'],
] as const)("%s reports an error if the player's property can't be read", async (place, read) => {
  // An `Error` as the answer makes this read fail.
  const { toasts } = await openCity({ player: '@anna', answers: { [read]: new Error('503') } });
  await (await import('./other-maps.ts'))[place](villa, {} as never);
  expect(toasts).toEqual(['The city needs a moment. Try again.']);
});

const PLACED = 'It takes the place of a house that you have placed there.';

// Each case overrides fields of the player's only lot, whose `design` is otherwise an object. The
// work placed there has the id 0, so a check for truthiness would mistake it for none.
test.each([
  ['nothing of an empty lot', { design: null, placed: null, changed: null }, ''],
  ['of a house built there', { placed: null, changed: null }, expect.stringContaining('comes back')],
  ['of one that was placed', { placed: 0, changed: null }, PLACED],
  ['of changes on it', { placed: 0, changed: 8 }, `${PLACED} What you changed on that one would be gone.`],
])('players who place a house at the lakes are told %s', async (_, lot, text) => {
  const ask = vi.fn(async (_question: { text?: string }) => null);
  vi.doMock('../../../shared/ask.ts', () => ({ ask }));
  const lots = [{ id: 5, mine: true, design: {}, ...lot }];
  await openCity({ player: '@anna', answers: { empire_hl_all: { lots, works: {} } } });
  await (await import('./other-maps.ts')).crPlaceLakes(villa, {} as never);
  expect(ask).toHaveBeenCalledWith(expect.objectContaining({ text }));
});
