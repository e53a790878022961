import { expect, onTestFinished, test, vi } from 'vitest';
import type { MyZezoCell } from '../../../../../records/worlds/my-zezo/city.ts';
import { later, openCity } from '../../../../map/sync/city-for-tests.ts';

const road = (y: number): MyZezoCell => [1, y, 'road', 0];

test('changes made during a save are stored when the player logs out', async () => {
  const save = later<object>();
  const own = { handle: '@Anna', mine: true, version: 1, saves: [], size: 20, score: 0, ms_done: [] };
  const { kept } = await openCity({
    player: '@Anna',
    answers: { empire_mycity_get: { ...own, data: { c: [] } }, empire_mycity_save: () => save.answer },
  });
  const changes = () => JSON.parse(kept.get('korl-my-zezo') ?? '[]')[0]?.changes;
  const { setCells } = await import('../state.ts');
  const { mcSaveSoon, saveCity } = await import('./saving.ts');
  const { readOwn, resetCity } = await import('../loading.ts');
  await readOwn();
  setCells([road(1)], []);
  const saving = saveCity();
  await vi.waitFor(() => expect(changes()).toHaveLength(1), 10_000);
  setCells([road(1), road(2)], []);
  mcSaveSoon();
  resetCity();
  save.send({ version: 2, milestones: [], score: 1 });
  await saving;
  expect(changes()).toHaveLength(2);
});

test('unsaved changes are stored per player on a shared device', async () => {
  const unsent = { handle: '@Anna', changes: [{ was: null, now: road(1) }], since: [] };
  const own = { mine: true, version: 1, saves: [], size: 20, score: 0, ms_done: [], data: { c: [] } };
  const play = async (handle: string, store: object) => {
    const { kept } = await openCity({
      player: handle,
      store: { 'korl-my-zezo': store },
      answers: { empire_mycity_get: { ...own, handle }, empire_mycity_save: new Error('offline') },
    });
    const { setCells, mcCells } = await import('../state.ts');
    const { clearCity, mcSaveSoon, saveCity } = await import('./saving.ts');
    const { readOwn } = await import('../loading.ts');
    await readOwn();
    const found = mcCells();
    setCells([...found, road(9)], []);
    mcSaveSoon();
    await saveCity().catch(() => {});
    clearCity();
    return { found, left: JSON.parse(kept.get('korl-my-zezo') ?? 'null') };
  };
  const { found, left } = await play('@Ben', unsent);
  expect(found).toEqual([]);
  expect((await play('@Anna', left)).found).toEqual([road(1)]);
});

test('a save refused by a busy server is retried, and earns its badge', async () => {
  const list = { saves: [], ms_done: [], badges: [] };
  const own = { handle: '@Anna', mine: true, version: 1, size: 20, score: 0, ...list };
  const { answers, calls } = await openCity({
    player: '@Anna',
    answers: {
      empire_mycity_get: { ...own, data: { c: [] } },
      empire_mycity_save: new Error('{"error":"try_again"}'),
    },
  });
  const { setCells, MC } = await import('../state.ts');
  const { saveCity } = await import('./saving.ts');
  const { readOwn } = await import('../loading.ts');
  await readOwn();
  setCells([road(1)], []);
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  await expect(saveCity()).rejects.toThrow('try_again');
  const milestones = [{ s: 700, c: 800, badge: 'Town planner' }];
  answers.empire_mycity_save = { version: 2, milestones, score: 700 };
  await vi.advanceTimersByTimeAsync(2000);
  expect(calls.filter((call) => call === 'empire_mycity_save')).toHaveLength(2);
  expect(MC).toMatchObject({ saving: 'saved', me: { ms_done: [700], badges: ['Town planner'] } });
});

test('offline changes survive any number of failed saves', async () => {
  const own = { handle: '@Anna', mine: true, version: 1, saves: [], size: 40, score: 0, ms_done: [] };
  const { kept, toasts } = await openCity({
    player: '@Anna',
    answers: { empire_mycity_get: { ...own, data: { c: [] } }, empire_mycity_save: new Error('offline') },
  });
  let room = 5000;
  localStorage.setItem = (key: string, text: string) => {
    if (text.length > room) throw new Error('QuotaExceededError');
    kept.set(key, text);
  };
  const { setCells } = await import('../state.ts');
  const { mcSaveSoon, saveCity } = await import('./saving.ts');
  const { readOwn } = await import('../loading.ts');
  await readOwn();
  const build = async (rows: number) => {
    setCells(
      Array.from({ length: rows }, (_, y) => road(y)),
      [],
    );
    mcSaveSoon();
    await saveCity().catch(() => {});
  };
  for (let rows = 1; rows <= 30; rows++) await build(rows);
  expect(JSON.parse(kept.get('korl-my-zezo') ?? '[]')[0].changes).toHaveLength(30);
  expect(toasts).toEqual([]);
  room = 100;
  await build(31);
  await build(32);
  expect(toasts).toEqual([expect.stringContaining('no room left')]);
});

test('undoing a change also removes it from a save whose answer was lost', async () => {
  const own = { handle: '@Anna', mine: true, version: 1, saves: [], size: 20, score: 0, ms_done: [] };
  const { answers, calls } = await openCity({
    player: '@Anna',
    answers: { empire_mycity_get: { ...own, data: { c: [] } }, empire_mycity_save: new Error('lost') },
  });
  const { setCells } = await import('../state.ts');
  const { saveCity } = await import('./saving.ts');
  const { readOwn } = await import('../loading.ts');
  await readOwn();
  setCells([road(1)], []);
  await saveCity().catch(() => {});
  setCells([], []);
  const saved: unknown[] = [];
  answers.empire_mycity_save = ({ p_data, p_version }: { p_data: { c: unknown }; p_version: number }) => {
    saved.push(p_data.c);
    return { version: p_version + 1, milestones: [], score: 0 };
  };
  await saveCity();
  expect(saved).toEqual([[road(1)], []]);
  expect(calls.filter((call) => call === 'empire_mycity_save')).toHaveLength(3);
});

test("changes from another device appear on screen, and undo doesn't remove them", async () => {
  const own = { handle: '@Anna', mine: true, version: 1, saves: [], size: 20, score: 0, ms_done: [] };
  const { answers } = await openCity({
    player: '@Anna',
    answers: {
      empire_mycity_get: { ...own, data: { c: [] } },
      empire_mycity_save: { version: 2, milestones: [] },
    },
  });
  const { mcCells, MC } = await import('../state.ts');
  const { readOwn, refreshIfStale } = await import('../loading.ts');
  const { build, canUndo, undo } = await import('../building/edit.ts');
  const { saveCity } = await import('./saving.ts');
  await readOwn();
  MC.rot = 0;
  build([[6, 4]]);
  await saveCity();
  const tower: MyZezoCell = [6, 4, 'ck_tower', 0];
  answers.empire_mycity_get = { ...own, version: 3, data: { c: [tower] } };
  const later = Date.now() + 60_000;
  vi.spyOn(Date, 'now').mockReturnValue(later);
  // Every frame calls this.
  refreshIfStale();
  await vi.waitFor(() => expect(mcCells()).toEqual([tower]));
  expect(canUndo()).toBe(false);
  undo();
  expect(mcCells()).toEqual([tower]);
});

test.each([
  ['here', [road(2), road(1)]],
  ['there', [[1, 1, 'pool', 0], road(2)]],
])('if two devices built on the same land, the player chooses: %s', async (choice, expected) => {
  const own = { handle: '@Anna', mine: true, version: 1, saves: [], size: 20, score: 0, ms_done: [] };
  // The question must not offer to leave everything as it is.
  const askChoice = async ({ no }: { no: string }) => (no ? null : choice);
  vi.doMock('../../../../shared/ask.ts', () => ({ askChoice }));
  const { answers } = await openCity({
    player: '@Anna',
    answers: { empire_mycity_get: { ...own, data: { c: [] } } },
  });
  const { setCells, mcCells } = await import('../state.ts');
  const { readOwn } = await import('../loading.ts');
  const { saveCity } = await import('./saving.ts');
  await readOwn();
  setCells([road(1), road(2)], []);
  answers.empire_mycity_get = { ...own, version: 2, data: { c: [[1, 1, 'pool', 0]] } };
  answers.empire_mycity_save = ({ p_version }: { p_version: number }) =>
    p_version < 2 ? new Error('{"error":"city_changed"}') : { version: p_version + 1, milestones: [] };
  await saveCity();
  await vi.waitFor(() => expect(mcCells()).toEqual(expected));
});

test('reading the city during a save causes no question about another device', async () => {
  const askChoice = vi.fn(async () => null);
  vi.doMock('../../../../shared/ask.ts', () => ({ askChoice }));
  const server = { version: 1, saves: [] as string[], data: { c: [] as MyZezoCell[] } };
  const own = () => ({ handle: '@Anna', mine: true, size: 20, score: 0, ms_done: [], ...server });
  const { answers } = await openCity({ player: '@Anna', answers: { empire_mycity_get: own } });
  const { setCells, mcCells } = await import('../state.ts');
  const { readOwn } = await import('../loading.ts');
  const { saveCity } = await import('./saving.ts');
  await readOwn();
  const [read, saved] = [later<object>(), later<void>()];
  const before = own();
  const request = vi.fn(() => read.answer);
  answers.empire_mycity_get = request;
  answers.empire_mycity_save = async (args: {
    p_version: number;
    p_save: string;
    p_data: typeof server.data;
  }) => {
    if (args.p_version !== server.version) return new Error('{"error":"city_changed"}');
    Object.assign(server, { version: server.version + 1, saves: [args.p_save], data: args.p_data });
    await saved.answer;
    return { version: server.version, milestones: [], score: 0 };
  };
  const reading = readOwn();
  await vi.waitFor(() => expect(request).toHaveBeenCalled());
  setCells([road(1)], []);
  const saving = saveCity();
  await vi.waitFor(() => expect(server.version).toBe(2));
  read.send(before);
  await reading;
  answers.empire_mycity_get = own;
  const turned: MyZezoCell = [1, 1, 'road', 1];
  setCells([turned], []);
  saved.send();
  await saving;
  expect(askChoice).not.toHaveBeenCalled();
  expect([mcCells(), server.data.c]).toEqual([[turned], [turned]]);
});

test('an unanswered question about two buildings returns on the next visit', async () => {
  const own = { handle: '@Anna', mine: true, version: 1, saves: [], size: 20, score: 0, ms_done: [] };
  const pool: MyZezoCell = [1, 1, 'pool', 0];
  const open = async (store: Record<string, unknown>, c: MyZezoCell[]) => {
    const askChoice = vi.fn(() => new Promise(() => {}));
    vi.doMock('../../../../shared/ask.ts', () => ({ askChoice }));
    const { answers, kept } = await openCity({
      player: '@Anna',
      store,
      answers: { empire_mycity_get: { ...own, data: { c } }, empire_mycity_save: new Error('lost') },
    });
    await (await import('../loading.ts')).readOwn();
    return { answers, kept, askChoice };
  };
  const { answers, kept, askChoice } = await open({}, []);
  const { setCells, mcCells } = await import('../state.ts');
  const { saveCity } = await import('./saving.ts');
  setCells([road(1)], []);
  answers.empire_mycity_get = { ...own, version: 2, data: { c: [pool] } };
  answers.empire_mycity_save = new Error('{"error":"city_changed"}');
  await saveCity();
  expect(askChoice).toHaveBeenCalledOnce();
  expect(mcCells()).toEqual([pool]);
  const left = JSON.parse(kept.get('korl-my-zezo') ?? '[]');
  expect((await open({ 'korl-my-zezo': left }, [pool])).askChoice).toHaveBeenCalledOnce();
});
