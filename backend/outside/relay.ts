import { randomBytes } from 'node:crypto';
import { formatEther, type Hex, isAddress, isHex, slice, toFunctionSelector, zeroAddress } from 'viem';
import { HOUR } from '../../records/time.ts';
import { RpcError } from '../chain/local/failures.ts';
import { GAS_PRICE } from '../chain/local/gas.ts';
import { ETHEREUM, LOCAL_CHAIN, type LocalChain } from '../chain/local/local-chain.ts';
import { logError } from '../database/unavailable.ts';
import { type Call, need } from '../define.ts';
import { fields, json, type Routes } from '../http/http.ts';
import { rateLimit } from '../http/rate-limit.ts';
import type { Store } from '../store.ts';
import { type playMoney, readTransaction } from './play-money.ts';
import { GIFT } from './token-sales.ts';

export const ETH_IN_AVAX = 120n;
/** The fee, in thousandths. */
const FEE_THOUSANDTHS = 3n;
const MAX_GAS = 5_000_000n;
/** Per address and hour. */
const MAX_QUOTES = 300;
/** The data of a payment in AVAX, with its reference. */
const PAYMENT = new RegExp(`^${toFunctionSelector('payAvax(bytes16)')}[\\da-f]{32}0{32}$`, 'i');

/** A transaction to send on the city's chain once the ETH has arrived. */
interface Task {
  to: Hex;
  data: Hex;
  value: string;
  /** Gets the AVAX if the transaction fails. By default, the ETH is paid back. */
  fallbackReceiver?: Hex;
}

interface Order {
  id: Hex;
  payer: Hex;
  paid: string;
  task: Task;
}

function isTask(task: unknown): task is Task {
  const { to, data, value } = (task ?? {}) as Task;
  return isAddress(to) && isHex(data) && /^\d{1,30}$/.test(value);
}

/** Converts ETH to AVAX, after the fee. */
export function avaxFor(paid: bigint) {
  return ((paid - 1n) * 1000n * ETH_IN_AVAX) / (1000n + FEE_THOUSANDTHS);
}

/**
 * Stands in for Relay, which swaps a coin on one chain into a transaction on another. Takes ETH on the city's stand-in
 * for Ethereum, and pays it back there if the transaction fails.
 */
export function openRelay(
  store: Store,
  { ethereum, city, contracts, messenger }: LocalChain,
  { againstAvax }: Pick<ReturnType<typeof playMoney>, 'againstAvax'>,
) {
  /** Only payments to the city can be ordered. */
  function isPayment({ to, data }: Task) {
    const places = [contracts.cityPay, contracts.oldCityPay].map((place) => place.toLowerCase());
    return places.includes(to.toLowerCase()) && PAYMENT.test(data);
  }

  async function finish({ id, payer, paid, task }: Order) {
    const end = (outcome: string) => async (call: Call) =>
      need(
        await call.one`update relay_orders set outcome = ${outcome} where id = ${id} and outcome is null returning id`,
        'done',
      );
    const { to, data, fallbackReceiver } = task;
    const value = BigInt(task.value);
    const gift = { to: messenger.address, wei: value + MAX_GAS * GAS_PRICE };
    await messenger
      .send({ to, data, value }, { gift, cityUpdate: end('done') })
      .catch((error) => {
        if (!fallbackReceiver) throw error;
        return messenger.send(
          { to: fallbackReceiver, data: '0x', value },
          { gift, cityUpdate: end('in AVAX') },
        );
      })
      .catch(() => ethereum.fund(payer, BigInt(paid), end('paid back')).catch(() => {}));
  }

  /** Executes all paid orders, including those that a killed server has left. */
  async function executeOrders() {
    const orders = await store.reading(
      (call) => call.all<Order>`select id, payer, paid::text, task from relay_orders
        where paid is not null and outcome is null`,
    );
    for (const order of orders) await finish(order);
  }

  /** Marks an order as paid, in the transaction that stores the block. */
  async function deposit(raw: Hex) {
    const sent = await store.enqueue(() => readTransaction(raw));
    if (!sent) return ethereum.request({ method: 'eth_sendRawTransaction', params: [raw] });
    const { from, to, data = '0x', value } = sent;
    if (to?.toLowerCase() !== city.toLowerCase()) throw new RpcError(-32000, GIFT);
    async function cityUpdate(call: Call) {
      const paid = await call.one`update relay_orders set paid = ${value}::numeric where id = ${data}
        and paid is null and asked <= ${value}::numeric and lower(payer) = ${from.toLowerCase()} returning id`;
      if (!paid) throw new RpcError(-32000, 'Relay has no such order from this wallet.');
    }
    const hash = await ethereum.send(raw, { cityUpdate });
    await executeOrders();
    return hash;
  }

  const quotes = rateLimit(MAX_QUOTES, 60);

  /** Creates an order, and returns the transaction that pays for it within the hour. */
  async function order(from: string, user: Hex, amount: bigint, task: Task) {
    quotes.count(from);
    const id: Hex = `0x${randomBytes(32).toString('hex')}`;
    await store.atomic(async (call) => {
      const hourAgo = new Date(call.now.getTime() - HOUR);
      await call.all`delete from relay_orders where paid is null and made_at < ${hourAgo}`;
      await call.insert('relay_orders', [
        { id, payer: user, asked: String(amount), task, made_at: call.now },
      ]);
    });
    return { from: user, to: city, data: id, value: String(amount), chainId: ETHEREUM };
  }

  async function orderOf(hash: string) {
    const sent = await ethereum.request({ method: 'eth_getTransactionByHash', params: [hash] });
    const { input = '' } = (sent ?? {}) as { input?: string };
    return store.reading(
      (call) => call.one<{ outcome: string | null }>`select outcome from relay_orders
        where id = ${input} and paid is not null`,
    );
  }

  const routes: Routes = {
    async 'POST /outside/relay/quote'(visit) {
      const { user, originChainId, destinationChainId, originCurrency, txs } = fields(visit);
      const isKnown = originChainId === ETHEREUM && destinationChainId === LOCAL_CHAIN;
      if (!isKnown || originCurrency !== zeroAddress)
        return json({ message: 'No route for this coin.' }, { status: 400 });
      const [task, ...more] = Array.isArray(txs) ? txs : [];
      if (!isAddress(String(user)) || !isTask(task) || more.length)
        return json({ message: 'A user and one transaction are needed.' }, { status: 400 });
      if (!isPayment(task))
        return json({ message: 'Only payments to the city go this way.' }, { status: 400 });
      const reason = await againstAvax(user as Hex, slice(task.data, 4, 20));
      if (reason) return json({ message: reason }, { status: 400 });
      const amount = (BigInt(task.value) * (1000n + FEE_THOUSANDTHS)) / (1000n * ETH_IN_AVAX) + 1n;
      const { to, data: input, value } = task;
      const data = await order(visit.from, user as Hex, amount, { to, data: input, value });
      return json({
        steps: [{ id: 'deposit', kind: 'transaction', items: [{ status: 'incomplete', data }] }],
        details: { currencyIn: { amount: String(amount), amountFormatted: formatEther(amount) } },
      });
    },
  };

  executeOrders().catch((error) => logError('Could not execute Relay orders:', error));
  return {
    routes,
    order,
    orderOf,
    /** Answers JSON-RPC calls for Ethereum, and watches for deposits. */
    request: (payload: { method: string; params?: unknown }) =>
      payload.method === 'eth_sendRawTransaction'
        ? deposit((payload.params as [Hex])[0])
        : ethereum.request(payload),
  };
}
