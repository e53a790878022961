import { beforeEach, expect, test, vi } from 'vitest';

const me = `0x${'a'.repeat(40)}`;
const word = (value: bigint) => `0x${value.toString(16).padStart(64, '0')}`;

let parts: Record<string, Record<string, unknown>>;
let sent: unknown[];
/** The output of a swap. */
let out = 10n ** 18n;

beforeEach(async () => {
  vi.useFakeTimers();
  vi.resetModules();
  Object.assign(SETTINGS, { korlSwap: `0x${'b'.repeat(40)}`, korlToken: `0x${'c'.repeat(40)}` });
  const button = { disabled: false };
  parts = {
    swap: { querySelector: () => button },
    amount: { value: '1' },
    coin: { value: 'buy' },
    quote: {},
    progress: {},
  };
  vi.stubGlobal('document', { getElementById: (id: string) => parts[id] });
  vi.stubGlobal('window', globalThis);
  vi.stubGlobal('location', { href: 'http://city.test/trade/', origin: 'http://city.test' });
  sent = [];
  vi.stubGlobal('ethereum', {
    async request({ method, params }: { method: string; params?: unknown[] }) {
      if (method === 'eth_sendTransaction') sent.push(params);
      const answers = { eth_requestAccounts: [me], eth_chainId: `0x${SETTINGS.chainId.toString(16)}` };
      return { ...answers, eth_sendTransaction: '0xabc' }[method];
    },
  });
  // The transaction stays pending.
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) => {
    const { method } = JSON.parse(String(body));
    return Response.json({ result: method === 'eth_call' ? word(out) : null });
  });
  await import('./swap.module.ts');
});

async function swap() {
  const { onsubmit } = parts.swap as { onsubmit(event: object): Promise<void> };
  const swapped = onsubmit({ preventDefault() {} });
  await vi.advanceTimersByTimeAsync(200_000);
  await swapped;
}

test('after a slow swap, players are asked to check their wallet first', async () => {
  await swap();
  expect(sent).toHaveLength(1);
  expect(parts.progress?.textContent).toContain('Look into your wallet');
  expect(parts.amount?.value).toBe('');
});

test('a lower price is shown again before the wallet is asked', async () => {
  const { oninput } = parts.amount as { oninput(): Promise<void> };
  await oninput();
  out /= 2n;
  await swap();
  expect(sent).toHaveLength(0);
  expect(parts.progress?.textContent).toContain('The price moved meanwhile');
  await swap();
  expect(sent).toHaveLength(1);
});
