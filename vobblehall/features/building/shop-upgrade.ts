import { canUpgrade, MOST_UPGRADES, UPGRADE_RENT, upgradeCost } from '../../../records/buildings.ts';
import type { CatalogItem, PlotTile } from '../../../records/city.ts';
import { v3Mine } from '../../map/plots/identity.ts';
import { ZEZO } from '../../map/state.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { coins } from '../../panel/coins.ts';
import { v3Btn } from '../../panel/kit.ts';
import { ask } from '../../shared/ask.ts';
import { el } from '../../shared/elements.ts';
import { isFixed } from '../land/building-rules.ts';
import { addToCard, buttonRow } from '../land/card.ts';

const PER_LEVEL = 100 * UPGRADE_RENT;

/** Lets owners make a shop better from its card. */
export function install() {
  CERR.max_upgrade = 'This business is fully upgraded.';
  CERR.damaged = 'Repair it first.';
  CERR.no_upgrade = 'Only businesses can be upgraded.';
  addToCard('upgrades of shops', (card, tile) => {
    const item = ZEZO.byCode[tile.item ?? ''];
    if (item && canChange(tile) && canUpgrade(item)) offerUpgrade(card, tile, item);
  });
}

function canChange(tile: PlotTile) {
  return v3Mine(tile) && !tile.damaged_at && !isFixed(tile);
}

function offerUpgrade(card: HTMLElement, { x, y, upg }: PlotTile, item: CatalogItem) {
  const upgrades = upg ?? 0;
  if (upgrades === MOST_UPGRADES) {
    card.append(el('small', null, `⭐ Fully upgraded (+${MOST_UPGRADES * PER_LEVEL}% rent)`));
    return;
  }
  const price = coins(upgradeCost(item, upgrades));
  const said = (answer: { upg: number }) => `⬆️ Level ${answer.upg + 1}! Rent +${PER_LEVEL * answer.upg}%`;
  v3Btn(buttonRow(card), `⬆️ Upgrade to level ${upgrades + 2} · ${price}`, async (button) => {
    const isSure = await ask({
      title: `Upgrade for ${price}? Rent +${PER_LEVEL}% per level.`,
      yes: 'Upgrade',
    });
    if (isSure) zezoAct('empire_upgrade', { p_x: x, p_y: y }, said, button);
  });
}
