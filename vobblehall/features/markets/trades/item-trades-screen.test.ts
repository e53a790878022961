import { expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test.each([
  ['a swap', [{ id: 2, name: 'Lamp' }], ['Accept this trade?']],
  ['a present', [], []],
])('accepting %s only asks if the player gives something', async (_, want, questions) => {
  await openCity({ player: '@anna', answers: { empire_trade_answer: { status: 'failed' } } });
  const asked: string[] = [];
  const presses = new Map<string, (button: object) => unknown>();
  vi.doMock('../../../shared/ask.ts', () => ({
    ask: async ({ title }: { title: string }) => !asked.push(title),
  }));
  const element = () => ({ append() {} });
  vi.doMock('../../../panel/kit.ts', async (original) => ({
    ...(await original<object>()),
    v3Box: element,
    v3Btn: (_row: object, text: string, press: () => unknown) => presses.set(text, press),
  }));
  Object.assign(document, { createElement: element });
  const { itemTrades } = await import('./item-trades.ts');
  const trade = { id: 1, who: '@ben', give: [{ id: 1, name: 'Sofa' }], want };
  const answer = { incoming: [trade], outgoing: [], history: [] };
  vi.spyOn(itemTrades, 'show').mockImplementation((_body, fill) => fill(answer as never));
  const { screen } = await import('./item-trades-screen.ts');
  screen({} as HTMLElement);
  await presses.get('Accept')?.({});
  expect(asked).toEqual(questions);
});
