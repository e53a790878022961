import { type Hex, parseEther } from 'viem';
import { vi } from 'vitest';
import { readHoldings } from '../../../backend/features/wallet/holdings.ts';
import { contextOn, testChain } from '../../../backend/testing/chain.ts';
import { CityLockAbi, KorlAbi } from '../../../contracts/abi.ts';
import { DAY, HOUR } from '../../../records/time.ts';
import { openLocks } from '../../../vobblehall/features/wallet/locks/lock-contract.ts';
import { lockGain } from '../../../vobblehall/features/wallet/locks/lock-gain.ts';
import type { Setup } from '../state.ts';
import { testPromises } from './check.ts';

let chain: Awaited<ReturnType<typeof testChain>>;
let wallet: ReturnType<typeof chain.wallet>;

/** The player has much $KORL, and has approved the contract. */
const live: Setup = async () => {
  chain = await testChain();
  vi.stubGlobal('location', { href: 'https://city.test/' });
  vi.stubGlobal('fetch', async (_endpoint: string, { body }: { body: string }) =>
    Response.json({ result: await chain.node.request(JSON.parse(body)) }),
  );
  wallet = chain.wallet();
  const { address } = wallet.account;
  await chain.node.fund(address, parseEther('5'));
  const token = { address: chain.contracts.korlToken, abi: KorlAbi } as const;
  const plenty = parseEther('10000000');
  const owner = chain.wallet(chain.operator);
  await owner.writeContract({ ...token, functionName: 'transfer', args: [address, plenty] });
  await wallet.writeContract({ ...token, functionName: 'approve', args: [chain.contracts.cityLock, plenty] });
};

testPromises(
  {
    async 'a lock of $KORL'({ city, one }) {
      const { address } = wallet.account;
      const contract = chain.contracts.cityLock as Hex;
      // Some players already have locks, which may have ended.
      const now = Date.now() + one([0, 20, 100]) * DAY;
      vi.setSystemTime(now);
      const [korl, days] = [one([40_000, 60_000, 100_000]), one([30, 90, 180])];
      const gain = lockGain(await openLocks(contract, address), { korl, days, end: now + days * DAY }, now);
      const { from, until } = gain ?? { from: now, until: now + days * DAY };
      const time = one([from + HOUR, until - HOUR]);
      /** The server's rent multiplier at that time. */
      const boostThen = async () => {
        vi.setSystemTime(time);
        const { lockmult } = await readHoldings(contextOn(chain, city), address);
        vi.setSystemTime(now);
        return lockmult;
      };
      const before = await boostThen();
      const lock = { address: contract, abi: CityLockAbi, functionName: 'lock' } as const;
      return {
        promised: gain?.mult ?? 1,
        get: () => wallet.writeContract({ ...lock, args: [parseEther(`${korl}`), BigInt(days)] }),
        async measure() {
          const after = await boostThen();
          return after > before ? after : 1;
        },
        within: 0,
      };
    },
  },
  live,
);
