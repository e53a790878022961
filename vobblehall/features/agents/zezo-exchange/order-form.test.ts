import { beforeEach, expect, test, vi } from 'vitest';
import { zezoAct } from '../../../map/sync/actions.ts';
import { isSecondPress } from '../../../panel/double-press.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { showOrder } from './order-form.ts';
import { type Exchange, XC } from './state.ts';

const part = vi.hoisted(() => () => ({ append() {}, classList: { add() {} }, dataset: {} }));
vi.mock('../../../core/player.ts', async (original) => ({
  ...(await original<object>()),
  verified: () => true,
}));
vi.mock('../../../map/sync/actions.ts', () => ({ zezoAct: vi.fn() }));
vi.mock('../../../panel/double-press.ts', () => ({ isSecondPress: vi.fn() }));
vi.mock('../../../panel/kit.ts', () => ({ choiceOf: part, v3Box: part, v3Btn: vi.fn() }));
vi.mock('../../../panel/screens.ts', () => ({ refreshScreen() {} }));
vi.mock('./fields.ts', () => ({ listField() {}, numberField: part }));

beforeEach(() => {
  vi.stubGlobal('document', { createElement: part });
  XC.order = { side: 'sell', qty: '5', price: '49' };
  showOrder({} as HTMLElement, { m: { companies: [] } } as never as Exchange, { code: 'AIR' } as never);
});

function placeOrder() {
  return vi.mocked(v3Btn).mock.lastCall?.[2]({ closest: () => null } as never);
}

test('input during the reload after an order belongs to the next one', async () => {
  vi.mocked(zezoAct).mockImplementation(async (_, args, message) => {
    expect(args).toMatchObject({ p_qty: 5, p_price: 49 });
    if (typeof message === 'function') message(true as never);
    XC.order.qty = '3';
    return undefined;
  });
  await placeOrder();
  expect(XC.order).toEqual({ side: 'sell', qty: '3', price: '' });
});

test('a double press places one order', async () => {
  vi.mocked(zezoAct).mockReset();
  vi.mocked(isSecondPress).mockReturnValue(true);
  await placeOrder();
  expect(zezoAct).not.toHaveBeenCalled();
});
