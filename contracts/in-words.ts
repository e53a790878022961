import { type Abi, decodeFunctionData, formatEther, type Hex } from 'viem';
import { AgentWalletAbi } from './abi.ts';
import { contractOf } from './roles.ts';

export interface Transaction {
  from: Hex;
  to?: Hex | null | undefined;
  data?: Hex | undefined;
  value?: Hex | undefined;
}

export interface Payment {
  wei: bigint;
  coin: '$KORL' | 'AVAX' | 'ETH';
}

export interface Description {
  title: string;
  rows: [label: string, value: string][];
  /** The price, if the transaction pays for something. */
  pays?: Payment | undefined;
}

/** Functions that pay in $KORL. Payments to agents and to the burn address are transfers. */
const paying = /^(pay|hire|enter|buy|mint|makeOffer|transfer$)/;
const korlAmounts = /^(amount|price|perTrade|perDay|leastKorl)$/;

export function short(address: string) {
  return `${address.slice(0, 6)}…${address.slice(-4)}`;
}

export function amount(wei: bigint, digits = 4) {
  return Number(formatEther(wei)).toLocaleString('en-US', { maximumFractionDigits: digits });
}

/** Describes a transaction for the player. The settings name the contract at each address. */
export function inWords(transaction: Transaction, settings: object): Description {
  const { to, data = '0x', value = '0x0' } = transaction;
  const places = Object.entries(settings).filter(([role]) => contractOf(role) || role === 'treasury');
  const roleOf = (address: string) =>
    places.find(([, place]) => String(place).toLowerCase() === address.toLowerCase())?.[0] ?? '';
  function nameOf(address: string) {
    if (/dead$/i.test(address)) return 'Burn address';
    if (roleOf(address) === 'treasury') return 'City treasury';
    return contractOf(roleOf(address))?.title ?? short(address);
  }

  if (!to) return { title: 'New contract', rows: [] };
  const rows: Description['rows'] = [[data === '0x' ? 'To' : 'Contract', nameOf(to)]];
  const wei = BigInt(value);
  const avax: Payment | undefined = wei ? { wei, coin: 'AVAX' } : undefined;
  if (avax) rows.push(['Amount', `${amount(wei)} AVAX`]);
  if (data === '0x') return { title: 'Send AVAX', rows, pays: avax };
  // Whatever else players send something to is the wallet of an agent.
  const abi: Abi = contractOf(roleOf(to))?.abi ?? AgentWalletAbi;
  try {
    const { functionName, args = [] } = decodeFunctionData({ abi, data });
    if (functionName === 'exec') {
      const [target, , inner] = args as [Hex, bigint, Hex];
      return inWords({ ...transaction, to: target, data: inner }, settings);
    }
    const called = abi.find((item) => item.type === 'function' && item.name === functionName);
    const parameters = called?.type === 'function' ? called.inputs : [];
    let korl: Payment | undefined;
    for (const [index, argument] of args.entries()) {
      const name = parameters[index]?.name ?? '';
      const isKorl = typeof argument === 'bigint' && (korlAmounts.test(name) || roleOf(to) === 'korlToken');
      const isAvax = typeof argument === 'bigint' && name === 'leastAvax';
      const isTime = typeof argument === 'bigint' && name === 'until';
      if (isKorl && paying.test(functionName)) korl ??= { wei: argument, coin: '$KORL' };
      const sum = isKorl || isAvax ? `${amount(argument)} ${isKorl ? '$KORL' : 'AVAX'}` : String(argument);
      const text = isTime ? day(argument) : sum;
      rows.push([spaced(name), /^0x.{32,64}$/.test(text) ? nameOf(text) : text]);
    }
    return { title: titleOf(roleOf(to), functionName), rows, pays: avax ?? korl };
  } catch {
    return { title: 'Call a contract', rows, pays: avax };
  }
}

function titleOf(role: string, functionName: string) {
  if (functionName === 'approve') return 'Allow spending';
  return role === 'agentWallets' ? "Make an agent's wallet" : spaced(functionName);
}

const date = new Intl.DateTimeFormat('en-GB', { day: 'numeric', month: 'short', year: 'numeric' });
/** In Unix seconds. Later times stand for no limit. */
const LAST = 10n ** 11n;

function day(seconds: bigint) {
  if (!seconds) return 'Now';
  return seconds < LAST ? date.format(Number(seconds) * 1000) : 'For ever';
}

/** `buyWithAvax` reads "Buy with AVAX". */
function spaced(name: string) {
  const words = name
    .replace(/([A-Z])/g, ' $1')
    .toLowerCase()
    .replace('avax', 'AVAX')
    .replace('korl', '$KORL');
  return words.charAt(0).toUpperCase() + words.slice(1);
}
