import type { MeRecord, PlotTile } from '../../../../records/city.ts';
import { DAYS_TO_REPAIR } from '../../../../records/damage.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { ownPlots } from '../../../map/plots/own-plots.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { MOVES, type Move, quickestCoins } from '../../../panel/best-move.ts';
import { coins } from '../../../panel/coins.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { entryActions } from '../../../panel/menu/menu.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { ago } from '../../../shared/format.ts';
import { itemOf, paysRent, repairPrice, selMine, v3HoldLock } from '../building-rules.ts';
import { addToCard, buttonRow } from '../card.ts';
import { showPlotFor } from '../new-land/first-land.ts';
import { whyNotPay } from '../new-land/paying.ts';

const kinds = new Map([
  ['fire', '🔥 Burned down'],
  ['leak', '💧 Water leak'],
  ['storm', '🌪️ Storm damage'],
  ['pipe', '🚿 Burst pipe'],
  ['electric', '⚡ Short circuit'],
]);

export function install() {
  CERR.not_damaged = 'Nothing to repair here.';
  addToCard('damage', (card, tile) => {
    if (!tile.item || !tile.damaged_at) return;
    const { x, y, damaged_at, damage_kind } = tile;
    const box = el('section', 'cbox warm');
    const damage = kinds.get(damage_kind ?? 'fire') ?? '🔧 Damaged';
    box.append(el('p', null, `${damage} ${ago(damaged_at)}. ${whatFollows(tile)}`));
    card.querySelector('header')?.after(box);
    if (!selMine()) return;
    const price = repairPrice(tile);
    const success = ({ cost }: { cost: number }) =>
      cost ? `🧯 Repaired for ${coins(cost)}` : '🧯 Repaired. The insurance has paid.';
    const label = `🧯 Repair · ${price ? coins(price) : 'the insurance pays'}`;
    const repair = v3Btn(buttonRow(box), label, (button) =>
      zezoAct('empire_repair', { p_x: x, p_y: y }, success, button),
    );
    disableFor(repair, whyNotRepair(tile));
  });
  MOVES.repair = { place: 20, find: repairRuin };
  // Notices of damage link here.
  entryActions.repair = () => {
    const ruin = ownRuin();
    if (ruin) showPlotFor(ruin);
    else showScreen('emp');
    return true;
  };
}

/** Returns the error code if the player can't repair a building. Coins for a first shop can repair shops. */
export function whyNotRepair(tile: PlotTile) {
  const price = repairPrice(tile);
  return price > 0 && whyNotPay(price, paysRent(tile));
}

function whatFollows(tile: PlotTile) {
  const isPaidFor = v3Mine(tile) && !repairPrice(tile);
  const end = isPaidFor
    ? `Your insurance pays for it, and has it repaired after ${DAYS_TO_REPAIR} days if you don't.`
    : `After ${DAYS_TO_REPAIR} days without a repair the building is cleared away and only the plot stays.`;
  // Without enough $KORL, the building doesn't earn anything anyway.
  const isLocked = v3Mine(tile) && v3HoldLock(itemOf(tile.item ?? ''));
  return isLocked ? end : `It earns nothing until it is repaired. ${end}`;
}

function ownRuin() {
  return ownPlots().find(({ damaged_at }) => damaged_at);
}

function repairRuin(me: MeRecord): Move | undefined {
  const ruin = ownRuin();
  if (!ruin?.item) return;
  const move = { icon: '🧯', title: `Repair your ${itemOf(ruin.item).name}` };
  const missing = repairPrice(ruin) - me.balance;
  const quickest = missing > 0 && quickestCoins(me, missing);
  if (quickest)
    return { ...quickest, ...move, text: `You need ${coins(missing)} more for it. ${quickest.text}` };
  return { ...move, text: whatFollows(ruin), button: 'Show me', act: () => showPlotFor(ruin) };
}
