import { expect, test, vi } from 'vitest';

const me = `0x${'a'.repeat(40)}`;
const word = (value: bigint) => `0x${value.toString(16).padStart(64, '0')}`;

test('whoever swaps on a slow chain is asked to look before they swap again', async () => {
  vi.useFakeTimers();
  Object.assign(SETTINGS, { korlSwap: `0x${'b'.repeat(40)}`, korlToken: `0x${'c'.repeat(40)}` });
  const button = { disabled: false };
  const parts: Record<string, Record<string, unknown>> = {
    swap: { querySelector: () => button },
    amount: { value: '1' },
    coin: { value: 'buy' },
    quote: {},
    progress: {},
  };
  vi.stubGlobal('document', { getElementById: (id: string) => parts[id] });
  vi.stubGlobal('window', globalThis);
  vi.stubGlobal('location', { href: 'http://city.test/trade/', origin: 'http://city.test' });
  const sent: unknown[] = [];
  vi.stubGlobal('ethereum', {
    async request({ method, params }: { method: string; params?: unknown[] }) {
      if (method === 'eth_sendTransaction') sent.push(params);
      const answers = { eth_requestAccounts: [me], eth_chainId: `0x${SETTINGS.chainId.toString(16)}` };
      return { ...answers, eth_sendTransaction: '0xabc' }[method];
    },
  });
  // The chain has the swap, but in no block yet.
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) => {
    const { method } = JSON.parse(String(body));
    return Response.json({ result: method === 'eth_call' ? word(10n ** 18n) : null });
  });
  await import('./swap.module.ts');
  const { onsubmit } = parts.swap as { onsubmit(event: object): Promise<void> };
  const swapped = onsubmit({ preventDefault() {} });
  await vi.advanceTimersByTimeAsync(200_000);
  await swapped;
  expect(sent).toHaveLength(1);
  expect(parts.progress?.textContent).toContain('Look into your wallet');
  expect(parts.amount?.value).toBe('');
});
