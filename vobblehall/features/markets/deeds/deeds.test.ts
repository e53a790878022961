import { expect, test, vi } from 'vitest';
import { anna, openCity } from '../../../map/sync/city-for-tests.ts';

test('drawing a frame loads the deeds, but requests no other frame', async () => {
  const { calls, drawn } = await openCity({ answers: { empire_deeds: { kinds: [], lots: [] } } });
  vi.stubGlobal('ImageData', Object);
  const { UPRIGHT } = await import('../../../map/frame/layers.ts');
  const { DEED } = await import('./deed-state.ts');
  (await import('./deeds.ts')).install();
  UPRIGHT.dOver({} as CanvasRenderingContext2D, { zoom: 0 } as never);
  await expect.poll(() => DEED.d).toBeTruthy();
  expect(calls).toEqual(['empire_deeds']);
  expect(drawn).toEqual([]);
});

test('an earlier request for the deeds gets the newer answer', async () => {
  let requests = 0;
  const later = () => {
    requests++;
    return new Promise((resolve) => setTimeout(resolve, 10 * requests, { kinds: [], lots: [] }));
  };
  await openCity({ answers: { empire_deeds: later } });
  const { dLoad } = await import('./deed-state.ts');
  for (const deeds of await Promise.all([dLoad(), dLoad(true)])) expect(deeds).toBeTruthy();
});

test("logging out clears the player's deeds", async () => {
  const me = `0x${'1'.repeat(40)}`;
  const lots = [[1001, 1, 0, 5, 5, true, me, '@anna', null]];
  await openCity({ player: '@anna', answers: { empire_deeds: { kinds: [], lots, me } } });
  const { DEED, dLoad, dMine } = await import('./deed-state.ts');
  const { onWho, signOut } = await import('../../../core/player.ts');
  (await import('./deeds.ts')).install();
  await dLoad();
  expect([...DEED.by.values()].filter(dMine)).toHaveLength(1);
  signOut(true);
  onWho();
  expect([...DEED.by.values()].filter(dMine)).toEqual([]);
});

test("linking a wallet that holds a deed makes the building the player's own", async () => {
  const holder = `0x${'1'.repeat(40)}`;
  let wallet = '';
  const deeds = () => {
    const lots = [[1001, 1, 0, 5, 5, true, holder, wallet && '@anna', null]];
    return { kinds: [], lots, me: wallet };
  };
  const answers = { empire_deeds: deeds, empire_me: () => ({ ...anna, wallet }) };
  const { zezoLoad } = await openCity({ player: '@anna', answers });
  const { dLoad, dAt } = await import('./deed-state.ts');
  (await import('./deeds.ts')).install();
  await zezoLoad();
  await dLoad();
  wallet = holder;
  await zezoLoad(true);
  await dLoad();
  expect(dAt(0, 5, 5)?.handle).toBe('@anna');
});

test("the next player doesn't see the palaces of the last one", async () => {
  await openCity({ player: '@anna', answers: { empire_landmark: { own: 1, tokens: [] } } });
  const { PALACE_STATE, readPalaces } = await import('./palace-state.ts');
  await readPalaces();
  expect(PALACE_STATE.d?.own).toBe(1);
  (await import('../../../core/player.ts')).signOut(true);
  const reading = readPalaces();
  expect(PALACE_STATE.d).toBeNull();
  await reading;
});

test("a palace appears in its owner's park at once", async () => {
  let in_park = false;
  const { zezoLoad } = await openCity({
    player: '@anna',
    answers: { empire_landmark: () => ({ in_park }) },
  });
  const { PALACE_STATE, readPalaces } = await import('./palace-state.ts');
  await readPalaces();
  in_park = true;
  await zezoLoad(true);
  await readPalaces();
  expect(PALACE_STATE.d?.in_park).toBe(true);
});
