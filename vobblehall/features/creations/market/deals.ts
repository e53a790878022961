import { type CreationRecord, KIND_ON_CHAIN } from '../../../../records/creations/creation.ts';
import { confetti } from '../../../core/confetti.ts';
import { callOf, readOf } from '../../../core/wallet/contracts.ts';
import { GE } from '../../../core/wallet/provider.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { type ChainDeal, dealOnChain } from '../../markets/deeds/chain-deal.ts';
import {
  costOf,
  isTraded,
  mktPrep,
  needMayBuy,
  type Trade,
  tradeCall,
} from '../../markets/deeds/nft-market.ts';
import { CR, reloadCreations } from '../state.ts';

const BOUGHT_WORK = {
  name: 'creation',
  goesTo: (wallet: string) => `This uses wallet ${wallet}.`,
  use: 'so the game knows what you own',
};

/** Puts a draft on chain from the connected wallet. Returns its token, and the wallet that holds it. */
export async function mintDraft({ id, kind, name }: CreationRecord, button: HTMLButtonElement | null) {
  const contract = SETTINGS.creations;
  const tokenIn = (wallet: string) => readOf(contract, 'creations', 'tokenOf', wallet, BigInt(id));
  const isDone = async (from: string) => (await tokenIn(from)) > 0n;
  let holder = '';
  const answer = await send({
    thing: `mint ${id}`,
    label: `"${name}"`,
    button,
    success: `⛓️ "${name}" is onchain and yours!`,
    refusal: whyNot(contract),
    bought: BOUGHT_WORK,
    async prepare(from) {
      // It was minted in another tab, or from a wallet that wasn't linked at the time.
      if (await isDone(from)) throw new Error('cr_minted');
      holder = from;
      return { to: contract, data: await callOf('creations', 'create', BigInt(id), KIND_ON_CHAIN[kind], 0n) };
    },
    isDone,
  });
  return answer && { token: Number(await tokenIn(holder)), holder };
}

/** Sells, buys or bids for a work. The holder is the linked wallet, unless the work was just minted to another one. */
export function crSend(
  work: CreationRecord,
  trade: Trade,
  button: HTMLButtonElement | null,
  success: string,
  holder = CR.mine?.wallet ?? '',
  hint?: string,
) {
  const { creations: contract, creationMarket: market } = SETTINGS;
  const token = { contract, market, id: BigInt(work.token ?? 0) };
  const cost = costOf(trade);
  const isHolders = !cost && trade.does !== 'cancelOffer';
  return send({
    thing: `creation ${token.id} ${trade.does}`,
    label: `"${work.name}"`,
    button,
    success,
    refusal: whyNot(market),
    ...(hint && { hint }),
    ...(isHolders && { holder }),
    ...(cost && { bought: BOUGHT_WORK }),
    async prepare(from) {
      if (cost) await needMayBuy('creations', Number(token.id), cost);
      await mktPrep(from, token, trade);
      return { to: market, data: await tradeCall(contract, token.id, trade) };
    },
    isDone: (from) => isTraded(from, token, trade),
  });
}

function send(deal: Omit<ChainDeal, 'follow' | 'failure' | 'celebrate' | 'readAgain'>) {
  return dealOnChain({
    ...deal,
    follow: 'zezo-creations',
    failure: (reason) => `Not done: ${reason}`,
    celebrate: () => /yours|Sold/.test(deal.success) && confetti(),
    readAgain: reloadCreations,
  });
}

function whyNot(contract: string) {
  if (!contract) return 'Putting creations onchain opens as soon as the contract is live.';
  return GE() ? '' : cErr('no_wallet_here');
}
