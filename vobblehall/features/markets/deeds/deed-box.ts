import type { DeedKind, DeedOffer } from '../../../../records/wallet/deeds.ts';
import { ALL_KORL, korlSale } from '../../../../records/wallet/payments.ts';
import { homeAt, VILLAGES, VO } from '../../../../records/worlds/village/layout.ts';
import { verified } from '../../../core/player.ts';
import { tileCard } from '../../../map/showing.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { ask, askNumber } from '../../../shared/ask.ts';
import { $, el } from '../../../shared/elements.ts';
import { pts, shortAddress } from '../../../shared/format.ts';
import { isPlayMoney } from '../../../shared/real.ts';
import { itemOf } from '../../land/building-rules.ts';
import { buttonRow } from '../../land/card.ts';
import { gainOf } from '../../land/gains.ts';
import { lotPicture } from '../../land/lot-picture.ts';
import { clampToRange, fairPrices } from '../../money/fair-prices.ts';
import { linkHere } from '../../wallet/linking.ts';
import { ownAccounts } from '../../wallet/locks/lock-list.ts';
import { isPending } from '../../wallet/payments/purchases.ts';
import { hasWallet } from '../../wallet/wallet-here.ts';
import { SENT } from './chain-deal.ts';
import { dSend } from './deed-deals.ts';
import {
  avaxText,
  DEED,
  type DeedLot,
  dAvax,
  dLoad,
  dMine,
  dUsd,
  dWei,
  myWallet,
  offersOf,
  readOffers,
  selectedDeed,
  VILLAGE,
  worldName,
} from './deed-state.ts';

/** Adds the deed of the selected plot to its card. */
export function dCardExtra() {
  const card = $('ctile');
  const lot = selectedDeed();
  const kind = lot && DEED.kind.get(lot.kind);
  if (!card || !lot || !kind) return;
  const header = card.querySelector(':scope > header') ?? el('header', 'cth');
  // Without an owner, the rest of the card has no meaning.
  if (!lot.minted || !lot.handle) {
    const picture = lotPicture({ x: 0, y: 0, handle: '', item: kind.item });
    header.replaceChildren(el('b', null, kind.name), el('small', null, placeOf(lot)), picture);
    card.replaceChildren(header);
  }
  const box = v3Box(card);
  dBox(box, lot, kind);
  header.after(box);
}

function placeOf({ world, x, y }: DeedLot) {
  const home = world === VILLAGE && homeAt(x - VO, y - VO);
  if (home) return `${VILLAGES[home.village - 1]?.name} · ${worldName(world)}`;
  const from = world ? 100 : 0;
  return `Plot ${x - from},${y - from} · ${worldName(world)}`;
}

function dBox(box: HTMLElement, lot: DeedLot, kind: DeedKind) {
  const line = `Limited: ${kind.sold} of ${kind.supply} sold · deed #${lot.id}`;
  box.append(el('b', null, '💎 Onchain deed'), el('small', null, line));
  if (!lot.minted) return offerNew(box, lot, kind);
  if (lot.list) box.append(el('p', 'gold', `For sale: ${pts(lot.list)} $KORL${dUsd(lot.list)}`));
  void showDeals(box, lot, kind);
}

async function showDeals(box: HTMLElement, lot: DeedLot, kind: DeedKind) {
  if (dMine(lot)) manage(box, lot, kind);
  else if (lot.handle) trade(box, lot, kind);
  else await showUnlinked(box, lot, kind);
  await showOffers(box, lot);
}

/** For a deed in a wallet that isn't linked. If it is the player's own, offers to link it. */
async function showUnlinked(box: HTMLElement, lot: DeedLot, kind: DeedKind) {
  const line = el('p', null, `Owner: ${shortAddress(lot.owner)} (wallet not linked to a player yet)`);
  box.append(line);
  if (!(await ownAccounts()).includes(lot.owner)) return trade(box, lot, kind);
  line.textContent = 'This deed is in your wallet. Link that wallet, and the building is yours.';
  v3Btn(buttonRow(box), '🔗 Link my wallet', async (button) => {
    await linkHere(button, line);
    await dLoad(true);
    tileCard();
  });
}

function rentOf({ item }: DeedKind, lot: DeedLot) {
  const building = itemOf(item);
  if (building.kind !== 'home') return 'It pays rent in city coins.';
  return `Its comfort raises the rent of all your shops by ${gainOf(building, lot)}%.`;
}

function offerNew(box: HTMLElement, lot: DeedLot, kind: DeedKind) {
  const brings = kind.world === VILLAGE ? 'Its garden is yours.' : rentOf(kind, lot);
  const explanation = `You get an ERC-721 deed in your wallet; whoever holds it owns this building. ${brings}`;
  box.append(el('p', null, kind.about), el('p', null, explanation));
  const row = buttonRow(box);
  const note = el('small');
  box.append(note);
  if (isPending(`deed ${lot.id} mint`)) {
    note.textContent = SENT;
    return;
  }
  void dAvax(kind.id).then((price) => {
    if (!price) {
      note.textContent = 'New deeds of this type are not for sale right now.';
      return;
    }
    note.textContent =
      'Paid in AVAX, 100% goes to the KORLAN treasury. Trading deeds between players is in the new $KORL.';
    const success = '💎 Bought! The deed is in your wallet.';
    v3Btn(row, `🔺 Buy deed for ${avaxText(price)}`, (button) =>
      dSend(lot.id, { does: 'mint', avax: price }, button, success),
    );
  });
}

function manage(box: HTMLElement, lot: DeedLot, kind: DeedKind) {
  const row = buttonRow(box);
  const sell = async (button: HTMLButtonElement) => {
    if (!hasWallet()) return;
    const range = await fairPrices('deeds', Number(lot.id));
    // The player may have selected another deed meanwhile.
    if (selectedDeed()?.id !== lot.id) return;
    const usual = isPlayMoney() ? kind.price : 1.5 * kind.price;
    const price = await askNumber({
      title: `Your price in $KORL (players pay ${korlSale.fee}% fee: ${korlSale.treasury}% treasury, ${korlSale.burned}% burned, you get ${korlSale.seller}%):`,
      value: clampToRange(Math.floor(lot.list || usual), range),
      ...range,
      yes: 'Sell',
    });
    if (price) await dSend(lot.id, { does: 'list', wei: dWei(price) }, button, '🏷️ Your deed is for sale');
  };
  v3Btn(row, lot.list ? '✏️ Change price' : '🏷️ Sell deed', sell, 'ghost');
  const unlist = (button: HTMLButtonElement) =>
    dSend(lot.id, { does: 'unlist' }, button, 'Taken off the market');
  if (lot.list) v3Btn(row, 'Stop selling', unlist, 'ghost');
}

/** Lists the bids. Their $KORL is in the contract, so players can withdraw their own. */
async function showOffers(box: HTMLElement, lot: DeedLot) {
  const list = el('div');
  box.append(list);
  const show = (offers: DeedOffer[], own: string[]) =>
    list.replaceChildren(...offers.map((offer) => offerRow(lot, offer, own.includes(offer.bidder))));
  show(offersOf.get(lot.id) ?? [], [myWallet()]);
  const offers = await readOffers(lot.id).catch(() => null);
  if (offers) show(offers, await ownAccounts());
}

function offerRow({ id, ...lot }: DeedLot, { handle, bidder, amount, wei }: DeedOffer, isOwn: boolean) {
  const row = el('div', 'coffer');
  row.append(
    el('b', null, `${isOwn ? 'You bid' : `${handle || shortAddress(bidder)} bids`} ${pts(amount)} $KORL`),
  );
  const cancel = (button: HTMLButtonElement) =>
    dSend(id, { does: 'cancelOffer' }, button, 'Offer cancelled, your $KORL is back');
  const accept = async (button: HTMLButtonElement) => {
    if (!hasWallet()) return;
    const isSure = await ask({
      title: `Sell this deed for ${pts(amount)} $KORL?`,
      text: `You get ${korlSale.seller}%.`,
      yes: 'Sell',
    });
    const offer = { does: 'acceptOffer', bidder, wei: BigInt(wei.split('.')[0] ?? 0) } as const;
    if (isSure) await dSend(id, offer, button, '🤝 Sold!');
  };
  if (isOwn) v3Btn(row, 'Cancel my offer', cancel, 'ghost');
  else if (dMine({ id, ...lot })) v3Btn(row, 'Accept', accept);
  return row;
}

function trade(box: HTMLElement, lot: DeedLot, kind: DeedKind) {
  const row = buttonRow(box);
  const { id, list, listWei } = lot;
  if (list && listWei)
    v3Btn(row, `💎 Buy for ${pts(list)} $KORL`, (button) =>
      dSend(id, { does: 'buy', wei: listWei }, button, '💎 Bought! The deed is yours.'),
    );
  const usual = Math.floor(list ? 0.9 * list : 1.2 * kind.price);
  const bid = async (button: HTMLButtonElement) => {
    if (!hasWallet()) return;
    const amount = await askNumber({
      title: 'Your offer in $KORL',
      text: 'It stays in the contract until the owner accepts or you cancel.',
      // With play money, an owner can't sell for less than the city's price.
      ...(isPlayMoney() ? { value: kind.price, least: kind.price } : { value: usual }),
      most: ALL_KORL,
      yes: 'Offer',
    });
    if (!amount) return;
    await dSend(id, { does: 'makeOffer', wei: dWei(amount) }, button, '💬 Offer placed');
  };
  disableFor(v3Btn(row, '💬 Make an offer', bid, 'ghost'), !verified() && 'sign_in');
}
