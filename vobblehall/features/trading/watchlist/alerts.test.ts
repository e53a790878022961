import { beforeEach, expect, test, vi } from 'vitest';
import { get } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { loadPrices } from '../../../core/page/prices.ts';
import { readDeskPrices } from '../prices.ts';
import { install } from './alerts.ts';

vi.mock('../../../core/backend.ts', () => ({ get: vi.fn(), rpc: vi.fn() }));
vi.mock('../../../core/message.ts', () => ({ toast: vi.fn() }));

const stored = new Map<string, string>();

beforeEach(() => {
  stored.set('korl-alerts', '[{"s":"AVAX","p":20,"d":1}]');
  vi.mocked(toast).mockClear();
  vi.useFakeTimers();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
  });
  vi.stubGlobal('window', new EventTarget());
});

test.each([
  ['on', readDeskPrices],
  ['off', loadPrices],
])(
  'with the older games %s, an alert that is reached in the background waits for its player',
  async (games, readPrices) => {
    vi.stubGlobal('SETTINGS', { ...SETTINGS, vobbleOff: games === 'off' });
    vi.stubGlobal('document', { hidden: true });
    vi.mocked(get).mockResolvedValue([{ symbol: 'AVAX', price: 21 }]);
    install();
    await readPrices();
    await vi.runOnlyPendingTimersAsync();
    expect(toast).not.toHaveBeenCalled();
    Object.assign(document, { hidden: false });
    await readPrices();
    await vi.advanceTimersByTimeAsync(0);
    expect(toast).toHaveBeenCalledWith(
      'Price alert: AVAX above $20.00',
      true,
      games === 'on' ? expect.anything() : undefined,
    );
    expect(stored.get('korl-alerts')).toBe('[]');
  },
);
