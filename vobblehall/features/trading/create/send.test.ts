/*
 * Simulates an order whose answer was lost, and expects one reload of the pane and a toast. The
 * toast is due because there is no status line: message is null, so send can't find a connected
 * element to write to.
 */
import { expect, test, vi } from 'vitest';
import { Refusal } from '../../../core/errors.ts';
import { toast } from '../../../core/message.ts';
import { send } from './send.ts';
import { cxLoad } from './state.ts';

vi.mock('../../../core/message.ts', () => ({ toast: vi.fn() }));
vi.mock('../need-name.ts', () => ({ needName: () => true }));

test('after a lost answer, the Create desk shows whether an order is done', async () => {
  const read = vi.fn();
  cxLoad.after('test', read);
  const sending = { button: {} as HTMLButtonElement, message: null, otherwise: 'Order failed.' };
  await send(sending, () => Promise.reject(new Refusal('maybe_done', 'maybe_done')));
  expect(read).toHaveBeenCalledOnce();
  expect(toast).toHaveBeenCalledWith(expect.stringContaining('Look whether it is done'));
});
