import { afterEach, expect, test, vi } from 'vitest';
import { NOT_FOR_SALE } from '../../../../records/buildings.ts';
import { openCity, plot } from '../../../map/sync/city-for-tests.ts';

afterEach(() => {
  vi.unstubAllGlobals();
});

/** Creates an owner whose shop earns this rent per day. */
const ownerOf = (rent: number, pct = 0) => ({
  handle: '@Anna',
  tills: [{ x: 1, y: 2, coins: 0, rent }],
  shared: [{ x: 1, y: 2, pct }],
});

test('asks before replacing a wage that another device has changed, even if another shop got the same here', async () => {
  const offers = (first: number, second: number) => [
    { x: 1, y: 2, wage: first },
    { x: 3, y: 4, wage: second },
  ];
  const askChoice = vi.fn(async () => null);
  const me = ownerOf(1000);
  const { answers, calls, zezoLoad } = await openCity({
    player: '@Anna',
    answers: {
      empire_me: { ...me, tills: [...me.tills, { x: 3, y: 4, coins: 0, rent: 1000 }] },
      empire_jobs: offers(40, 40),
      empire_jobs_me: {},
      empire_wage_set: true,
    },
  });
  await zezoLoad();
  const askNumber = vi.fn(async () => 70);
  vi.doMock('../../../shared/ask.ts', () => ({ askChoice, askNumber }));
  const { hire } = await import('./work.ts');
  await hire({ x: 3, y: 4 });
  expect(calls.filter((name) => name === 'empire_wage_set')).toHaveLength(1);
  askNumber.mockImplementation(async () => {
    answers.empire_jobs = offers(70, 70);
    return 50;
  });
  await hire({ x: 1, y: 2 });
  expect(askChoice.mock.calls).toMatchObject([[{}, [{ words: '50' }, { words: '70' }]]]);
  expect(calls.filter((name) => name === 'empire_wage_set')).toHaveLength(1);
});

test.each([
  [1000, 0, 100, 'A shop this small pays 100 ¢'],
  [3000, 0, 300, 'Between 150 ¢ and 300 ¢'],
  // Partners don't pay wages, but get their share of the additional rent.
  [3000, 40, 180, 'Between 150 ¢ and 300 ¢'],
])(
  'of a shop with %i ¢ a day, %i%% of it its partners’, the owner reads that a shift brings %i ¢',
  async (rent, pct, brings, wage) => {
    const { zezoLoad } = await openCity({
      player: '@Anna',
      answers: { empire_me: ownerOf(rent, pct), empire_jobs: [], empire_jobs_me: {} },
    });
    await zezoLoad();
    const askNumber = vi.fn(async (_question: { text: string }) => null);
    vi.doMock('../../../shared/ask.ts', () => ({ askNumber }));
    const { hire } = await import('./work.ts');
    await hire({ x: 1, y: 2 });
    const text = `A worked shift brings you about ${brings} ¢: 30% more rent for 8 hours. ${wage}.`;
    expect(askNumber.mock.lastCall?.[0].text).toBe(text);
  },
);

test('the card of a shop shows at once that it hires', async () => {
  const { ZEZO, answers, zezoLoad } = await openCity({
    player: '@Anna',
    answers: { empire_me: ownerOf(1000), empire_jobs: [], empire_jobs_me: {} },
  });
  await zezoLoad();
  answers.empire_wage_set = () => {
    answers.empire_jobs = [{ x: 1, y: 2, wage: 50 }];
    return true;
  };
  vi.doMock('../../../shared/ask.ts', () => ({ askNumber: async () => 50 }));
  const { hire } = await import('./work.ts');
  const { offerAt } = await import('./board.ts');
  const { tileCard } = await import('../../../map/showing.ts');
  const wages: unknown[] = [];
  tileCard.after('test', () => wages.push(offerAt({ x: 1, y: 2 })?.wage));
  ZEZO.sel = { x: 1, y: 2 };
  await hire({ x: 1, y: 2 });
  expect(wages.at(-1)).toBe(50);
});

test('a shop that is for sale stops hiring', async () => {
  const me = { handle: '@Anna', perks: { listings: [{ x: 1, y: 2 }] } };
  const { answers, zezoLoad } = await openCity({
    player: '@Anna',
    answers: { empire_me: me, empire_jobs: [{ x: 1, y: 2, wage: 50 }], empire_jobs_me: {} },
  });
  const sent = vi.fn(() => true);
  answers.empire_wage_set = sent;
  vi.doMock('../../../shared/ask.ts', () => ({ ask: async () => true }));
  await zezoLoad();
  const { hire } = await import('./work.ts');
  await hire({ x: 1, y: 2 });
  expect(sent).toHaveBeenCalledWith({ p_x: 1, p_y: 2, p_wage: null });
});

test('only shops that the city lets hire offer that: in small ones, a shift costs more than it brings', async () => {
  const items = [
    { code: 'bakery', kind: 'biz', lvl: 1 },
    { code: 'cr_biz2', kind: 'biz', lvl: NOT_FOR_SALE },
  ];
  const { zezoLoad, ZEZO } = await openCity({ player: '@Anna', answers: { empire_items: items } });
  await zezoLoad();
  const { canHire } = await import('./board.ts');
  const hiring = (rent: number, pct: number) => {
    const shop = { x: 1, y: 2 };
    Object.assign(ZEZO, { me: { tills: [{ ...shop, coins: 0, rent }], shared: [{ ...shop, pct }] } });
    return items.flatMap(({ code }) => (canHire(plot(1, 2, code)) ? code : []));
  };
  expect([hiring(3000, 0), hiring(600, 0), hiring(3000, 60)]).toEqual([['bakery'], [], []]);
});
