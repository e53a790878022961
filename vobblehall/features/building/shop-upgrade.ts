import { canUpgrade, MOST_UPGRADES, UPGRADE_RENT } from '../../../records/buildings.ts';
import { rpc } from '../../core/backend.ts';
import { v3Mine } from '../../map/plots/identity.ts';
import { ZEZO } from '../../map/state.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { coins } from '../../panel/coins.ts';
import { v3Btn } from '../../panel/kit.ts';
import { ask } from '../../shared/ask.ts';
import { el } from '../../shared/elements.ts';
import { asked } from '../land/asked.ts';
import { addToCard, buttonRow } from '../land/card.ts';
import { gainOfUpgrade, nextUpgrade } from '../land/next-upgrade.ts';

const PER_LEVEL = 100 * UPGRADE_RENT;

/** Lets owners make a shop better from its card. */
export function install() {
  CERR.max_upgrade = 'This business is fully upgraded.';
  CERR.damaged = 'Repair it first.';
  CERR.no_upgrade = 'Only businesses can be upgraded.';
  addToCard('upgrades of shops', (card, tile) => {
    const item = ZEZO.byCode[tile.item ?? ''];
    const next = nextUpgrade(tile);
    if (next) offerUpgrade(card, next);
    else if (item && canUpgrade(item) && v3Mine(tile) && tile.upg === MOST_UPGRADES)
      card.append(el('small', null, `⭐ Fully upgraded (+${MOST_UPGRADES * PER_LEVEL}% rent)`));
  });
}

function offerUpgrade(card: HTMLElement, { tile, cost }: NonNullable<ReturnType<typeof nextUpgrade>>) {
  const { x, y } = tile;
  const upgrades = tile.upg ?? 0;
  const price = coins(cost);
  const rent = asked('rate', tile, () => rpc('empire_rate', { px: x, py: y }));
  const said = (answer: { upg: number }) => `⬆️ Level ${answer.upg + 1}! Rent +${PER_LEVEL * answer.upg}%`;
  const row = buttonRow(card);
  v3Btn(row, `⬆️ Upgrade to level ${upgrades + 2} · ${price}`, async (button) => {
    const isSure = await ask({
      title: `Upgrade for ${price}? Rent +${PER_LEVEL}% per level.`,
      yes: 'Upgrade',
    });
    if (isSure) zezoAct('empire_upgrade', { p_x: x, p_y: y }, said, button);
  });
  if (rent) row.append(el('b', 'gold', `+${coins(gainOfUpgrade(rent, upgrades))}/day`));
}
