import { expect, test, vi } from 'vitest';
import type { MeRecord } from '../../../../records/city.ts';
import type { HotInfo, HotSpot } from '../../../../records/markets/hot-properties.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { spotCards } from './spots.ts';

vi.mock('../../../core/player.ts', () => ({ verified: () => true }));
vi.mock('../../../map/sync/actions.ts', () => ({ zezoAct: vi.fn(async () => {}) }));
vi.mock('../../../map/sync/refusing.ts', () => ({ refuse: vi.fn() }));
vi.mock('../../../panel/kit.ts', () => ({ v3Btn: vi.fn(() => ({})) }));
vi.mock('../../../panel/screens.ts', () => ({ refreshScreen() {} }));
vi.mock('../../../panel/stable-order.ts', () => ({ stableOrder: (_: string, spots: HotSpot[]) => spots }));
vi.mock('./round.ts', () => ({ HOT: {}, hotLoad: async () => {} }));
vi.stubGlobal('document', { createElement: () => ({ append() {}, style: { setProperty() {} } }) });

function press(price: number) {
  const spot = {
    id: 'bench',
    icon: '🪑',
    name: 'The sunny bench',
    area: 'Harbor',
    buys: 1,
    owner: '',
    price,
  };
  spotCards([spot as HotSpot], { props: [], room: null } as unknown as HotInfo['me']);
  const [, text, pressed] = vi.mocked(v3Btn).mock.lastCall ?? [];
  pressed?.({} as HTMLButtonElement);
  return text;
}

test('the first press refuses players who lack the coins', () => {
  ZEZO.me = { balance: 400 } as MeRecord;
  expect([500, 500].map(press)).toEqual(['Buy · 500 ¢', 'Buy · 500 ¢']);
  expect(refuse).toHaveBeenCalledWith('no_coins');
  ZEZO.me = null;
});

test('the second press buys only at the price of the first', () => {
  expect([500, 650, 650].map(press)).toEqual(['Buy · 500 ¢', 'Buy · 650 ¢', 'Tap again: buy for 650 ¢']);
  const orders = vi.mocked(zezoAct).mock.calls.map(([, order]) => order);
  expect(orders).toEqual([{ p_id: 'bench', p_price: 650 }]);
});
