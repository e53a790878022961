import { beforeEach, expect, test, vi } from 'vitest';
import { get } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { readDeskPrices } from '../prices.ts';
import { install } from './alerts.ts';

vi.mock('../../../core/backend.ts', () => ({ get: vi.fn(), rpc: vi.fn() }));
vi.mock('../../../core/message.ts', () => ({ toast: vi.fn() }));

const stored = new Map([['korl-alerts', '[{"s":"AVAX","p":20,"d":1}]']]);

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
  });
  vi.stubGlobal('window', new EventTarget());
});

test('a price alert that is reached in the background waits for its player', async () => {
  vi.stubGlobal('document', { hidden: true });
  vi.mocked(get).mockResolvedValue([{ symbol: 'AVAX', price: 21 }]);
  install();
  await readDeskPrices();
  await vi.runOnlyPendingTimersAsync();
  expect(toast).not.toHaveBeenCalled();
  Object.assign(document, { hidden: false });
  await readDeskPrices();
  await vi.advanceTimersByTimeAsync(0);
  expect(toast).toHaveBeenCalledWith('Price alert: AVAX above $20.00', true, expect.anything());
  expect(stored.get('korl-alerts')).toBe('[]');
});
