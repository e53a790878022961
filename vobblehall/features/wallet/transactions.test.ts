import { afterEach, expect, test, vi } from 'vitest';
import { sendUntil } from './transactions.ts';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const receipt = { blockNumber: '0x1', status: '0x1' };
const never = () => new Promise(() => {});
const refusal = { code: 4001, message: 'User rejected the request.' };

test.each([
  ['is mined', async () => '0xabc', receipt, false, '0xabc'],
  ['fails', async () => '0xabc', { ...receipt, status: '0x0' }, false, { message: 'tx_failed' }],
  ['gets lost', async () => '0xabc', null, false, { message: 'tx_timeout' }],
  ['was sent, though the wallet never says so', never, null, true, undefined],
  ['was sent again under another hash', async () => '0xabc', null, true, undefined],
  ['is refused', () => Promise.reject(refusal), null, false, refusal],
])('a transaction that %s', async (_, request, found, isDone, expected) => {
  vi.useFakeTimers();
  vi.stubGlobal('location', { href: 'http://city.test/' });
  vi.stubGlobal('localStorage', { getItem: () => null });
  vi.stubGlobal('ethereum', { request });
  vi.stubGlobal('fetch', async () => Response.json({ result: found }));
  const outcome = sendUntil({}, async () => isDone).catch((error) => error);
  await vi.advanceTimersByTimeAsync(200_000);
  expect(await outcome).toEqual(
    expected && (typeof expected === 'string' ? expected : expect.objectContaining(expected)),
  );
});
