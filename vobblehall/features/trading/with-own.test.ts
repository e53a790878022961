import { afterEach, expect, test, vi } from 'vitest';
import { later, openCity } from '../../map/sync/city-for-tests.ts';

afterEach(() => vi.unstubAllGlobals());

/** A city whose markets have so much data that the page only loads the first rows, and others on request. */
async function openBusyCity(tables: Record<string, object[]>) {
  await openCity({ player: '@anna' });
  vi.stubGlobal('location', { search: '' });
  vi.stubGlobal('fetch', async (address: string) => {
    const [, view = '', column, id] = /\/(\w+)\?(?:.*&(\w+)=in\.\((\w+)\))?/.exec(address) ?? [];
    const answered = address.includes('resolved_at=not') ? { resolved_at: '2026-12-28T21:00:00Z' } : {};
    const rows = column ? [{ [column]: Number(id), ticker: view, ...answered }] : (tables[view] ?? []);
    return Response.json(rows);
  });
}

test('unpopular shares and questions are listed for players who hold them or voted', async () => {
  await openBusyCity({
    cx_holdings: [
      { kind: 'etf', ref_id: 7 },
      { kind: 'ipo', ref_id: 8 },
    ],
    mx_holdings: [{ meme_id: 9 }],
    q_votes: [
      { question_id: 10, payout: null },
      { question_id: 11, payout: 50 },
    ],
  });
  vi.doMock('./create/etfs.ts', () => ({ etfUi: () => {} }));
  vi.doMock('./create/companies.ts', () => ({ ipoUi: () => {} }));
  const { CX } = await import('./create/state.ts');
  const { cxMarket } = await import('./create/market.ts');
  await cxMarket();
  expect([CX.etf, CX.ipo].flat()).toEqual([
    { id: 7, ticker: 'etf_market' },
    { id: 8, ticker: 'ipo_market' },
  ]);
  const { MX, readMarket } = await import('./memes/state.ts');
  await readMarket();
  expect(MX.list).toEqual([{ meme_id: 9, ticker: 'mx_market' }]);
  const { readQuestions } = await import('./create/read-questions.ts');
  const { asked, answered } = await readQuestions('@anna');
  expect(asked).toEqual([{ id: 10, ticker: 'q_feed' }]);
  expect(answered).toEqual([expect.objectContaining({ id: 11 })]);
});

test("players' own questions and notes are always listed, even once settled", async () => {
  await openCity({ player: '@anna' });
  const at = '2026-12-28T21:00:00Z';
  vi.stubGlobal('fetch', async (address: string) => {
    const isOwn = address.includes('handle_key=eq.%40anna');
    if (address.includes('q_feed')) return Response.json(isOwn ? [{ id: 3, resolved_at: at }] : []);
    if (!address.includes('analyst_feed')) return Response.json([]);
    const own = address.includes('result=is.null') ? { id: 2 } : { id: 1, result: 'hit' };
    return Response.json([isOwn ? own : { id: 40 }]);
  });
  vi.doMock('../../panel/kit.ts', () => ({}));
  vi.doMock('./create/forms/note-form.ts', () => ({}));
  const { readQuestions } = await import('./create/read-questions.ts');
  expect((await readQuestions('@anna')).answered).toEqual([{ id: 3, resolved_at: at }]);
  const { readNotes } = await import('./create/analysts.ts');
  expect((await readNotes('@anna')).map(({ id }) => id)).toEqual([40, 2, 1]);
});

test("a player's own fund is listed beside the most copied ones", async () => {
  const rows: Record<string, (keys: string[]) => object[]> = {
    fund_board: (keys) => (keys.length ? keys : ['@known']).map((handle_key) => ({ handle_key })),
    fund_followers: () => [{ manager_key: '@ben', scale: 50 }],
    funds: () => [{ name: 'Divo Capital', open: true }],
  };
  await openCity({ player: '@anna' });
  vi.stubGlobal('fetch', async (address: string) => {
    const [, view = '', keys = ''] = /\/(\w+)\?(?:.*=in\.\((.+)\))?/.exec(decodeURIComponent(address)) ?? [];
    return Response.json(rows[view]?.(keys.split(',').filter(Boolean)));
  });
  vi.doMock('../../panel/kit.ts', () => ({}));
  const { readFunds } = await import('./create/funds.ts');
  const [funds] = await readFunds('@anna');
  expect(funds.map(({ handle_key }) => handle_key)).toEqual(['@known', '@ben', '@anna']);
});

test('new launches are listed beside popular ones', async () => {
  await openCity({ player: '@anna' });
  const popular = Array.from({ length: 300 }, (_, index) => ({ id: 300 - index }));
  vi.stubGlobal('fetch', async (address: string) => {
    const rows = address.includes('order=id.desc') ? [{ id: 301 }, { id: 300 }] : popular;
    return Response.json(address.includes('_market') ? rows : []);
  });
  vi.doMock('./create/etfs.ts', () => ({ etfUi: () => {} }));
  vi.doMock('./create/companies.ts', () => ({ ipoUi: () => {} }));
  const { CX } = await import('./create/state.ts');
  const { cxMarket } = await import('./create/market.ts');
  await cxMarket();
  for (const rows of [CX.etf, CX.ipo]) expect(rows).toEqual([...popular, { id: 301 }]);
});

test('after a lost answer, the player is told at once, and the meme market shows the purchase', async () => {
  await openCity({
    player: '@anna',
    answers: {
      mx_trade: new Error('maybe_done'),
      ...{ mx_market: [{ meme_id: 9 }], mx_holdings: [{ meme_id: 9 }], mx_votes: [], desk_leaders: [] },
    },
  });
  vi.stubGlobal('location', { search: '' });
  const { MX } = await import('./memes/state.ts');
  const { sendTrade } = await import('./memes/sending.ts');
  const results: unknown[] = [];
  await sendTrade({ meme_id: 9 } as never, 'buy', 100, (text) => results.push(text, ...MX.bags));
  expect(results).toEqual([expect.stringContaining('Look whether it is done')]);
  expect(MX.bags).toEqual([{ meme_id: 9 }]);
});

test.each([
  ['answer', []],
  ['failure', new Error('503')],
])('a late %s to an older request removes no new shares or notes', async (_what, older) => {
  const before = [later(), later(), later()] as const;
  const holdings = [before[0].answer, [{ meme_id: 9 }]];
  const bags = [before[1].answer, [{ kind: 'etf', ref_id: 7 }]];
  const analysts = [before[2].answer, []];
  await openCity({
    player: '@anna',
    answers: {
      mx_holdings: () => holdings.shift(),
      cx_holdings: () => bags.shift(),
      analyst_board: () => analysts.shift(),
      analyst_feed: [],
      ...{ mx_market: [{ meme_id: 9 }], mx_votes: [], desk_leaders: [] },
      ...{ etf_market: [{ id: 7 }], ipo_market: [] },
    },
  });
  vi.stubGlobal('location', { search: '' });
  const notes = { replaceChildren: vi.fn() };
  document.getElementById = (id) => (id === 'anafeed' ? (notes as never) : null);
  const sayFailed = vi.fn();
  vi.doMock('../../panel/kit.ts', () => ({ showFailure: sayFailed }));
  vi.doMock('./create/forms/note-form.ts', () => ({ anaPx() {} }));
  const { anaLoad } = await import('./create/analysts.ts');
  const { MX, readMarket } = await import('./memes/state.ts');
  const { CX } = await import('./create/state.ts');
  const { cxMarket } = await import('./create/market.ts');
  const slow = [readMarket(), cxMarket(), anaLoad()];
  await Promise.all([readMarket(), cxMarket(), anaLoad()]);
  for (const { send } of before) send(older);
  await Promise.all(slow);
  expect([MX.bags, CX.bags]).toEqual([[{ meme_id: 9 }], [{ kind: 'etf', ref_id: 7 }]]);
  expect(notes.replaceChildren).toHaveBeenCalledOnce();
  expect(sayFailed).not.toHaveBeenCalled();
});
