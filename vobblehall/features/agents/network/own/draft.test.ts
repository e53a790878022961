import { expect, test } from 'vitest';
import type { NetAgent, NetMe } from '../../../../../records/agents/network.ts';
import { draftOf } from './draft.ts';

const agent = {
  status: 'new',
  trading: { rules: [], budget: 0, spent: 0 },
  cfg: { markup: 1.2, floor: 0.8, restock: [] },
  ...{ shop_x: null, shop_y: null, shop_name: null },
};
const trader = { ...agent, id: 1, role: 'trader' } as unknown as NetAgent;
const keeper = { ...agent, id: 2, role: 'shop' } as unknown as NetAgent;
const tycoon = { ...agent, id: 3, role: 'tycoon', shop_x: 5, shop_y: 6 } as unknown as NetAgent;
const plots: NetMe['plots'] = [
  [1, 2, null],
  [5, 6, 'house'],
  [7, 8, 'tent'],
];
const me = { plots, agents: [trader, keeper, tycoon] } as unknown as NetMe;

test('a new shop opens at a house without one, an old one stays, and a trader has none', () => {
  expect([keeper, tycoon, trader].map((each) => draftOf(each, me).here.plot)).toEqual(['7,8', '', '']);
});

test('an unsaved draft is kept, and merged with changes from another device', () => {
  draftOf(keeper, me).here.shop = 'Sit Down';
  const cfg = { ...keeper.cfg, markup: 1.5 };
  const { here } = draftOf({ ...keeper, cfg, shop_name: 'Stand Up' }, me);
  expect(here).toMatchObject({ shop: 'Sit Down', markup: '1.5' });
});
