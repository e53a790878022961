import { type Hex, parseEther } from 'viem';
import { KorlAbi } from '../../contracts/abi.ts';
import { updateOwnerOf } from '../features/markets/tokens.ts';
import type { testChain } from './chain.ts';
import type { Caller, testCity } from './city.ts';

type Chain = Awaited<ReturnType<typeof testChain>>;
export type Wallet = ReturnType<Chain['wallet']>;

/** Creates a wallet with AVAX, and with $KORL that these contracts may take. */
export async function walletWithKorl(chain: Chain, ...spenders: Hex[]) {
  const wallet = chain.wallet();
  const to = wallet.account.address;
  await chain.node.fund(to, parseEther('20'));
  const korl = { address: chain.contracts.korlToken, abi: KorlAbi } as const;
  const all = parseEther('1000000');
  await chain.wallet(chain.operator).writeContract({ ...korl, functionName: 'transfer', args: [to, all] });
  for (const spender of spenders)
    await wallet.writeContract({ ...korl, functionName: 'approve', args: [spender, all] });
  return wallet;
}

export function linkWallet({ atomic }: ReturnType<typeof testCity>, player: Caller, wallet: Wallet) {
  const address = wallet.account.address.toLowerCase();
  return atomic(async (call) => {
    await call.all`insert into wallets (player, address, is_korl, dollars) values (${player.id}, ${address}, false, 0)
      on conflict (player) do update set address = excluded.address`;
    await updateOwnerOf(call, player.id);
  });
}
