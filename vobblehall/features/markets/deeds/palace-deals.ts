import { confetti } from '../../../core/confetti.ts';
import { toast } from '../../../core/message.ts';
import { sfx } from '../../../core/sounds.ts';
import { callOf, readOf } from '../../../core/wallet/contracts.ts';
import { GE } from '../../../core/wallet/provider.ts';
import { hex64 } from '../../../shared/wei.ts';
import { allow } from '../../wallet/transactions.ts';
import { dealOnChain } from './chain-deal.ts';
import { needMayBuy } from './nft-market.ts';
import { PALACE_STATE, readPalaces } from './palace-state.ts';

interface Deal {
  thing: string;
  /** Encodes the call of the palace contract. */
  data(): Promise<string>;
  success: string;
  isBuy?: boolean;
  /** The price in wei. */
  korl?: bigint;
  avax?: bigint;
  /** Throws if the server would refuse the purchase. */
  mayBuy?(): Promise<unknown>;
  isDone(from: string): Promise<boolean>;
}

const BOUGHT_MESSAGE = '🏛️ The palace is yours!';
/** The selector for buying a new palace with $KORL. The contract has no named function for that. */
const MINT_WITH_KORL = '0xb6e9b34e';

function contract() {
  return PALACE_STATE.d?.contract ?? '';
}

export async function buyNew(button: HTMLButtonElement, coin: 'avax' | 'korl', price: bigint) {
  let before: bigint | undefined;
  const isDone = async (from: string) => {
    const now = await readOf(contract(), 'palace', 'balanceOf', from);
    before ??= now;
    return now > before;
  };
  const data = async () =>
    coin === 'avax' ? callOf('palace', 'mintWithAvax') : `${MINT_WITH_KORL}${hex64(price)}`;
  await deal(button, { thing: 'new', data, success: BOUGHT_MESSAGE, isBuy: true, [coin]: price, isDone });
}

export function buyListed(button: HTMLButtonElement, id: number, price: bigint) {
  const isDone = async (from: string) =>
    (await readOf(contract(), 'palace', 'ownerOf', BigInt(id))).toLowerCase() === from;
  const data = () => callOf('palace', 'buyListed', BigInt(id), price);
  const mayBuy = () => needMayBuy('palaces', id);
  return deal(button, {
    thing: `buy ${id}`,
    data,
    success: BOUGHT_MESSAGE,
    isBuy: true,
    korl: price,
    isDone,
    mayBuy,
  });
}

export function list(button: HTMLButtonElement, id: number, price: bigint, success: string) {
  const data = () => callOf('palace', 'list', BigInt(id), price);
  return deal(button, {
    thing: `list ${id}`,
    data,
    success,
    isDone: async () => (await priceOf(id)) === price,
  });
}

export function unlist(button: HTMLButtonElement, id: number) {
  const success = 'Your palace is no longer for sale.';
  const data = () => callOf('palace', 'unlist', BigInt(id));
  return deal(button, {
    thing: `unlist ${id}`,
    data,
    success,
    isDone: async () => (await priceOf(id)) === 0n,
  });
}

async function priceOf(id: number) {
  const [, price] = await readOf(contract(), 'palace', 'listings', BigInt(id));
  return price;
}

/** Palaces are traded in their own contract, and not at the NFT market. */
function deal(button: HTMLButtonElement, { thing, data, success, isBuy, korl, avax, isDone, mayBuy }: Deal) {
  const to = contract();
  return dealOnChain({
    thing: `palace ${thing}`,
    label: 'Palace',
    button,
    success,
    refusal: whyNot(to),
    ...(isBuy
      ? { bought: { name: 'palace', use: 'to use the palace in the game' } }
      : { holder: PALACE_STATE.d?.wallet ?? '' }),
    async prepare(from) {
      await mayBuy?.();
      if (korl)
        await allow(from, to, korl, () =>
          toast('Step 1 of 2: allow the palace contract to take this $KORL…'),
        );
      // The first call of `isDone` notes the balance before the purchase.
      await isDone(from).catch(() => false);
      return { to, data: await data(), ...(avax && { value: `0x${avax.toString(16)}` }) };
    },
    isDone,
    follow: 'zezo-landmark',
    celebrate() {
      sfx('cash');
      if (isBuy) confetti();
    },
    readAgain: () => readPalaces(true),
  });
}

function whyNot(contract: string) {
  if (!contract) return 'The sale opens as soon as the contract is live.';
  return GE() ? '' : 'Open Korl Zezo in your wallet app (MetaMask, Core, Rabby) to buy or trade the palace.';
}
