import { confetti } from '../../../core/confetti.ts';
import { toast } from '../../../core/message.ts';
import { sfx } from '../../../core/sounds.ts';
import { GE } from '../../../core/wallet/provider.ts';
import { v3Call } from '../../../core/wallet/reads.ts';
import { hex64 } from '../../../shared/wei.ts';
import { allow } from '../../wallet/transactions.ts';
import { dealOnChain } from './chain-deal.ts';
import { known, readPalaces } from './palace-state.ts';

interface Deal {
  data: string;
  success: string;
  isBuy?: boolean;
  /** What the contract takes, in wei. */
  korl?: bigint;
  avax?: bigint;
  /** Whether the chain shows it done: wallets don't always tell. */
  isDone(from: string): Promise<boolean>;
}

const YOURS = '🏛️ The palace is yours!';

export async function buyNew(button: HTMLButtonElement, coin: 'avax' | 'korl', price: bigint) {
  const held = async (from: string) => BigInt(await read(`0x70a08231${hex64(from)}`));
  let before: bigint | undefined;
  const isDone = async (from: string) => {
    const now = await held(from);
    before ??= now;
    return now > before;
  };
  const data = coin === 'avax' ? '0xafd77813' : `0xb6e9b34e${hex64(price)}`;
  await deal(button, { data, success: YOURS, isBuy: true, [coin]: price, isDone });
}

export function buyListed(button: HTMLButtonElement, id: number, price: bigint) {
  const isDone = async (from: string) => BigInt(await read(`0x6352211e${hex64(id)}`)) === BigInt(from);
  const data = `0x622f39a6${hex64(id)}${hex64(price)}`;
  return deal(button, { data, success: YOURS, isBuy: true, korl: price, isDone });
}

export function list(button: HTMLButtonElement, id: number, price: bigint, success: string) {
  const data = `0x08567145${hex64(id)}${hex64(price)}`;
  return deal(button, { data, success, isDone: async () => (await priceOf(id)) === price });
}

export function unlist(button: HTMLButtonElement, id: number) {
  const success = 'Your palace is no longer for sale.';
  const isDone = async () => (await priceOf(id)) === 0n;
  return deal(button, { data: `0xbf5a4dd3${hex64(id)}`, success, isDone });
}

function read(data: string) {
  return v3Call(known.d?.contract ?? '', data);
}

async function priceOf(id: number) {
  return BigInt(`0x${(await read(`0xde74e57b${hex64(id)}`)).slice(66)}`);
}

/** Palaces have a market of their own: these calls go to their contract. */
function deal(button: HTMLButtonElement, { data, success, isBuy, korl, avax, isDone }: Deal) {
  const to = known.d?.contract ?? '';
  return dealOnChain({
    data,
    button,
    success,
    refusal: whyNot(to),
    ...(isBuy
      ? { bought: { thing: 'palace', use: 'use the palace in the game' } }
      : { holder: known.d?.wallet ?? '' }),
    async prepare(from) {
      if (korl)
        await allow(from, to, korl, () =>
          toast('Step 1 of 2: allow the palace contract to take this $KORL…'),
        );
      // Notes what is there before.
      await isDone(from).catch(() => false);
      return { to, data, ...(avax && { value: `0x${avax.toString(16)}` }) };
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
