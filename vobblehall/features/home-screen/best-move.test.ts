import { beforeEach, expect, test, vi } from 'vitest';
import type { BuildJob } from '../../../records/building-time.ts';
import { rentWithUpgrades } from '../../../records/buildings.ts';
import type { MeRecord, PlotTile } from '../../../records/city.ts';
import { toast } from '../../core/message.ts';
import { storeSignIn } from '../../core/player.ts';
import { ZEZO } from '../../map/state.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { refuse } from '../../map/sync/refusing.ts';
import { V3 } from '../../map/town.ts';
import { bestMove, MOVES, quickestCoins } from '../../panel/best-move.ts';
import { V3P } from '../../panel/screens.ts';
import * as building from '../building/catalogue.ts';
import * as sites from '../building/sites/site-card.ts';
import * as clans from '../clans/tab/clans-tab.ts';
import * as finished from '../guide/finished.ts';
import * as story from '../guide/story/story.ts';
import * as hall from '../hall/zezo-hall.ts';
import * as damage from '../land/boxes/damage-on-card.ts';
import * as plotCard from '../land/plot-card.ts';
import * as games from '../leisure/games/games.ts';
import { earnMoves } from '../money/earning/earn-moves.ts';
import * as earn from '../money/earning/earn-panel.ts';
import { EARN } from '../money/earning/earn-state.ts';
import * as partners from '../money/partners/partners-panel.ts';
import * as jobs from '../money/tasks/task-moves.ts';
import * as airport from '../worlds/travel/airport.ts';
import * as home from './home.ts';

const settled = {
  handle: '@anna',
  balance: 7499,
  pending: 0,
  rent: 700,
  times: 1,
  tiles: 2,
  max_tiles: 4,
  earned: 900,
  level: 1,
  awards: [],
  finished: [],
  free: [],
  covered: [],
  shared: [],
};
type Screen = 'earn' | 'clans' | 'lakehouse';
const noScreens: Screen[] = [];
const allScreens: Screen[] = ['earn', 'clans', 'lakehouse'];

const shop = { kind: 'biz', zone: null, hold_min: 0, size: 1 };
const lemonade = { ...shop, code: 'lemonade', name: 'Lemonade Stand', cost: 5000, rent: 500, lvl: 1 };
const gasstation = { ...shop, code: 'gasstation', name: 'Gas Station', cost: 26_000, rent: 1450, lvl: 4 };
const catalogue = { items: [lemonade], byCode: { lemonade }, dist: {} };

/** There is a street along x = 30. A free plot beside it costs 3,000 ¢, or 4,000 as the player's third. */
function cityWith(me: MeRecord, ...plots: Partial<PlotTile>[]) {
  const map = Object.fromEntries(plots.map((plot) => [`${plot.x},${plot.y}`, plot]));
  const tills = plots.map(({ x, y, item, upg }) => {
    const building = [lemonade, gasstation].find(({ code }) => code === item);
    return { x, y, coins: 0, rent: building ? rentWithUpgrades(building, upg ?? 0) : 0 };
  });
  Object.assign(ZEZO, { ...catalogue, me: { tills, ...me }, map });
}

vi.stubGlobal('location', { search: '', hash: '' });
const features = [home, plotCard, damage, hall, building, partners, story, sites, airport, earn, clans];
for (const feature of [...features, finished, jobs, games]) feature.install();
const moves = { ...MOVES };

beforeEach(() => {
  storeSignIn({ at: '', rt: '', exp: 0, handle: '@anna' });
  Object.assign(MOVES, moves);
  delete V3P.lakehouse;
});

test.each([
  ['in debt with rent waiting', { balance: -1, pending: 5000 }, 0, allScreens, 'Get out of debt'],
  ['out of debt, but still noted', { debt_since: '2026-01-01' }, 0, allScreens, 'Get out of debt'],
  ['a good deal of rent', { pending: 1000 }, 1, allScreens, 'Collect 1,000 ¢ rent'],
  [
    'a little rent and a wallet',
    { pending: 999, clan: { tag: 'OAK' }, wallet: '0xa' },
    0,
    allScreens,
    'Build on another map',
  ],
  [
    'a house on every other map that is open',
    { balance: 4299, clan: { tag: 'OAK' }, wallet: '0xa', built_on: ['lake'] },
    0,
    ['lakehouse'],
    'Come back tomorrow for 700 ¢',
  ],
  ['no land any more', { tiles: 0, rent: 0 }, 0, allScreens, 'Buy a plot and begin again'],
  ['the first coin', { earned: 0, pending: 1 }, 0, allScreens, 'Collect your first rent'],
  ['an empty plot', { balance: 5000 }, 1, allScreens, 'Build a shop on your empty plot'],
  ['an empty plot, and one coin short', { balance: 4999 }, 1, allScreens, 'Earn 1 ¢ more for a shop'],
  [
    'an empty plot, and that coin waiting',
    { balance: 4999, pending: 24 },
    1,
    allScreens,
    'Collect 24 ¢ rent',
  ],
  ['an empty plot without a street', { balance: 7000 }, 2, allScreens, 'Plant something beside your shop'],
  [
    'a reward and coins for a shop',
    { balance: 9000, free_coins: 1500 },
    0,
    allScreens,
    'Buy the plot next to yours',
  ],
  ['a reward and few coins', { balance: 4299, free_coins: 1500 }, 0, ['earn'], 'Take 1,500 ¢ for free'],
  ['coins for land, but no shop on it', { balance: 8999 }, 0, allScreens, 'Join a clan'],
  ['coins for land and a shop', { balance: 9000 }, 0, allScreens, 'Buy the plot next to yours'],
  ['all plots of the level', { balance: 9000, tiles: 4 }, 0, allScreens, 'Join a clan'],
  ['too few coins for both', {}, 0, allScreens, 'Join a clan'],
  ['coins for land and a tree', { balance: 4300 }, 0, noScreens, 'Come back tomorrow for 700 ¢'],
  ['nothing else there yet', { balance: 4299 }, 0, noScreens, 'Come back tomorrow for 700 ¢'],
  ['nothing to wait for', { balance: 4299, rent: 0 }, 0, noScreens, undefined],
] as const)('the best move with %s', (_, me, empty, screens, title) => {
  const available: readonly Screen[] = screens;
  if (available.includes('lakehouse')) V3P.lakehouse = () => {};
  if (!available.includes('clans')) delete MOVES.clan;
  if (!available.includes('earn')) for (const name of Object.keys(earnMoves)) delete MOVES[name];
  const record = { ...settled, ...me } as unknown as MeRecord;
  const stand = { x: 30, y: 26, handle: '@Anna', item: 'lemonade', upg: 3 };
  const other = { x: empty === 2 ? 29 : 30, y: 27, handle: '@Anna', item: empty ? null : 'tree' };
  cityWith(record, stand, other, { x: 40, y: 2, handle: '@ben', item: null });
  expect(bestMove(record)?.title).toBe(title);
});

test("a debt is paid with coins that wait, before anything is sold; rent can't be collected until then", () => {
  const button = (more: object) =>
    bestMove({ ...settled, pending: 5000, ...more } as unknown as MeRecord)?.button;
  expect(button({ balance: -500, free_coins: 500 })).toBe('Free coins');
  expect(button({ balance: -501, free_coins: 500 })).toBe('Sell or trade');
});

test('a refusal because of debt leads to coins that can pay it', () => {
  const messages: unknown[] = [];
  toast.wrap('test', () => (text, _isNews, to) => void messages.push([text, to?.text]));
  for (const balance of [-500, 0]) {
    cityWith({ ...settled, balance, free_coins: 500 } as unknown as MeRecord);
    refuse('in_debt');
  }
  expect(messages).toEqual([
    ['500 ¢ wait for you. That pays your debt.', 'Free coins'],
    [CERR.in_debt, undefined],
  ]);
});

test('suggests a repair before collecting rent', () => {
  const record = { ...settled, pending: 5000 } as unknown as MeRecord;
  const bar = { x: 1, y: 1, handle: '@Anna', item: 'coffee', damaged_at: '2026-01-01' };
  Object.assign(ZEZO, { me: record, map: { a: { ...bar, handle: '@ben', item: 'bank' }, b: bar } });
  expect(bestMove(record)?.title).toBe('Repair your coffee');
});

test('suggests collecting coins if they are needed for a repair', () => {
  const next = (balance: number) => {
    const record = { ...settled, balance, pending: 5000 } as unknown as MeRecord;
    cityWith(record, { x: 30, y: 26, handle: '@anna', item: 'lemonade', damaged_at: '2026-01-01' });
    return bestMove(record)?.button;
  };
  expect(next(500)).toBe('Show me');
  expect(next(499)).toBe('Collect now');
});

test('a shop that is being built is waited for, not collected from', () => {
  const soon = (seconds: number) => new Date(Date.now() + 1000 * seconds).toISOString();
  const job = { x: 1, y: 1, kind: 'build', started_at: soon(-30), ready_at: soon(90), mine: true };
  const record = { ...settled, balance: 0, clan: { tag: 'OAK' } } as unknown as MeRecord;
  Object.assign(ZEZO, { me: record, map: { 1: { x: 1, y: 1, handle: '@anna', item: 'coffee', job } } });
  expect(bestMove(record)?.title).toBe('Your coffee opens in 2m');
});

test('suggests making room for a first shop until the map shows one', () => {
  const next = (item: string) => {
    const record = { ...settled, tiles: 1, earned: 0, first_shop: 5000 } as unknown as MeRecord;
    cityWith(record, { x: 30, y: 26, handle: '@anna', item });
    return bestMove(record)?.title;
  };
  expect(next('tree')).toBe('Make room for your first shop');
  expect(next('lemonade')).not.toBe('Make room for your first shop');
});

test('a newcomer builds a first shop before a friend makes them a partner', () => {
  const next = (item: string | null) => {
    const partner_offer = { owner: '@ben', item: 'lemonade', pct: 20, price: 1000 };
    const record = {
      ...settled,
      tiles: 1,
      earned: 0,
      first_shop: 5000,
      partner_offer,
    } as unknown as MeRecord;
    cityWith(record, { x: 30, y: 27, handle: '@anna', item });
    return bestMove(record)?.title;
  };
  expect(next(null)).toBe('Build a shop on your empty plot');
  expect(next('lemonade')).toBe('@ben wants you as a partner');
});

test('a Mayor signs before anything is built', () => {
  V3.hall = { mayor: '@Anna', ordinance: 'green', is_waiting: true };
  const record = settled as unknown as MeRecord;
  cityWith(record, { x: 30, y: 27, handle: '@anna', item: null });
  expect(bestMove(record)?.title).toBe('You are the Mayor');
  V3.hall.is_waiting = false;
  expect(bestMove(record)?.title).toBe('Build a shop on your empty plot');
});

test('a trophy is put up where no shop can stand', () => {
  const next = (x: number, balance: number) => {
    const record = { ...settled, balance, clan: { tag: 'OAK' }, awards: [{}] } as unknown as MeRecord;
    cityWith(record, { x, y: 27, handle: '@anna', item: null });
    return bestMove(record)?.title;
  };
  expect(next(30, 5000)).toBe('Build a shop on your empty plot');
  expect(next(30, 4000)).toBe('Earn 1,000 ¢ more for a shop');
  expect(next(29, 4000)).toBe('Put up your trophy');
});

test('a newcomer with coins for a shop opens it before the story goes on, but first takes what the story pays', () => {
  const step = (event: string, go: string) => ({ name: event, hint: '', event, go, done: false });
  const next = (balance: number, open: object) => {
    const chapter = { n: 3, icon: '👋', reward: 2000, done: false, steps: [open] };
    const record = { ...settled, level: 3, balance, story: { chapter, of: 5 } } as unknown as MeRecord;
    cityWith(record, { x: 30, y: 26, handle: '@anna', item: 'lemonade' });
    return bestMove(record);
  };
  expect(next(12_697, step('changeLook', 'look'))?.title).toBe('Buy the plot next to yours');
  expect(next(1_000, step('changeLook', 'look'))?.title).toBe('changeLook');
  expect(next(12_697, step('ringBell', 'nyse'))?.title).toBe('ringBell');
});

test.each([
  [
    'returning players who have several things to collect',
    2,
    { pending: 5000, waiting: ['visitors'] },
    'Collect all',
  ],
  ['players whose rent alone waits', 2, { pending: 5000 }, 'Collect now'],
  ['newcomers, who get to know each place', 0, { pending: 5000, waiting: ['visitors'] }, 'Collect now'],
])('the first move for %s', (_, daysHere, more, button) => {
  const perks = { joined_at: new Date(Date.now() - daysHere * 86_400_000).toISOString() };
  expect(bestMove({ ...settled, ...more, perks } as unknown as MeRecord)?.button).toBe(button);
});

test('suggests the quickest coins to players who are short of them', () => {
  const button = (more: object, missing = 230) =>
    quickestCoins({ ...settled, finished: [], free: [], ...more } as unknown as MeRecord, missing)?.button;
  const finished = [{ screen: 'goals', count: 2, coins: 500 }];
  const EARNING = { list: [{ reward: 40 }], done_today: 0, cap: 12 };
  Object.assign(EARN, { d: { tasks: EARNING, boost: { mult: 1 } } });
  expect(button({ finished, pending: 300, free_coins: 500, free: ['arcade'] })).toBe('Collect now');
  expect(button({ finished, free_coins: 500, free: ['arcade'] })).toBe('Collect all');
  expect(button({ free_coins: 500, free: ['arcade'] })).toBe('Free coins');
  expect(button({ free: ['arcade'] })).toBe('To the wheel');
  expect(button({})).toBe('Earn coins');
  expect(button({}, 5_000)).toBeUndefined();
  // Tasks that only come back tomorrow or in an hour aren't suggested.
  for (const done of [{ done_today: 12 }, { list: [{ reward: 40, state: 'done' }] }]) {
    Object.assign(EARN.d ?? {}, { tasks: { ...EARNING, ...done } });
    expect(quickestCoins(settled as unknown as MeRecord)).toBeUndefined();
  }
  EARN.d = undefined;
});

test('suggests replacing the worst shop if all land is built and upgraded', () => {
  const next = (balance: number, me: object = {}, { upg = 3, ...site }: Partial<PlotTile> = {}) => {
    const record = { ...settled, balance, max_tiles: 2, level: 5, ...me } as unknown as MeRecord;
    const stand = { x: 30, y: 26, handle: '@anna', item: 'lemonade', upg };
    cityWith(record, { ...stand, y: 27, item: 'gasstation', upg: 3, ...site }, stand);
    Object.assign(ZEZO, { items: [lemonade, gasstation], byCode: { lemonade, gasstation } });
    return bestMove(record);
  };
  // The shop sells for 3,000 ¢ and earns 875 ¢ a day by now.
  expect(next(23_000)?.title).toBe('Make room for a better shop');
  expect(next(23_000)?.text).toContain('Gas Station, with 575 ¢ more a day');
  expect(next(22_999)?.title).toBe('Join a clan');
  const saving = next(13_000, { clan: { tag: 'OAK' }, free: ['golf'] });
  expect(saving?.title).toBe('Earn 10,000 ¢ more for another shop');
  expect(saving?.text).toContain('in the place of your Lemonade Stand: Gas Station, with 575 ¢ more a day.');
  expect(next(23_000, { level: 4 })?.title).toBe('Join a clan');
  expect(next(23_000, { shared: [{ x: 30, y: 26, pct: 20, owed: 0 }] })?.title).toBe('Join a clan');
  expect(next(23_000, { max_tiles: 3 })?.title).toBe('Buy the plot next to yours');
  expect(next(23_000, {}, { upg: 2 })?.title).toBe('Upgrade your Lemonade Stand');
  const job = { ready_at: '2999-01-01', mine: true } as BuildJob;
  expect(next(23_000, {}, { job })?.title).toBe('Make room for a better shop');
});

test('newcomers build affordable shops instead of saving for better ones', () => {
  const coffee = { ...shop, code: 'coffee', name: 'Coffee Bar', cost: 8000, rent: 1100, lvl: 1 };
  const record = { ...settled, balance: 8000 } as unknown as MeRecord;
  cityWith(record, { x: 30, y: 26, handle: '@anna', item: 'lemonade', upg: 3 });
  Object.assign(ZEZO, { items: [lemonade, coffee], byCode: { lemonade, coffee } });
  expect(bestMove(record)?.title).toBe('Buy the plot next to yours');
});

test('expensive land is only bought with enough coins for a good shop', () => {
  const next = (balance: number) => {
    const me = { balance, rent: 10_000, tiles: 20, max_tiles: 21, level: 5, free: ['golf'] };
    const record = { ...settled, ...me, clan: { tag: 'OAK' } } as unknown as MeRecord;
    const tree = { x: 30, handle: '@anna', item: 'tree' };
    cityWith(record, ...Array.from({ length: 20 }, (_, index) => ({ ...tree, y: 26 + index })));
    Object.assign(ZEZO, { items: [lemonade, gasstation], byCode: { lemonade, gasstation } });
    return bestMove(record)?.title;
  };
  expect(next(40_000)).toContain('more for another shop');
  expect(next(60_000)).toBe('Buy the plot next to yours');
});

test('plots are counted in words', () => {
  const record = { ...settled, tiles: 3 } as unknown as MeRecord;
  const empty = (y: number) => ({ x: 30, y, handle: '@anna' });
  cityWith(record, empty(1));
  expect(bestMove(record)?.text).toContain('You own 1 empty plot.');
  cityWith(record, empty(1), empty(2));
  expect(bestMove(record)?.text).toContain('You own 2 empty plots.');
});

/** Stubs `localStorage`, which stores dismissed moves. */
function withStore() {
  const device = new Map<string, string>();
  const getItem = (key: string) => device.get(key) ?? null;
  vi.stubGlobal('localStorage', { getItem, setItem: device.set.bind(device) });
}

test("a postponed shop isn't suggested again today, except to others on the device", () => {
  withStore();
  const record = { ...settled, balance: 9000, tiles: 4, clan: { tag: 'OAK' } } as unknown as MeRecord;
  cityWith(record, { x: 30, y: 27, handle: '@anna', item: null });
  expect(bestMove(record)?.title).toBe('Build a shop on your empty plot');
  bestMove(record)?.later?.();
  expect(bestMove(record)?.title).toBe('Come back tomorrow for 700 ¢');
  storeSignIn({ at: '', rt: '', exp: 0, handle: '@ben' });
  cityWith(record, { x: 30, y: 27, handle: '@ben', item: null });
  expect(bestMove(record)?.title).toBe('Build a shop on your empty plot');
});

test('suggests the quickest payback first, and postponed moves again tomorrow', () => {
  withStore();
  const move = (tiles: number, more: object) => {
    const record = { ...settled, tiles, max_tiles: 8, clan: { tag: 'OAK' }, ...more } as unknown as MeRecord;
    const plot = (index: number) => ({
      x: 30,
      y: 26 + index,
      handle: '@anna',
      item: index ? 'tree' : 'lemonade',
    });
    cityWith(record, ...Array.from({ length: tiles }, (_, index) => plot(index)));
    return bestMove(record);
  };
  expect(move(1, { balance: 7300, pending: 400 })?.title).toBe('Earn 700 ¢ more for another shop');
  expect(move(1, { balance: 7600, pending: 400 })?.title).toBe('Collect 400 ¢ rent');
  expect(move(1, { balance: 8000, pending: 400 })?.title).toBe('Buy the plot next to yours');
  // The fifth plot costs as much as its shop, and the player can't afford a better shop.
  expect(move(4, { balance: 12_510 })?.title).toBe('Upgrade your Lemonade Stand');
  expect(move(4, { balance: 2450, pending: 60 })?.title).toBe('Collect 60 ¢ rent');
  move(4, { balance: 12_510 })?.later?.();
  expect(move(4, { balance: 12_510 })?.title).toBe('Buy the plot next to yours');
  const putters = { balance: 7300, free: ['golf'] };
  expect(move(1, putters)?.button).toBe('To the course');
  move(1, putters)?.later?.();
  expect(move(1, putters)?.title).toBe('Come back tomorrow for 700 ¢');
});
