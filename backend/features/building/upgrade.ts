import { canUpgrade, MOST_UPGRADES, upgradeCost } from '../../../records/buildings.ts';
import { closeTill } from '../../city/coins/rents.ts';
import { note } from '../../city/earning/doings.ts';
import { itemByCode } from '../../city/economy/catalogue.ts';
import { ownBuilding } from '../../city/plots/buildings.ts';
import { raise } from '../../city/plots/works.ts';
import { int, need, proc } from '../../define.ts';

/** Makes a shop better by one level. What it has earned as the one it was is paid out before it closes. */
export const empire_upgrade = proc({ p_x: int, p_y: int }, async (call, { p_x, p_y }) => {
  const me = await call.me();
  const building = await ownBuilding(call, me, { x: p_x, y: p_y }, 'no_upgrade');
  const item = itemByCode.get(building.item);
  need(item && canUpgrade(item), 'no_upgrade');
  need(building.upg < MOST_UPGRADES, 'max_upgrade');
  need(!building.damaged_at, 'damaged');
  need(me.balance >= 0, 'in_debt');
  await closeTill(call, me, building);
  await call.pay(me.id, -upgradeCost(item, building.upg), 'upgrade');
  await note(call, me, 'upgrade');
  await raise(call, building, item);
  return { upg: building.upg + 1 };
});
