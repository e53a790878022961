import type { DeedKind } from '../../../../records/wallet/deeds.ts';
import { korlSale } from '../../../../records/wallet/payments.ts';
import { ZEZO } from '../../../map/state.ts';
import { explained } from '../../../panel/explained.ts';
import { linkOut, showFailure, v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { longList } from '../../../panel/long-list.ts';
import { refreshScreen, showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { showEdition } from '../own-editions.ts';
import { avaxText, DEED, type DeedLot, dAvax, dLoad, dMine, dOwner, dUsd, worldName } from './deed-state.ts';
import { dGo, dShow, lotsOf } from './lots.ts';

const ABOUT = `Buy a limited building with AVAX and get an ERC-721 deed in your wallet. Whoever holds the deed owns the building in the game, so you can trade it with other players here or on any NFT marketplace. Trades between players are always in $KORL: ${korlSale.treasury}% treasury, ${korlSale.burned}% burned.`;

/** Shows the last answer at once, and the new one when it arrives. */
export function screen(body: HTMLElement) {
  v3Head(body, '💎 Deeds', 'Limited buildings with an onchain deed');
  const part = el('div', 'cbody');
  body.append(part);
  if (DEED.d) fill(part);
  else part.append(el('p', 'cnone', 'Loading…'));
  const previous = DEED.d;
  void dLoad(Date.now() - DEED.at > 5000).then((deeds) => {
    if (deeds && deeds === previous) return;
    part.replaceChildren();
    if (deeds) fill(part);
    else showFailure(part, 'Could not load the deeds.', readAgain);
  });
}

function readAgain() {
  DEED.at = 0;
  refreshScreen('deeds');
}

function fill(body: HTMLElement) {
  const contract = DEED.d?.contract;
  explained(body, 'deeds', ABOUT);
  if (!contract) body.append(el('p', 'gold', 'Opening soon: the contract is being set up.'));
  if (ZEZO.me && !ZEZO.me.wallet) {
    const box = v3Box(body);
    const text = '🔗 Link your wallet in Holder perks, so the deeds in it show up as your buildings.';
    box.append(el('p', null, text));
    v3Btn(box, 'Holder perks', () => showScreen('holder'), 'ghost');
  }
  for (const kind of DEED.kind.values()) showKind(body, kind);
  const offered = lotsOf(({ list }) => Boolean(list)).sort(
    (one, other) => Number(one.list) - Number(other.list),
  );
  showLots(body, 'For sale by players', offered, (lot) => `${dOwner(lot)} · ${priceOf(lot)}`);
  const offer = (lot: DeedLot) => (lot.list ? `For sale: ${priceOf(lot)}` : 'Not for sale');
  showLots(body, 'Your deeds', lotsOf(dMine), offer);
  const { chainExplorer, chainNetwork } = SETTINGS;
  if (contract && chainExplorer && chainNetwork !== 'local')
    linkOut(body, 'View the contract on Snowtrace', `${chainExplorer}/address/${contract}`);
}

function priceOf({ list }: DeedLot) {
  return list ? `${pts(list)} $KORL${dUsd(list)}` : null;
}

function showKind(body: HTMLElement, { id, item, icon, name, world, sold, supply, about }: DeedKind) {
  const box = v3Box(body);
  showEdition(box, item, `${icon} ${name}`, `${worldName(world)} · ${sold}/${supply} sold`);
  box.append(el('p', null, about));
  const isSoldOut = sold >= supply;
  const price = el('b', 'gold', '');
  if (!isSoldOut) {
    box.append(price);
    void dAvax(id).then((wei) => {
      price.textContent = wei ? avaxText(wei) : 'Not for sale right now';
    });
  }
  v3Btn(box, isSoldOut ? 'Sold out · see owners' : '👀 Show', () => dShow(id), 'ghost');
}

function showLots(body: HTMLElement, title: string, lots: DeedLot[], lineOf: (lot: DeedLot) => string) {
  const box = v3Box(body, title);
  if (!lots.length) box.append(el('p', null, 'None yet.'));
  longList(box, title, lots, 20, (lot) => {
    const { icon = '', name = 'Deed' } = DEED.kind.get(lot.kind) ?? {};
    const row = el('div', 'coffer');
    row.append(el('b', null, `${icon} ${name} #${lot.id}`), el('small', null, lineOf(lot)));
    const look = v3Btn(row, '👀', () => dGo(lot), 'ghost');
    look.ariaLabel = `Show ${name} #${lot.id}`;
    box.append(row);
  });
}
