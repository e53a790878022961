import { crCat } from '../../../../records/creations/categories.ts';
import { type CreationRecord, MAKERS_PART, type WorkOffer } from '../../../../records/creations/creation.ts';
import { RENDERS } from '../../../../records/creations/renders.ts';
import { korlSale } from '../../../../records/wallet/payments.ts';
import { rpc } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { handle } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { ask, askNumber } from '../../../shared/ask.ts';
import { pts, shortAddress } from '../../../shared/format.ts';
import { korlWei } from '../../../shared/wei.ts';
import { draftsAt } from '../../houses/builder/drafts.ts';
import { clampToRange, fairPrices } from '../../money/fair-prices.ts';
import { hasWallet } from '../../wallet/wallet-here.ts';
import { allUnsaved } from '../kit/unsaved.ts';
import { lossWarning } from '../on-maps/changes.ts';
import { buyBoost } from './boosts.ts';
import { crSend, mintDraft } from './deals.ts';

/** Checks the weekly limit. If it is reached, offers an extra slot and returns false. */
async function checkMintLimit(draft: CreationRecord) {
  const cat = crCat(draft);
  const isHouse = draft.kind === 'house';
  if (!isHouse && !RENDERS.some((render) => render === cat)) return true;
  const quota = await rpc('empire_cr_quota_me').catch(() => null);
  if (!quota) return true;
  const [used, most] = isHouse ? [quota.house, quota.house_max] : [quota.render, quota.render_max];
  if (most === null || used < most) return true;
  const works = `${isHouse ? 'house design' : 'render'}${used > 1 ? 's' : ''}`;
  const wantsSlot = await ask({
    title: 'Buy an extra slot with $KORL now?',
    text: `You put ${used} ${works} onchain this week (max ${most}). Over the limit it will not show in the game market.`,
    yes: 'Buy a slot',
    no: 'Not now',
  });
  if (wantsSlot) await buyBoost(isHouse ? 'mint_house' : 'mint_render', draft.id);
  return false;
}

const UNSAVED = {
  title: 'Your last changes are not saved yet.',
  text: 'What is onchain can no longer change. Put it there without them?',
  yes: 'Put onchain',
  no: 'Not now',
};

/** Whether this device has unsaved changes to a draft. */
function hasUnsavedChanges({ id }: CreationRecord) {
  return allUnsaved().some(({ draft }) => draft === id) || draftsAt(`creation ${id}`).length > 0;
}

/** Tells sellers what they get. The maker of a work earns a share of every resale. */
async function termsOf(work: CreationRecord) {
  const share = korlSale.seller - (`@${work.creator}` === handle() ? 0 : MAKERS_PART);
  return `You get ${share}%. ${await lossWarning(work)}`.trim();
}

/** Mints a draft, and lists it for sale if the player enters a price. */
export async function putOnChain(draft: CreationRecord, button: HTMLButtonElement) {
  if (!hasWallet()) return;
  if (hasUnsavedChanges(draft) && !(await ask(UNSAVED))) return;
  if (!(await checkMintLimit(draft))) return;
  const price = await askNumber({
    title: 'Price in $KORL (leave empty to keep it, not for sale yet):',
    text: `You get ${korlSale.seller}%.`,
    ...(await fairPrices('creations', draft.id)),
    empty: 0,
    yes: 'Put onchain',
  });
  const minted = price !== null && (await mintDraft(draft, button));
  if (!minted) return;
  const isSold =
    !price || (await list({ ...draft, token: minted.token }, price, null, minted.holder, SELL_PROMPT));
  if (minted.holder !== ZEZO.me?.wallet?.toLowerCase())
    toast('It is onchain. Link that wallet in Holder perks, and it is yours here, too.');
  else if (!isSold) toast(`"${draft.name}" is yours, and not for sale yet. "Sell" sets its price.`);
}

export async function sell(work: CreationRecord, button: HTMLButtonElement) {
  if (!hasWallet()) return;
  const { price } = work;
  const range = await fairPrices('creations', work.id);
  const newPrice = await askNumber({
    title: 'Your price in $KORL',
    text: await termsOf(work),
    ...(price && { value: clampToRange(Math.floor(price), range) }),
    ...range,
    yes: 'Sell',
  });
  if (newPrice) await list(work, newPrice, button);
}

const SELL_PROMPT = 'Now put it up for sale: confirm in your wallet…';

function list(
  work: CreationRecord,
  korl: number,
  button: HTMLButtonElement | null,
  holder?: string,
  hint?: string,
) {
  const success = `💰 For sale at ${pts(korl)} $KORL`;
  return crSend(work, { does: 'list', wei: korlWei(korl) }, button, success, holder, hint);
}

export function unlist(work: CreationRecord, button: HTMLButtonElement) {
  return crSend(work, { does: 'unlist' }, button, 'Taken off sale');
}

export async function accept(work: CreationRecord, offer: WorkOffer, button: HTMLButtonElement) {
  if (!hasWallet()) return;
  const { amount, wei, bidder } = offer;
  const title = `Sell "${work.name}" to ${nameOf(offer)} for ${pts(amount)} $KORL?`;
  if (!(await ask({ title, text: await termsOf(work), yes: 'Sell', no: 'Not now' }))) return;
  await crSend(work, { does: 'acceptOffer', bidder, wei: BigInt(wei) }, button, '✅ Sold!');
}

export function nameOf({ who, bidder }: WorkOffer) {
  return who ?? shortAddress(bidder);
}
