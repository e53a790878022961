import { expect, test, vi } from 'vitest';
import { openCity } from '../../../../map/sync/city-for-tests.ts';

test('fair prices for many rides are reported once', async () => {
  await openCity({ player: '@Anna', answers: { empire_park_price: true } });
  const { PARK } = await import('../state.ts');
  const { toast } = await import('../../../../core/message.ts');
  const { pendingTaps } = await import('../../../leisure/taps.ts');
  const { setFairPrices } = await import('./questions.ts');
  const items = [1, 2, 3].map(
    (id) => ({ id, code: 'maze', x: id, y: 1, rot: 0, price: 0, back: 0 }) as const,
  );
  Object.assign(PARK, { view: { items: [...items] } });
  const message = vi.fn();
  toast.wrap('test', () => message);
  await setFairPrices([...items]);
  await pendingTaps();
  await vi.waitFor(() => expect(message).toHaveBeenCalledWith('🏷 Price set'));
  expect(message).toHaveBeenCalledOnce();
});
