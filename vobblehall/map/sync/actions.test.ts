import { afterEach, expect, test, vi } from 'vitest';
import type { PlotTile } from '../../../records/city.ts';
import { CERR, cErr } from './action-errors.ts';
import { later, openCity, plot } from './city-for-tests.ts';

afterEach(() => {
  vi.unstubAllGlobals();
});

const button = () => ({ disabled: false }) as HTMLButtonElement;

test('a guest is asked to sign in, and no request is sent', async () => {
  const city = await openCity({ store: { 'korl-name': '@anna' } });
  expect(await city.zezoAct('empire_build', { p_x: 10, p_y: 10, p_item: 'shop' })).toBeUndefined();
  expect(city.toasts).toEqual(['Sign in with X or an email account to build.']);
  expect(city.calls).toEqual([]);
});

test.each([
  ['empire_build', { p_item: 'shop' }, { item: 'shop', built_at: expect.any(String) }, {}],
  ['empire_upgrade', { p_upg: 2 }, { upg: 2, job: expect.objectContaining({ kind: 'upgrade' }) }, {}],
  ['empire_rotate', { p_rot: 2 }, { item: 'house', rot: 2 }, {}],
  ['empire_move', { p_tx: 11, p_ty: 10 }, { item: null }, { item: 'house', skin: 'gold' }],
  ['empire_move', { p_x: 13, p_tx: 11, p_ty: 10 }, { item: 'house' }, { item: null }],
  ['empire_sell_building', {}, { item: null, skin: undefined }, {}],
  ['empire_sell_building', { p_x: 13 }, { item: 'house' }, {}],
])("%s shows at once, and a pending older map doesn't undo it", async (action, args, built, besideIt) => {
  const rows = () => [{ ...plot(10, 10, 'house'), skin: 'gold' }, plot(11, 10), plot(13, 10, 'mall')];
  const empire_items = [
    { code: 'mall', size: 2 },
    { code: 'house', cost: 50_000 },
  ];
  const answers = { empire_items, empire_map: rows, [action]: { fine: true } };
  const city = await openCity({ player: '@anna', answers });
  await city.zezoLoad();
  const older = later<PlotTile[]>();
  const newer = later<PlotTile[]>();
  city.answers.empire_map = older.answer;
  const loading = city.zezoLoad(true);
  const pressed = button();
  const acting = city.zezoAct(action, { p_x: 10, p_y: 10, ...args }, 'Done', pressed);
  await expect.poll(() => city.toasts).toEqual(['Done']);
  city.answers.empire_map = newer.answer;
  older.send(rows());
  await loading;
  expect(city.ZEZO.map['10,10']).toMatchObject(built);
  expect(city.ZEZO.map['11,10']).toMatchObject(besideIt);
  expect(pressed.disabled).toBe(true);
  newer.send([plot(5, 5, 'bank')]);
  expect(await acting).toEqual({ fine: true });
  expect(Object.keys(city.ZEZO.map)).toEqual(['5,5']);
  expect(pressed.disabled, 'for whoever still sees it').toBe(false);
});

test('a rebuilt button for a pending action is disabled, too', async () => {
  const late = later<boolean>();
  const city = await openCity({ player: '@anna', answers: { empire_collect: late.answer } });
  const fresh = button();
  const acting = city.zezoAct('empire_collect', {}, '', button());
  await city.zezoAct('empire_collect', {}, '', fresh);
  expect(fresh.disabled).toBe(true);
  late.send(true);
  await acting;
  expect(fresh.disabled).toBe(false);
  expect(city.calls.filter((name) => name === 'empire_collect')).toHaveLength(1);
});

test('a slow action without a button shows a message', async () => {
  const late = later<boolean>();
  const city = await openCity({ player: '@anna', answers: { empire_pet_buy: late.answer } });
  const buying = city.zezoAct('empire_pet_buy', { p_code: 'dog' }, 'Welcome home!');
  await expect.poll(() => city.toasts, { timeout: 5000 }).toEqual(['One moment…']);
  late.send(true);
  await buying;
  expect(city.toasts).toEqual(['One moment…', 'Welcome home!']);
});

test("a plot's card shows a new building before the city reloads", async () => {
  const read = later<PlotTile[]>();
  const city = await openCity({
    player: '@anna',
    answers: { empire_map: [plot(10, 10)], empire_build: true },
  });
  await city.zezoLoad();
  const { tileCard } = await import('../showing.ts');
  const shown: unknown[] = [];
  tileCard.after('test', () => shown.push(city.ZEZO.map['10,10']?.item));
  city.ZEZO.sel = { x: 10, y: 10 };
  city.answers.empire_map = read.answer;
  const acting = city.zezoAct('empire_build', { p_x: 10, p_y: 10, p_item: 'lemonade' });
  await expect.poll(() => shown).toEqual(['lemonade']);
  read.send([]);
  await acting;
});

test('a pending action is paid once, whichever button is pressed, until the map has reloaded', async () => {
  const paid = later<object>();
  const read = later<PlotTile[]>();
  const city = await openCity({ player: '@anna', answers: { empire_insure: () => paid.answer } });
  await city.zezoLoad();
  city.answers.empire_map = read.answer;
  const insure = (p_x: number) => city.zezoAct('empire_insure', { p_x, p_y: 10 }, 'Insured', button());
  const acting = [insure(10), insure(10), insure(11)];
  await expect.poll(() => city.calls).toContain('empire_insure');
  paid.send({});
  await expect.poll(() => city.toasts).toHaveLength(2);
  acting.push(insure(10));
  read.send([]);
  await Promise.all(acting);
  // The second press of a double one.
  await insure(10);
  expect(city.calls.filter((name) => name === 'empire_insure')).toHaveLength(2);
  expect(city.toasts).toHaveLength(2);
});

test('a refusal is shown, enables the button, and reloads the city', async () => {
  const refuse = new Error('{"error":"no_coins"}');
  const city = await openCity({ player: '@anna', answers: { empire_lend: refuse } });
  const pressed = button();
  expect(await city.zezoAct('empire_lend', {}, 'Lent', pressed)).toBeUndefined();
  expect(city.toasts).toEqual(['Not enough coins.']);
  expect(pressed.disabled).toBe(false);
  await expect.poll(() => city.ZEZO.ready).toBe(true);
});

test("an action refused by a busy city doesn't reload it", async () => {
  const busy = new Error('{"error":"try_again"}');
  const city = await openCity({ player: '@anna', answers: { empire_lend: busy } });
  await city.zezoAct('empire_lend', {});
  expect(city.toasts).toEqual(['The city needs a moment. Try again.']);
  expect(city.calls).toEqual(['empire_lend']);
});

test('a double press runs an action once', async () => {
  const city = await openCity({ player: '@anna', answers: { empire_pet_feed: true } });
  const { isPressedAgain } = await import('./actions.ts');
  let isSecond = false;
  isPressedAgain.wrap('test', () => () => isSecond);
  const feed = (p_id: number) => city.zezoAct('empire_pet_feed', { p_id }, '', button());
  await feed(1);
  isSecond = true;
  for (const pet of [1, 2]) await feed(pet);
  expect(city.calls.filter((name) => name === 'empire_pet_feed')).toHaveLength(2);
});

test('a double press shows the success, and not that it is only possible once', async () => {
  const city = await openCity({ player: '@anna', answers: { empire_beach_do: {} } });
  const surf = (p_act = 'surf') => city.zezoAct('empire_beach_do', { p_act }, 'Done', button());
  await surf();
  let now = performance.now();
  vi.stubGlobal('performance', { now: () => now });
  city.answers.empire_beach_do = () => {
    // A slow phone network.
    now += 3000;
    return new Error('{"message":"not_yours"}');
  };
  await surf();
  expect(city.toasts).toEqual(['Done']);
  await surf('swim');
  expect(city.toasts).toEqual(['Done', CERR.not_yours]);
});

test('an action succeeds even if its message or the reload fails', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const city = await openCity({
    player: '@anna',
    answers: { empire_collect: 7, empire_map: new Error('down') },
  });
  const pressed = button();
  const sentence = (answer: { coins: { length: number } }) => `${answer.coins.length}`;
  expect(await city.zezoAct('empire_collect', {}, sentence, pressed)).toBe(7);
  expect(city.toasts).toEqual([]);
  expect(city.calls).toContain('empire_map');
  expect(pressed.disabled).toBe(false);
});

test.each([
  ['not_yours', CERR.not_yours],
  [new Error('P0001: other_gets_too_much'), CERR.other_gets_too_much],
  ['slow_down', 'Easy, bull. Too many trades in a short time, wait a few minutes.'],
  ['constructor', 'Something went wrong. Try again later.'],
  [undefined, 'Something went wrong. Try again later.'],
])('%s in words', (failure, words) => {
  expect(cErr(failure)).toBe(words);
});
