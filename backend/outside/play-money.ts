import { type Abi, decodeFunctionData, type Hex, parseTransaction, recoverTransactionAddress } from 'viem';
import { AgentWalletAbi, ExchangeAbi } from '../../contracts/abi.ts';
import { type Role, roles } from '../../contracts/roles.ts';
import { BURN } from '../../records/wallet/payments.ts';
import type { LocalChain } from '../chain/local/local-chain.ts';
import type { Node } from '../chain/local/node.ts';
import type { Reading } from '../define.ts';
import { payableOrder } from '../payments/intents.ts';
import type { Store } from '../store.ts';
import { free, GIFT, playerAt, type Rule, refuse, tokenSales } from './token-sales.ts';

const NOT_YOURS = 'This play money is somebody else’s: it pays for what its own player buys.';
const UNKNOWN = 'The city asks for no such payment.';
/** The position of a burn's code in the transaction data, after a selector and two words of hex digits. */
const BURN_CODE_START = 2 + 8 + 2 * 64;
/** The first sale of a palace for $KORL. The contract's ABI has no name for this function. */
const MINT_WITH_KORL = /^0xb6e9b34e[\da-f]{64}$/i;

interface Transaction {
  from: Hex;
  to?: Hex | null | undefined;
  data?: Hex | undefined;
  value: string;
}

interface Buyer {
  player: string;
}

/** The roles of the contracts that take $KORL. */
const korlContracts = Object.entries(roles).flatMap(([role, contract]) =>
  'needs' in contract && contract.needs.some((needed) => needed === 'korlToken') ? role : [],
);

function callIn(abi: Abi, data: Hex = '0x') {
  try {
    const { functionName, args = [] } = decodeFunctionData({ abi, data });
    return { name: functionName, args: args.map((value) => String(value).toLowerCase()) };
  } catch {
    return { name: '', args: [] };
  }
}

/**
 * All players get some play money for free. If they could give it away, one player could collect that of many. So only
 * these transactions are allowed: players spend their own in the city, and sell what they bought for at least its
 * value.
 */
export function playMoney(store: Store, chain: LocalChain) {
  const { contracts, node } = chain;
  const places = new Map(Object.entries(contracts).map(([role, address]) => [address.toLowerCase(), role]));
  const { market, palaceSales } = tokenSales(chain);

  /** Returns why this wallet can't pay for an order, or an empty string. */
  function whyNotPay(from: Hex, find: (call: Reading) => Promise<Buyer | undefined>) {
    return store.reading(async (call) => {
      const buyer = await find(call);
      if (!buyer) return UNKNOWN;
      const owner = await playerAt(call, from);
      return !owner || owner.id === buyer.player ? '' : NOT_YOURS;
    });
  }

  function againstAvax(from: Hex, ref = '') {
    return whyNotPay(from, (call) => call.one`select player from payments where ref = ${ref.slice(2)}`);
  }

  async function needNone(reason: Promise<string>) {
    const text = await reason;
    return text ? refuse(text) : undefined;
  }

  /** Whether the wallet belongs to an agent of this player. Its money counts as the player's own. */
  function isAgents(wallet: string, from: Hex) {
    return store.reading(async (call) =>
      Boolean(
        await call.one`select from agent_wallets where address = ${wallet} and owner = ${from.toLowerCase()}`,
      ),
    );
  }

  /** Allows approvals for these contracts. What they then do with the tokens has rules of its own. */
  function allow(...roles: string[]): Rule {
    return ({ args: [taker = ''] }) => (roles.includes(places.get(taker) ?? '') ? undefined : refuse(GIFT));
  }

  const transfer: Rule = async ({ from, args: [to = ''], data }) => {
    if (to !== BURN) return (await isAgents(to, from)) ? undefined : refuse(GIFT);
    const code = data.slice(BURN_CODE_START).toLowerCase();
    return needNone(whyNotPay(from, (call) => call.one`select player from burn_codes where code = ${code}`));
  };

  const cityPay: Record<string, Rule> = {
    // Only the exact price can be paid, and only while the order can be delivered.
    pay: ({ from, args: [payee = '', amount = '', ref = ''] }) =>
      needNone(whyNotPay(from, (call) => payableOrder(call, ref.slice(2), payee, amount))),
    payAvax: ({ from, args: [ref] }) => needNone(againstAvax(from, ref)),
  };

  const enter: Rule = ({ from, args: [tournament, amount, ref = ''] }) =>
    needNone(
      whyNotPay(
        from,
        (call) => call.one`select player from tournament_intents
          where ref = ${ref.slice(2)} and tournament = ${tournament}::numeric and wei = ${amount}::numeric`,
      ),
    );

  const cityLock = { lock: free, withdraw: free };
  /** All transactions that play money may be used for, by contract and function. */
  const allowed: Partial<Record<string, Record<string, Rule>>> = {
    // The city's own account, not a contract.
    treasury: { '': free },
    korlToken: { approve: allow(...korlContracts), transfer },
    korlSwap: {
      buy: ({ from, args: [to] }) => (to === from.toLowerCase() ? undefined : refuse(GIFT)),
      sell: free,
    },
    cityPay,
    oldCityPay: cityPay,
    cityLock,
    oldCityLock: cityLock,
    deeds: { buyWithAvax: free, approve: allow('nftMarket'), setApprovalForAll: allow('nftMarket') },
    nftMarket: market('nftMarket', 'deeds'),
    creations: { create: free, approve: allow('creationMarket'), setApprovalForAll: allow('creationMarket') },
    creationMarket: market('creationMarket', 'creations'),
    palaces: { mintWithAvax: free, mintWithKorl: free, ...palaceSales },
    prizeVault: { claim: free },
    tournaments: { enter, refund: free },
    // This only pays the city's own advisers.
    hireEscrow: { hire: free, accept: free, refund: free },
    agentExchange: { setMandate: free },
    agentWallets: { create: free },
  };

  /** Agents may only pay back their owner, who may also change their spending limit at the exchange. */
  function isForOwner(from: Hex, data: Hex) {
    const { name, args } = callIn(AgentWalletAbi, data);
    const [place = '', receiver, inner] = args;
    if (name === 'withdraw') return receiver === from.toLowerCase();
    const isLimit = callIn(ExchangeAbi, inner as Hex).name === 'setMandate';
    return name === 'exec' && places.get(place) === 'agentExchange' && isLimit;
  }

  /** Refuses transactions that aren't listed. Returns what to record in the city together with the block. */
  async function checkTransaction({ from, to, data = '0x' }: Transaction) {
    const place = to?.toLowerCase() ?? '';
    const role = places.get(place) ?? '';
    if (!role && isForOwner(from, data) && (await isAgents(place, from))) return undefined;
    const { name, args } = callIn(roles[role as Role]?.abi ?? [], data);
    const isMint = role === 'palaces' && MINT_WITH_KORL.test(data);
    const rule = allowed[role]?.[isMint ? 'mintWithKorl' : name];
    return rule ? rule({ from, args, data }) : refuse(GIFT);
  }

  return {
    againstAvax,
    /** Answers JSON-RPC calls like the chain, but refuses forbidden transactions with a message for the player. */
    guarded(request: Node['request']): Node['request'] {
      return async (rpcCall) => {
        if (rpcCall.method !== 'eth_sendRawTransaction') return request(rpcCall);
        const [raw] = Array.isArray(rpcCall.params) ? rpcCall.params : [];
        const sent = await store.enqueue(() => readTransaction(raw));
        const cityUpdate = await checkTransaction(sent ?? refuse('This is no signed transaction.'));
        return cityUpdate ? node.send(raw, { cityUpdate }) : request(rpcCall);
      };
    },
  };
}

/** Returns undefined for invalid transactions. */
export async function readTransaction(raw: Hex): Promise<Transaction | undefined> {
  try {
    const { to, data, value = 0n } = parseTransaction(raw);
    const from = await recoverTransactionAddress({ serializedTransaction: raw as never });
    return { from, to, data, value: String(value) };
  } catch {
    return undefined;
  }
}
