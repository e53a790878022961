/*
 * Runs `execute` against a simulated wallet, bridge and clock, and compares how a payment ends,
 * what the player reads last and which transactions the wallet was asked to send. `pay` sets this
 * up: it stubs `fetch`, starts the payment, and lets the fake time run until the payment has
 * settled. The wallet's usual answers describe a payment that succeeds, so a test only names what
 * differs.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { PayAsset, Route } from '../../records/wallet/routes.ts';
import type { WalletProvider } from '../../vobblehall/shared/wallet-provider.ts';
import { type Payment, wallet } from './execute.ts';

const [me, spender, token] = ['a', 'b', 'c'].map((digit) => `0x${digit.repeat(40)}` as const) as [
  `0x${string}`,
  `0x${string}`,
  `0x${string}`,
];
const chain = { id: 1, n: 'Ethereum', nat: 'ETH', logo: null, natLogo: null, natP: 0 };
const coin: PayAsset = { chain, a: `0x${'0'.repeat(40)}`, s: 'ETH', d: 18, l: null, p: 0, nat: true };
const route: Route = {
  action: { fromAmount: '500' },
  estimate: { approvalAddress: spender },
  transactionRequest: { to: spender, data: '0x12', value: '0x1', gasLimit: '0x9' },
};

// Polling would wait for minutes in real time, so the fake timers must be in place before a
// payment starts.
beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('location', { href: 'http://city.test/' });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** The called function and its last argument. */
function inShort(data: string) {
  // The first ten characters are `0x` and the four-byte selector, and the last 64 digits are one
  // 32-byte argument. An approval of 500 becomes `0x095ea7b3 500`, while the route's own `0x12` is
  // too short and stays as it is.
  return data.length > 10 ? `${data.slice(0, 10)} ${BigInt(`0x${data.slice(-64)}`)}` : data;
}

/** Pays on Ethereum for a purchase on chain 7. `answers` are those of the bridge, and the last one repeats. */
async function pay(answers: object[], payment: Partial<Payment> = {}, given: Record<string, unknown> = {}) {
  const sent: string[] = [];
  const request = vi.fn(async ({ method, params = [] }: { method: string; params?: unknown[] }) => {
    if (method === 'eth_sendTransaction') sent.push(inShort((params[0] as { data: string }).data));
    const usual = { eth_requestAccounts: [me], eth_chainId: '0x1', eth_sendTransaction: '0xabc' };
    const mined = { eth_getTransactionReceipt: { blockNumber: '0x1', status: '0x1' }, eth_call: '0x0' };
    // Later spreads win, so `given` replaces the usual answers. A method without an answer gives
    // null.
    return { ...usual, ...mined, ...given }[method] ?? null;
  });
  // The empty chain list makes `chainById` return null, so `execute` falls back to the chain in
  // the payment.
  vi.stubGlobal('fetch', async (address: string) =>
    Response.json(
      address.includes('/status') ? (answers.length > 1 ? answers.shift() : answers[0]) : { chains: [] },
    ),
  );
  const said: string[] = [];
  const { execute } = wallet(() => ({ request }) as unknown as WalletProvider);
  const where = { pay: coin, me, chainId: 7, chainName: 'Avalanche', ...payment };
  const outcome = execute(route, where, (text) => said.push(text)).then(
    ({ end }) => end,
    (error) => error.message,
  );
  // Longer than the 89 pauses of 5 seconds between 90 polls, which make 445 seconds, so that late
  // payments end too.
  await vi.advanceTimersByTimeAsync(500_000);
  return { outcome: await outcome, last: said.at(-1), sent };
}

test.each([
  ['arrives', [{}, { status: 'DONE', substatus: 'COMPLETED' }], 'arrived', /^Done!.* on Avalanche\.$/],
  ['becomes another token', [{ status: 'DONE', substatus: 'PARTIAL' }], 'other', /different token/],
  ['is late', [{ status: 'PENDING', substatusMessage: 'waiting' }], 'late', /^Still on its way/],
  ['is unknown', [{ status: 'NOT_FOUND' }], 'unknown', /^Still on its way/],
  ['fails', [{ status: 'FAILED' }], expect.stringContaining('refunded'), /Sent/],
  ['comes back', [{ status: 'DONE', substatus: 'REFUNDED' }], expect.stringContaining('refunded'), /Sent/],
])('shows when a payment %s', async (_, answers, end, words) => {
  const { outcome, last } = await pay(answers);
  expect(outcome).toEqual(end);
  expect(last).toMatch(words);
});

test('only the account that asked for the price can pay', async () => {
  const { outcome, sent } = await pay([], {}, { eth_requestAccounts: [spender] });
  expect([outcome, sent]).toEqual([expect.stringContaining('another account'), []]);
});

test('approves the needed amount of a token first, unless it is already approved', async () => {
  const usd = { ...coin, a: token, s: 'USDC', nat: false };
  const here = { pay: usd, chainId: 1 };
  expect(await pay([], here)).toMatchObject({ outcome: 'arrived', sent: ['0x095ea7b3 500', '0x12'] });
  // 0x1f4 is 500, exactly the needed amount.
  expect((await pay([], here, { eth_call: '0x1f4' })).sent).toEqual(['0x12']);
  // USDT only allows changes of an approval from zero or to zero.
  const leftOver = await pay([], here, { eth_call: '0x64' });
  // 0x64 is 100, which is too little for 500 but not zero, so the reset comes first.
  expect(leftOver.sent).toEqual(['0x095ea7b3 0', '0x095ea7b3 500', '0x12']);
});
