import { afterEach, expect, test, vi } from 'vitest';
import type { Way } from '../core/message.ts';
import { openCity } from '../map/sync/city-for-tests.ts';

afterEach(() => vi.unstubAllGlobals());

test.each([
  [{ balance: 500 }, 'Not enough coins.', 'Take them'],
  [{ balance: -1 }, 'You are in debt. Sell something or trade back into profit first.', undefined],
  [{ balance: 800 }, undefined, undefined],
  [null, undefined, undefined],
])('with %o, a button for 800 coins says %s', async (me, said, way) => {
  await openCity({ player: '@Anna' });
  const { toast } = await import('../core/message.ts');
  const { waysOn } = await import('../map/sync/refusing.ts');
  const { closeFor, whyNotPay } = await import('./closed.ts');
  const told: [string, Way | undefined][] = [];
  toast.wrap('test', () => (text, _isNews, to) => void told.push([text, to]));
  waysOn.no_coins = () => ({ way: { text: 'Take them', press() {} } });
  const button = { onclick: () => {} } as unknown as HTMLButtonElement;
  closeFor(button, whyNotPay(me, 800));
  button.click = button.onclick as never;
  button.click();
  expect(told.map(([text, to]) => [text, to?.text])).toEqual(said ? [[said, way]] : []);
  expect(button.ariaDisabled).toBe(said && 'true');
});
