import { type Abi, decodeFunctionData, type Hex, parseTransaction, recoverTransactionAddress } from 'viem';
import { AgentWalletAbi, CityPayAbi, ExchangeAbi, KorlAbi, KorlSwapAbi } from '../../contracts/abi.ts';
import { BURN } from '../../records/wallet/payments.ts';
import { RpcError } from '../chain/local/failures.ts';
import type { LocalChain } from '../chain/local/local-chain.ts';
import type { Node } from '../chain/local/node.ts';
import type { Call } from '../define.ts';
import type { Store } from '../store.ts';

export const GIFT = 'Play money pays in the city. It can’t be given away.';
const NOT_YOURS = 'This play money is somebody else’s: it pays for what its own player buys.';
const UNKNOWN = 'The city asks for no such payment.';
/** Hex digits before the code of a burn: a selector and two words. */
const TRANSFER = 2 + 8 + 2 * 64;

interface Buyer {
  player: string;
}

interface Sent {
  from: Hex;
  to?: Hex | null | undefined;
  data?: Hex | undefined;
  value: string;
}

const abis = new Map<string, Abi>([
  ['korlToken', KorlAbi],
  ['korlSwap', KorlSwapAbi],
  ['cityPay', CityPayAbi],
  ['oldCityPay', CityPayAbi],
]);

function callIn(abi: Abi, data: Hex = '0x') {
  try {
    const { functionName, args = [] } = decodeFunctionData({ abi, data });
    return { name: functionName, args: args.map((value) => String(value).toLowerCase()) };
  } catch {
    return { name: '', args: [] };
  }
}

/**
 * Every player gets some play money for nothing. Could it be given away, the purses of many would make one rich: so it
 * goes to the city's contracts and to its player's own agents only, and pays for what its own player buys.
 */
export function playMoney(store: Store, { contracts }: Pick<LocalChain, 'contracts'>) {
  // What lies at the contract for many questions can be taken by anybody.
  const open = Object.entries(contracts).filter(([role]) => role !== 'multicall');
  const places = new Map(open.map(([role, address]) => [address.toLowerCase(), role]));

  /** Whether somebody's purse is at this address; devices tell who else they are. */
  async function isTheirs(call: Call, from: Hex, { player }: Buyer) {
    const purse = await call.one<{ own: boolean | null }>`select bool_or(player = ${player} or exists (
        select from devices own join devices theirs using (device)
        where own.player = ${player} and theirs.player = purses.player
      )) as own from purses where address = ${from.toLowerCase()}`;
    return purse?.own !== false;
  }

  /** Why a purse can't pay in AVAX for what has this reference; nothing when it can. */
  function againstAvax(from: Hex, ref = '') {
    return store.reading(async (call) => {
      const buyer = await call.one<Buyer>`select player from payments where ref = ${ref.slice(2)}`;
      if (!buyer) return UNKNOWN;
      return (await isTheirs(call, from, buyer)) ? '' : NOT_YOURS;
    });
  }

  /** Likewise in $KORL, where a seller gets what was asked and no gift on top. */
  function againstKorl(from: Hex, [payee, amount, ref = '']: string[]) {
    return store.reading(async (call) => {
      const buyer = await call.one<Buyer>`select player from payments
        where ref = ${ref.slice(2)} and payee = ${payee} and korl >= ${amount}::numeric`;
      if (!buyer) return UNKNOWN;
      return (await isTheirs(call, from, buyer)) ? '' : NOT_YOURS;
    });
  }

  function againstBurn(from: Hex, code: string) {
    return store.reading(async (call) => {
      const buyer = await call.one<Buyer>`select player from burn_codes where code = ${code}`;
      return !buyer || (await isTheirs(call, from, buyer)) ? '' : NOT_YOURS;
    });
  }

  /** Whether an agent trades from this wallet, whose money belongs to the same purse. */
  function isAgents(wallet: string, from: Hex) {
    return store.reading(async (call) =>
      Boolean(
        await call.one`select from agent_wallets where address = ${wallet} and owner = ${from.toLowerCase()}`,
      ),
    );
  }

  /** An agent's money comes back to its owner, who may change how much it spends at the exchange. */
  function againstOwner(from: Hex, data: Hex | undefined) {
    const { name, args } = callIn(AgentWalletAbi, data);
    const [place = '', receiver, inner] = args;
    if (name === 'withdraw') return receiver === from.toLowerCase() ? '' : GIFT;
    const isLimit = callIn(ExchangeAbi, inner as Hex).name === 'setMandate';
    return name === 'exec' && places.get(place) === 'agentExchange' && isLimit ? '' : GIFT;
  }

  async function refusal({ from, to, data }: Sent) {
    const place = to?.toLowerCase() ?? '';
    const role = places.get(place);
    if (!role) return (await isAgents(place, from)) ? againstOwner(from, data) : GIFT;
    const { name, args } = callIn(abis.get(role) ?? [], data);
    const [receiver = ''] = args;
    if (role === 'korlToken') {
      if (name === 'approve') return places.has(receiver) ? '' : GIFT;
      if (name !== 'transfer') return GIFT;
      if (receiver === BURN) return againstBurn(from, data?.slice(TRANSFER) ?? '');
      return (await isAgents(receiver, from)) ? '' : GIFT;
    }
    if (role === 'korlSwap') return name === 'buy' && receiver !== from.toLowerCase() ? GIFT : '';
    if (abis.get(role) !== CityPayAbi) return '';
    return name === 'pay' ? againstKorl(from, args) : againstAvax(from, receiver);
  }

  return {
    againstAvax,
    /** Answers for the chain, and refuses in words what a player may not send there. */
    guarded(request: Node['request']): Node['request'] {
      return async (asked) => {
        const [raw] = Array.isArray(asked.params) ? asked.params : [];
        const sent = asked.method === 'eth_sendRawTransaction' && (await readTransaction(raw));
        const reason = sent && (await refusal(sent));
        if (reason) throw new RpcError(-32000, reason);
        return request(asked);
      };
    },
  };
}

/** What is no transaction at all is left to the chain. */
export async function readTransaction(raw: Hex): Promise<Sent | undefined> {
  try {
    const { to, data, value = 0n } = parseTransaction(raw);
    const from = await recoverTransactionAddress({ serializedTransaction: raw as never });
    return { from, to, data, value: String(value) };
  } catch {
    return undefined;
  }
}
