import { afterEach, expect, test, vi } from 'vitest';
import type { MeRecord } from '../../../../records/city.ts';
import type { MessageAction } from '../../../core/message.ts';
import { openCity } from '../../../map/sync/city-for-tests.ts';

afterEach(() => vi.unstubAllGlobals());

const KEPT = 'These coins are kept for your first shop. Build it, and the rest is yours to spend.';

test.each([
  [{ balance: 500 }, 'Not enough coins.', 'Take them'],
  [{ balance: -1 }, 'You are in debt. Sell something or trade back into profit first.', undefined],
  [{ balance: 800 }, undefined, undefined],
  [{ balance: 5700, first_shop: 5000 }, KEPT, undefined],
  [{ balance: 5800, first_shop: 5000 }, undefined, undefined],
  [null, undefined, undefined],
])('with %o, a button for 800 coins says %s', async (me, message, label) => {
  const { ZEZO } = await openCity({ player: '@Anna' });
  const { toast } = await import('../../../core/message.ts');
  const { CERR } = await import('../../../map/sync/action-errors.ts');
  const { solutions } = await import('../../../map/sync/refusing.ts');
  const { disableFor } = await import('../../../panel/disabled-button.ts');
  const { whyNotPay } = await import('./paying.ts');
  const toasts: [string, MessageAction | undefined][] = [];
  toast.wrap('test', () => (text, _isNews, to) => void toasts.push([text, to]));
  solutions.no_coins = () => ({ action: { text: 'Take them', press() {} } });
  CERR.first_shop = KEPT;
  ZEZO.me = me as MeRecord | null;
  const button = { onclick: () => {} } as unknown as HTMLButtonElement;
  disableFor(button, whyNotPay(800));
  button.click = button.onclick as never;
  button.click();
  expect(toasts.map(([text, to]) => [text, to?.text])).toEqual(message ? [[message, label]] : []);
  expect(button.ariaDisabled).toBe(message && 'true');
});
