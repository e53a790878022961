import type { DeedKind } from '../../../../records/wallet/deeds.ts';
import { zezoT } from '../../../core/language/language.ts';
import { UPRIGHT } from '../../../map/frame/layers.ts';
import { putSign } from '../../../map/labels/signs.ts';
import { pictureArrived } from '../../../map/pictures/sprites.ts';
import { TH } from '../../../map/plots/grid.ts';
import { tileCard, zezoDraw } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { GP } from '../../../map/view/projection.ts';
import { isSeen, type View } from '../../../map/view/view.ts';
import { linkOut, v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { refreshScreen, showScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { showPlot } from '../../land/show-plot.ts';
import { showEdition } from '../own-editions.ts';
import { dCardExtra, worldName } from './deed-box.ts';
import { avaxText, DEED, type DeedLot, dAvax, dLoad, dMine, dOwner, dUsd } from './deed-state.ts';

/** Limited buildings that belong to whoever holds their token: where to buy them, on the card, the map and a screen. */
export function install() {
  CERR.deed_onchain =
    'This building has an onchain deed: it can only change owner through its deed (tap it and use Sell deed).';
  CG_IT.deeds = {
    icon: '📜',
    title: 'Deeds',
    subtitle: 'Limited buildings, onchain',
    words: 'diamond district nft spire villa buy avax',
    groups: { build: 100 },
  };
  V3P.deeds = vDeeds;
  tileCard.after('deeds', dCardExtra);
  UPRIGHT.dOver.after('deeds', dOver);
  pictureArrived.after('deeds', () => refreshScreen('deeds'));
}

/** Shows a deed's place on its map, with its card. */
export function dGo(lot: DeedLot) {
  showPlot(lot, { zoom: Math.max(1.1, ZEZO.zoom) });
}

/** Shows where a deed of a kind can be had: new, else from a player, else whose they are. */
export function dShow(kind: number) {
  const lots = lotsOf((lot) => lot.kind === kind);
  const lot = lots.find(({ minted }) => !minted) ?? lots.find(({ list }) => list) ?? lots[0];
  if (lot) dGo(lot);
}

function lotsOf(isWanted: (lot: DeedLot) => boolean) {
  return [...DEED.by.values()].filter(isWanted);
}

/** Marks what is for sale, and names the district once somebody lives there. */
function dOver(surface: CanvasRenderingContext2D, view: View) {
  // What is known stays on the map while it is read again.
  if (Date.now() - DEED.at > 60_000) void dLoad().then(() => zezoDraw());
  const here = lotsOf(({ world }) => world === Number(ZEZO.world === 1));
  if (ZEZO.nolab || !here.some(({ minted }) => minted)) return;
  if (view.zoom >= 0.55)
    for (const { x, y, list } of here) {
      const [left, top] = GP(x, y);
      if (!list || !isSeen(view, left, top)) continue;
      const sign = {
        text: zezoT('FOR SALE'),
        font: '800 9px "DM Sans", sans-serif',
        ink: '#fff',
        box: '#e84142',
      };
      putSign(surface, sign, left, top + TH, 1.5 * Math.sin(2 * view.seconds + x));
    }
  if (ZEZO.world || view.zoom < 0.3) return;
  const middle = (side: 'x' | 'y') => here.reduce((sum, lot) => sum + lot[side], 0) / here.length;
  const font = '800 13px Unbounded, "Arial Black", sans-serif';
  const text = zezoT('💎 DIAMOND DISTRICT · ONCHAIN DEEDS');
  putSign(surface, { text, font, ink: '#9be8ff' }, ...GP(middle('x'), middle('y') + 5.2));
}

const ABOUT =
  'Buy a limited building with AVAX and get an ERC-721 deed in your wallet. Whoever holds the deed owns the building in the game, so you can trade it with other players here or on any NFT marketplace. Trades between players are always in $KORL: 3% treasury, 2% burned.';

/** The screen of all deeds. It is filled from what is known, and again when that has been read anew. */
function vDeeds(body: HTMLElement) {
  v3Head(body, '💎 Deeds', 'Limited buildings with an onchain deed');
  const part = el('div', 'cbody');
  body.append(part);
  if (DEED.d) fill(part);
  else part.append(el('p', 'cnone', 'Loading…'));
  const shown = DEED.d;
  void dLoad(Date.now() - DEED.at > 5000).then((deeds) => {
    if (deeds && deeds === shown) return;
    part.replaceChildren();
    if (deeds) fill(part);
    else part.append(el('p', 'cnone', 'Could not load the deeds.'));
  });
}

function fill(body: HTMLElement) {
  const contract = DEED.d?.contract;
  body.append(el('p', null, contract ? ABOUT : `${ABOUT} Opening soon: the contract is being set up.`));
  if (ZEZO.me && !ZEZO.me.wallet) {
    const box = v3Box(body);
    const text = '🔗 Link your wallet in Holder perks, so the deeds in it show up as your buildings.';
    box.append(el('p', null, text));
    v3Btn(box, 'Holder perks', () => showScreen('holder'), 'ghost');
  }
  const own = lotsOf(dMine);
  if (own.length) showLots(body, 'Your deeds', own, (lot) => priceOf(lot) ?? 'Not for sale');
  for (const kind of DEED.kind.values()) showKind(body, kind);
  const offered = lotsOf(({ list }) => Boolean(list)).sort(
    (one, other) => Number(one.list) - Number(other.list),
  );
  showLots(body, 'For sale by players', offered.slice(0, 20), (lot) => `${dOwner(lot)} · ${priceOf(lot)}`);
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
  for (const lot of lots) {
    const { icon = '', name = 'Deed' } = DEED.kind.get(lot.kind) ?? {};
    const row = el('div', 'coffer');
    row.append(el('b', null, `${icon} ${name} #${lot.id}`), el('small', null, lineOf(lot)));
    const look = v3Btn(row, '👀', () => dGo(lot), 'ghost');
    look.ariaLabel = `Show ${name} #${lot.id}`;
    box.append(row);
  }
}
