import { buildMinutes } from '../../../records/building-time.ts';
import { canUpgrade, MAX_UPGRADES, UPGRADE_RENT, upgradeCost } from '../../../records/buildings.ts';
import { v3Mine } from '../../map/plots/identity.ts';
import { ZEZO } from '../../map/state.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { coins } from '../../panel/coins.ts';
import { disableFor } from '../../panel/disabled-button.ts';
import { v3Btn } from '../../panel/kit.ts';
import { askChoice } from '../../shared/ask.ts';
import { el } from '../../shared/elements.ts';
import { rentOf } from '../land/building-rules.ts';
import { addToCard, buttonRow } from '../land/card.ts';
import { showPlotFor } from '../land/new-land/first-land.ts';
import { whyNotPay } from '../land/new-land/paying.ts';
import { gainOfUpgrade, nextUpgrade, type Upgrade, upgradeAfter } from '../land/next-upgrade.ts';
import { minutesLeft } from '../land/time-left.ts';

const PER_LEVEL = 100 * UPGRADE_RENT;

export function install() {
  CERR.max_upgrade = 'This business is fully upgraded.';
  CERR.upgraded_already = 'This business has that level already.';
  CERR.damaged = 'Repair it first.';
  CERR.no_upgrade = 'Only businesses can be upgraded.';
  addToCard('upgrades of shops', (card, tile) => {
    const item = ZEZO.byCode[tile.item ?? ''];
    const next = nextUpgrade(tile);
    if (next) offerUpgrade(card, next);
    else if (item && canUpgrade(item) && v3Mine(tile) && tile.upg === MAX_UPGRADES)
      card.append(el('small', null, `⭐ Fully upgraded (+${MAX_UPGRADES * PER_LEVEL}% rent)`));
    const other = item && canUpgrade(item) && v3Mine(tile) && upgradeAfter(tile);
    if (other) v3Btn(buttonRow(card), 'Next shop to upgrade', () => showPlotFor(other), 'ghost');
  });
}

function offerUpgrade(card: HTMLElement, { tile, item, cost }: Upgrade) {
  const { x, y } = tile;
  const upgrades = tile.upg ?? 0;
  const gain = (level: number) => `+${coins(gainOfUpgrade(tile, level))}/day`;
  const success = (answer: { upg: number }) => `⬆️ Level ${answer.upg + 1}! Rent +${PER_LEVEL * answer.upg}%`;
  const row = buttonRow(card);
  const upgrade = v3Btn(row, `⬆️ Upgrade to level ${upgrades + 2} · ${coins(cost)}`, async (button) => {
    const priceOf = (level: number) => upgradeCost(item, upgrades, level);
    const higher = [...Array(MAX_UPGRADES + 1).keys()].filter(
      (level) => level > upgrades + 1 && !whyNotPay(priceOf(level), false, tile),
    );
    const closed = (level: number) => {
      const minutes = buildMinutes(priceOf(level));
      return minutes && `closed for ${minutesLeft(60 * minutes)}`;
    };
    const details = (level: number) => [gain(level), closed(level)].filter(Boolean).join(' · ');
    const text = `Rent +${PER_LEVEL}% per level.\n${details(upgrades + 1)}`;
    const chosen = await askChoice(
      { title: `Upgrade for ${coins(cost)}?`, text, besideMap: true },
      higher.map((value) => ({
        value,
        title: `Level ${value + 1} · ${coins(priceOf(value))}`,
        text: details(value),
      })),
      upgrades + 1,
    );
    if (chosen) zezoAct('empire_upgrade', { p_x: x, p_y: y, p_upg: chosen }, success, button);
  });
  disableFor(upgrade, whyNotPay(cost, false, tile));
  const more = el('b', 'gold', gain(upgrades + 1));
  // Keeps its space until the rent is known, as small screens have a separate line for it.
  if (!rentOf(tile)) more.style.visibility = 'hidden';
  row.append(more);
}
