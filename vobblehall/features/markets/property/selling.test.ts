import { afterEach, expect, test, vi } from 'vitest';
import { anna, openCity, plot } from '../../../map/sync/city-for-tests.ts';

afterEach(() => {
  vi.unstubAllGlobals();
});

test('no question about selling a deed appears after another plot was selected', async () => {
  const questions = { ask: vi.fn(), askNumber: vi.fn() };
  vi.doMock('../../../shared/ask.ts', () => questions);
  vi.doMock('../../land/card-actions.ts', () => ({ actionRow() {} }));
  const presses = new Map<string, () => Promise<void>>();
  const v3Btn = (_: unknown, text: string, press: () => Promise<void>) => presses.set(text, press);
  const part = () => ({
    append() {},
    after() {},
    insertBefore() {},
    replaceChildren() {},
    querySelector: part,
  });
  vi.doMock('../../../panel/kit.ts', () => ({ v3Btn, v3Box: part }));
  const range = { least: 1, most: 9 };
  const { ZEZO, zezoLoad, answers } = await openCity({
    player: '@anna',
    answers: { empire_map: [plot(10, 10), plot(11, 10)], empire_me: { ...anna, shared: [] } },
  });
  const selectOther = (answer: object) => () => {
    ZEZO.sel = { x: 11, y: 10 };
    return answer;
  };
  answers.empire_to_sell = selectOther({ land: [{ x: 10, y: 10, back: 500 }] });
  answers.empire_sale_prices = selectOther({ coins: range, korl: range });
  answers.empire_fair_prices = selectOther(range);
  answers.empire_deeds = {
    me: '0xa',
    kinds: [{ id: 1, price: 5 }],
    lots: [[1001, 1, 0, 10, 10, true, '0xa', '@anna', null]],
  };
  await zezoLoad();
  const { showOwned } = await import('../../land/owned-plot.ts');
  const { v3SellPrompt } = await import('./selling.ts');
  ZEZO.sel = { x: 10, y: 10 };
  showOwned({ append() {} } as never, plot(10, 10));
  await presses.get('Sell land')?.();
  expect(ZEZO.sel).toEqual({ x: 11, y: 10 });
  ZEZO.sel = { x: 10, y: 10 };
  await v3SellPrompt(plot(10, 10));
  ZEZO.sel = { x: 10, y: 10 };
  const { dLoad } = await import('../deeds/deed-state.ts');
  await dLoad();
  const { dCardExtra } = await import('../deeds/deed-box.ts');
  Object.assign(document, { getElementById: part, createElement: part });
  vi.stubGlobal('ethereum', {});
  dCardExtra();
  await presses.get('🏷️ Sell deed')?.();
  expect(ZEZO.sel).toEqual({ x: 11, y: 10 });
  expect(questions.ask).not.toHaveBeenCalled();
  expect(questions.askNumber).not.toHaveBeenCalled();
});
