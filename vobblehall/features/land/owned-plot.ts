import { BUILDING_REFUND, missingKorl, NOT_FOR_SALE } from '../../../records/buildings.ts';
import type { CatalogItem, PlotTile } from '../../../records/city.ts';
import { isWork } from '../../../records/creations/on-maps.ts';
import { LAND_REFUND } from '../../../records/land/land-price.ts';
import { percent } from '../../../records/text.ts';
import { hasDeed, PALACE } from '../../../records/wallet/deeds.ts';
import { rpc } from '../../core/backend.ts';
import { bqAt } from '../../map/plots/building-jobs.ts';
import { myKey, v3Mine, v3Perks } from '../../map/plots/identity.ts';
import { type Plot, ZEZO } from '../../map/state.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { refuse } from '../../map/sync/refusing.ts';
import { coins } from '../../panel/coins.ts';
import { v3Btn } from '../../panel/kit.ts';
import { showScreen, V3P } from '../../panel/screens.ts';
import { ask } from '../../shared/ask.ts';
import { el } from '../../shared/elements.ts';
import { counted, pts } from '../../shared/format.ts';
import { thisOne } from './building-names.ts';
import {
  discountOn,
  isFixed,
  isInDebt,
  itemAt,
  owedOn,
  owedToPartners,
  refundFor,
  selMine,
} from './building-rules.ts';
import { buttonRow, chooseBuilding, figure, isSelected } from './card.ts';
import { actionRow } from './card-actions.ts';
import { plotAnswer } from './plot-answers.ts';

declare module '../../map/state.ts' {
  interface City {
    dealer?: Plot;
  }
}

export function showOwned(card: HTMLElement, tile: PlotTile) {
  const { x, y } = tile;
  const item = tile.item ? itemAt(tile) : null;
  card.append(el('p', null, ownerOf(tile)));
  // Owners have read it in the catalogue.
  if (item?.blurb && !v3Mine(tile)) card.append(el('small', null, item.blurb));
  const { designer } = tile;
  if (designer) {
    const isOwn = designer.toLowerCase() === myKey();
    card.append(el('p', null, `Designed by ${isOwn ? 'you' : designer}.`));
  }
  if (item?.svc && item.radius) card.append(el('p', null, reachOf(item)));
  if (item?.kind === 'biz' && !bqAt(tile)) {
    const rent = plotAnswer('rate', tile, () => rpc('empire_rate', { px: x, py: y }));
    figure(card, 'Rent:', rent === undefined ? '…' : `${pts(rent)} ¢`, '/day with all bonuses');
    if (ZEZO.me && v3Mine(tile)) showMissingKorl(card, item);
  }
  const owed = owedOn(tile);
  if (owed) figure(card, 'Mortgage:', coins(owed), ' to pay');
  if (item?.code === 'carshop' && V3P.cars)
    v3Btn(buttonRow(card), '🚗 Open car dealer', () => {
      ZEZO.dealer = { x, y };
      showScreen('cars');
    });
  if (!selMine() || isFixed(tile)) return;
  if (item) offerSale(card, tile, item);
  else offerLand(card, tile);
}

/** Buildings for holders only pay rent while their owner holds enough $KORL. */
function showMissingKorl(card: HTMLElement, item: CatalogItem) {
  const missing = missingKorl(item, v3Perks().hold);
  if (!missing) return;
  const text = `🔒 Pays no rent until you hold ${pts(missing)} more $KORL. New $KORL counts after an hour.`;
  card.append(el('p', null, text));
  if (V3P.holder) v3Btn(buttonRow(card), 'Holder perks', () => showScreen('holder'));
}

function ownerOf(tile: PlotTile) {
  const owner = v3Mine(tile) ? 'Yours' : `Owner: ${tile.handle}`;
  const clan = tile.clan ? ` [${tile.clan}]` : '';
  // On the player's own card, it would look like the level of the building.
  const level = tile.level && !v3Mine(tile) ? ` · Lv ${tile.level}` : '';
  return `${owner}${clan}${level}${tile.debt ? ' · in debt' : ''}`;
}

function reachOf({ svc, radius }: CatalogItem) {
  return `${svc === 'industry' ? '🏭 Pollutes' : '🛡️ Covers'} ${counted(radius, 'plot')} around it.`;
}

function offerSale(card: HTMLElement, tile: PlotTile, item: CatalogItem) {
  // The server checks the item, as another device may have built something else there.
  const building = { p_x: tile.x, p_y: tile.y, p_item: tile.item };
  if (hasDeed(item.code)) return;
  if (isWork(item.code)) {
    const takeDown = (button: HTMLButtonElement) =>
      zezoAct('empire_sell_building', building, '🏗️ Taken down. You can place it again at any time.', button);
    v3Btn(actionRow(card, 'building'), 'Take it down', takeDown, 'ghost');
    return;
  }
  if (item.lvl >= NOT_FOR_SALE) {
    const isLimited = item.code.startsWith('lt_') || item.code === PALACE;
    const success = isLimited
      ? '💎 Stored. Place it again any time.'
      : '🏆 Trophy stored. Place it again any time.';
    const store = (button: HTMLButtonElement) => zezoAct('empire_sell_building', building, success, button);
    v3Btn(
      actionRow(card, 'building'),
      isLimited ? 'Put into storage' : 'Put back in cabinet',
      store,
      'ghost',
    );
    return;
  }
  const partners = owedToPartners(tile);
  const back = refundFor(tile);
  const sell = async (button: HTMLButtonElement) => {
    const title = `Sell ${thisOne(item.name)} for ${percent(BUILDING_REFUND)} of ${discountOn(tile) ? 'what it cost' : 'its price'}?`;
    const toBank = owedOn(tile)
      ? `You get ${coins(back)}: what you still owe the bank for it is taken off.`
      : '';
    const text = partners ? `Its partners get their ${coins(partners)} back first.` : toBank;
    const isSure = await ask({ title, text, yes: 'Sell', besideMap: true });
    if (isSure) zezoAct('empire_sell_building', building, soldFor, button);
  };
  v3Btn(
    actionRow(card, 'building'),
    `Sell building (${back < 0 ? '' : '+'}${coins(back)})`,
    sell,
    buttonStyle(),
  );
}

function offerLand(card: HTMLElement, { x, y }: PlotTile) {
  const row = actionRow(card, 'land');
  if (!isInDebt()) v3Btn(row, 'Build here', chooseBuilding);
  const sell = async (button: HTMLButtonElement) => {
    const owned = await rpc('empire_to_sell').catch((error) => void refuse(error));
    // The player has selected another plot, and would agree to sell that one.
    if (!owned || !isSelected({ x, y })) return;
    const plot = owned.land.find((each) => each.x === x && each.y === y);
    // Names the amount, as players may have paid far more to the previous owner.
    const isSure =
      !plot ||
      (await ask({
        title: `Sell this plot for ${percent(LAND_REFUND)} of what you paid?`,
        text: `You get ${coins(plot.back)}: ${percent(LAND_REFUND)} of what the city was paid for it.`,
        yes: 'Sell',
        besideMap: true,
      }));
    if (isSure) zezoAct('empire_sell_land', { p_x: x, p_y: y }, soldFor, button);
  };
  v3Btn(row, 'Sell land', sell, buttonStyle());
}

/** Players in debt have come to sell, so it is the main button. */
function buttonStyle() {
  return isInDebt() ? undefined : 'ghost';
}

function soldFor({ back }: { back: number }) {
  return `Sold for ${coins(back)}`;
}
