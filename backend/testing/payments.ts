import { type Hex, parseEther } from 'viem';
import { beforeEach } from 'vitest';
import { CityPayAbi, KorlAbi } from '../../contracts/abi.ts';
import type { PayIntent } from '../../records/wallet/payments.ts';
import type { ServerContext } from '../define.ts';
import { claimPayment } from '../payments/claim.ts';
import { contextOn, testChain } from './chain.ts';
import type { testCity } from './city.ts';

const gas = 300_000n;

/** A wallet with all the $KORL there is, to pay for players' orders. */
export function testPayer(city: ReturnType<typeof testCity>) {
  let chain: Awaited<ReturnType<typeof testChain>>;
  let wallet: ReturnType<typeof chain.wallet>;
  let context: ServerContext;

  beforeEach(async () => {
    chain = await testChain();
    context = contextOn(chain, city);
    wallet = chain.wallet(chain.operator);
    const { korlToken, cityPay } = chain.contracts;
    const args = [cityPay, parseEther('1000000000')] as const;
    await wallet.writeContract({ address: korlToken, abi: KorlAbi, functionName: 'approve', args });
  });

  return {
    /** Pays an order in $KORL, or a share of its price. */
    pay({ to, amount, ref }: PayIntent, share = 1) {
      const due = (parseEther(amount) * BigInt(1000 * share)) / 1000n;
      const args = [to as Hex, due, `0x${ref}`] as const;
      const contract = { address: chain.contracts.cityPay, abi: CityPayAbi, functionName: 'pay' } as const;
      return wallet.writeContract({ ...contract, args, gas });
    },
    async payAvax(ref: string) {
      const { to, data, wei } = await city.guest.empire_pay_quote({ p_ref: ref });
      return wallet.sendTransaction({ to: to as Hex, data: data as Hex, value: BigInt(wei), gas });
    },
    claim(body: { ref?: string; tx?: string; chain?: number; relay?: boolean }) {
      return claimPayment.run(context, { ref: null, tx: null, chain: null, relay: null, ...body });
    },
    catchUp: () => context.chain.catchUp(),
    get context() {
      return context;
    },
    get wallet() {
      return wallet;
    },
    get chain() {
      return chain;
    },
  };
}
