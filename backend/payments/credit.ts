import { formatEther, parseEther, zeroAddress } from 'viem';
import { CityPayAbi } from '../../contracts/abi.ts';
import { BURN } from '../../records/wallet/payments.ts';
import type { PublicSettings } from '../../settings.ts';
import { priceOf } from '../city/coin-prices.ts';
import { endPromise, promise } from '../city/coins/favours.ts';
import { endReservation, PRICE_VALIDITY } from '../city/coins/reservations.ts';
import { markEarlyShops } from '../city/coins/starter-boost.ts';
import { inKorl } from '../city/economy/amounts.ts';
import { inform } from '../city/players/notices.ts';
import { updateWorthsOf } from '../city/worths.ts';
import { type Call, need, type Order, type Player } from '../define.ts';
import { onChain } from '../on-chain.ts';
import { payeeOf, promiseKey, saleOf } from './intents.ts';

/**
 * Percent of the current price that a late payment must reach, as prices may rise while a wallet waits for its player.
 */
const MIN_PERCENT = 95n;

interface ReceivedPayment {
  ref: string;
  payer: string;
  payee: string;
  coin: 'AVAX' | 'KORL';
  amount: bigint;
  at: Date;
  tx: string;
  log: number;
}

interface Payment extends Order {
  ref: string;
  player: string;
  kind: string;
  payee: string;
  korl: string;
  avax: string | null;
  made_at: Date;
  /** The chain for which it was ordered; null if an older server created it. */
  chain: number | null;
  seen: string | null;
  outcome: string | null;
}

/** Whether the money went to the payee of the order, or to the city. Other recipients owe nothing. */
async function isExpectedPayee(call: Call, { ref, payee }: ReceivedPayment) {
  return (
    payee === BURN || Boolean(await call.one`select from payments where ref = ${ref} and payee = ${payee}`)
  );
}

/** Whether a late payment still covers the current price of the same offer. Payments on a chain can't be undone. */
async function isEnoughNow(
  call: Call,
  settings: PublicSettings,
  buyer: Player,
  payment: Payment,
  { coin, amount }: ReceivedPayment,
) {
  const offer = await saleOf.get(payment.kind)?.offer(call, buyer, payment);
  if (!offer || (offer.seen ?? null) !== payment.seen || (await payeeOf(call, offer)) !== payment.payee)
    return false;
  const { korl, avax } = await priceOf(call, settings, buyer, offer);
  const due = coin === 'AVAX' ? avax : parseEther(String(korl));
  if (!due || amount * 100n < due * MIN_PERCENT) return false;
  const bought = { thing: payment.ref, buyer, until: call.now };
  if (offer.sides) await promise(call, bought, ...offer.sides);
  return true;
}

/** Delivers what was paid for, in the transaction that records the payment. */
async function credit(call: Call, settings: PublicSettings, paid: ReceivedPayment) {
  const { ref, payee, coin, amount, at } = paid;
  const payment =
    await call.one<Payment>`select ref, player, kind, code, listing, x, y, payee, korl::text, avax::text,
      made_at, seen, outcome, chain
    from payments where ref = ${ref}`;
  need(payment, 'bad_ref');
  need(payment.outcome !== 'credited', 'paid_twice');
  const due = coin === 'AVAX' ? payment.avax : payment.korl;
  need(due && amount >= BigInt(due) && payee === payment.payee, 'amount_mismatch');
  const buyer = await call.one<Player>`select * from players where id = ${payment.player}`;
  const sale = saleOf.get(payment.kind);
  need(buyer && sale, 'bad_kind');
  const isHere = payment.chain === null || payment.chain === settings.chainId;
  const isInTime = isHere && at.getTime() - payment.made_at.getTime() <= PRICE_VALIDITY;
  need(isInTime || (await isEnoughNow(call, settings, buyer, payment, paid)), 'price_old');
  const scarce = await sale.scarce?.(call, payment);
  if (scarce) await endReservation(call, buyer, scarce, at);
  await markEarlyShops(call, buyer.id);
  await sale.handOver(call, buyer, payment);
  const seller = await call.one<{ player: string }>`select player from wallets where address = ${payee}`;
  await updateWorthsOf(call, seller ? [buyer.id, seller.player] : [buyer.id]);
  await endPromise(call, promiseKey(ref, scarce), buyer.id);
  if (amount > BigInt(due))
    await recordRefund(call, { ...paid, amount: amount - BigInt(due) }, 'paid_too_much');
  await recordOutcome(call, ref, 'credited', at);
  return 'credited';
}

function recordOutcome(call: Call, ref: string, outcome: string, at: Date) {
  return call.all`update payments set outcome = ${outcome}, paid_at = ${at}
    where ref = ${ref} and outcome is distinct from 'credited'`;
}

/** Records a refund, and tells a seller who has received the money, who would take it for a sale. */
async function recordRefund(call: Call, { amount, ...paid }: ReceivedPayment, reason: string) {
  await call.insert('refunds', [{ ...paid, amount: String(amount), reason }]);
  const seller = await call.one<{ player: string }>`select player from wallets where address = ${paid.payee}`;
  if (!seller) return;
  const korl = inKorl(Number(formatEther(amount)));
  const text = `⚠️ ${korl} came to your wallet by mistake. Keep it ready to be paid back.`;
  await inform(call, [seller.player], { about: `refund ${paid.tx} ${paid.log}`, text, screen: 'holder' });
}

/** A payment with a wrong amount may come from a stranger, so the order stays open. */
async function recordFailure(call: Call, paid: ReceivedPayment, reason: string) {
  if (paid.amount && (await isExpectedPayee(call, paid))) await recordRefund(call, paid, reason);
  if (reason !== 'amount_mismatch') await recordOutcome(call, paid.ref, reason, paid.at);
  return reason;
}

/** Half of the $KORL paid to the city is burned, and 2% of that paid to players. */
function burnedOf({ coin, payee, amount }: ReceivedPayment) {
  if (coin !== 'KORL') return 0n;
  return payee === BURN ? amount / 2n : amount / 50n;
}

const paymentHandler = (role: 'cityPay' | 'oldCityPay') =>
  onChain(role, CityPayAbi, 'Paid', async (event, { chain, settings }) => {
    const { timestamp } = await chain.client.getBlock({ blockNumber: event.blockNumber });
    const { ref, payer, to, token, amount } = event.args;
    const paid: ReceivedPayment = {
      ref: ref.slice(2).toLowerCase(),
      payer: payer.toLowerCase(),
      payee: to.toLowerCase(),
      coin: token === zeroAddress ? 'AVAX' : 'KORL',
      amount,
      at: new Date(Number(timestamp) * 1000),
      tx: event.transactionHash,
      log: event.logIndex,
    };
    return async (call, refusal) => {
      const outcome = await (refusal ? recordFailure(call, paid, refusal) : credit(call, settings, paid));
      await call.all`update payments set burned = burned + ${String(burnedOf(paid))}::numeric where ref = ${paid.ref}`;
      return outcome;
    };
  });

/** Handles all payments to the city's contract. Their reference identifies the order. */
export const payment = paymentHandler('cityPay');
export const earlierPayment = paymentHandler('oldCityPay');
