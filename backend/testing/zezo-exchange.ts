/** The Zezo Exchange on a chain in memory. */
import { type Hex, maxUint256, parseEther } from 'viem';
import { beforeEach } from 'vitest';
import { AgentWalletsAbi, ExchangeAbi, KorlAbi } from '../../contracts/abi.ts';
import type { OwnedContract, ServerContext } from '../define.ts';
import { shareTrading } from '../features/agents/trading.ts';
import { contextOn, testChain } from './chain.ts';
import type { Caller, testCity } from './city.ts';

const SECONDS_PER_DAY = 86_400;
const gas = 1_000_000n;

export function tradingIn(city: ReturnType<typeof testCity>) {
  let chain: Awaited<ReturnType<typeof testChain>>;
  let context: ServerContext;

  beforeEach(async () => {
    chain = await testChain();
    context = contextOn(chain, city);
  });

  async function sendKorl(to: Hex, korl: number) {
    const token = { address: chain.contracts.korlToken, abi: KorlAbi, gas } as const;
    const args = [to, parseEther(String(korl))] as const;
    await chain.wallet(chain.operator).writeContract({ ...token, functionName: 'transfer', args });
  }

  async function setLimits(wallet: ReturnType<typeof chain.wallet>, perDay = 5000, perTrade = perDay) {
    const args = [parseEther(String(perTrade)), parseEther(String(perDay)), monthFrom(chain.now())] as const;
    const limits = { address: chain.contracts.agentExchange, abi: ExchangeAbi, gas } as const;
    await wallet.writeContract({ ...limits, functionName: 'setMandate', args });
  }

  /** Replaces a player's wallet. The exchange may take a limited amount of $KORL from it each day. */
  async function link({ id }: Pick<Caller, 'id'>, perDay = 5000, perTrade = perDay) {
    const wallet = chain.wallet();
    const { address } = wallet.account;
    const { korlToken, agentExchange } = chain.contracts;
    await chain.node.fund(address, parseEther('1'));
    await sendKorl(address, 10_000);
    const allowed = { functionName: 'approve', args: [agentExchange, maxUint256] } as const;
    await wallet.writeContract({ address: korlToken, abi: KorlAbi, gas, ...allowed });
    await setLimits(wallet, perDay, perTrade);
    await city.atomic(async (call) => {
      await call.all`delete from wallets where player = ${id}`;
      await call.insert('wallets', [
        { player: id, address: address.toLowerCase(), is_korl: false, dollars: 0 },
      ]);
    });
    return wallet;
  }

  return {
    get contracts() {
      return chain.contracts;
    },
    get context() {
      return context;
    },
    link,
    setLimits,
    sendKorl,

    /** Creates a player with 10,000 $KORL in a linked wallet, from which the exchange may take some each day. */
    async investor(handle: string, perDay = 5000, perTrade = perDay) {
      const [player] = await city.players(handle);
      const wallet = await link(player, perDay, perTrade);
      return Object.assign(player, {
        wallet,
        order: (p_side: 'buy' | 'sell', p_code: string, p_qty: number, p_price: number) =>
          player.exchange_order_place({ p_side, p_code, p_qty, p_price }),
      });
    },

    /** Creates an agent's wallet with some $KORL. */
    async makeWallet(
      owner: Awaited<ReturnType<typeof link>>,
      salt: Hex,
      { korl = 0, perDay = 5000 }: { korl?: number; perDay?: number } = {},
    ) {
      const factory = { address: chain.contracts.agentWallets, abi: AgentWalletsAbi } as const;
      const accountKey = [owner.account.address, salt] as const;
      const address = await owner.readContract({ ...factory, functionName: 'predict', args: accountKey });
      const limit = parseEther(String(perDay));
      const args = [salt, 'Agent', limit, limit, monthFrom(chain.now())] as const;
      await owner.writeContract({ ...factory, gas, functionName: 'create', args });
      if (korl) await sendKorl(address, korl);
      await context.chain.catchUp();
      return address;
    },

    async balance(address: Hex) {
      const korl = { address: chain.contracts.korlToken, abi: KorlAbi } as const;
      const found = { functionName: 'balanceOf', args: [address] } as const;
      return Number((await context.chain.client.readContract({ ...korl, ...found })) / 10n ** 14n) / 10_000;
    },

    round: () => shareTrading.runWithContext(context),

    /** Advances the clocks of the city and its chain. */
    pass(hours: number) {
      city.wait(hours);
      chain.advance(3600 * hours);
    },

    /** Runs a function around each transaction to the exchange. Returns a function that stops this. */
    interfere(around: (send: () => Promise<Hex>) => Promise<Hex>) {
      const { exchange } = context.chain;
      if (!exchange) throw new Error('no exchange');
      const changed = (contract: Hex): OwnedContract => {
        const { owner, send } = exchange(contract);
        return { owner, send: (data, value) => around(() => send(data, value)) };
      };
      Object.assign(context.chain, { exchange: changed });
      return () => Object.assign(context.chain, { exchange });
    },
  };
}

function monthFrom(seconds: number) {
  return BigInt(seconds + 30 * SECONDS_PER_DAY);
}
