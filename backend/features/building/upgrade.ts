import { canUpgrade, MAX_UPGRADES, upgradeCost } from '../../../records/buildings.ts';
import { payOutRent } from '../../city/coins/rents.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { itemByCode } from '../../city/economy/catalogue.ts';
import { ownBuilding } from '../../city/plots/buildings.ts';
import { startUpgrade } from '../../city/plots/construction.ts';
import { int, need, optional, proc } from '../../define.ts';

/** Upgrades a shop by one level, or to the level `p_upg`. Pays out its rent before it closes. */
export const empire_upgrade = proc(
  { p_x: int, p_y: int, p_upg: optional(int) },
  async (call, { p_x, p_y, p_upg }) => {
    const me = await call.me();
    const building = await ownBuilding(call, me, { x: p_x, y: p_y }, 'no_upgrade');
    const item = itemByCode.get(building.item);
    need(item && canUpgrade(item), 'no_upgrade');
    const target = p_upg ?? building.upg + 1;
    need(target <= MAX_UPGRADES, 'max_upgrade');
    need(target > building.upg, 'upgraded_already');
    need(!building.damaged_at, 'damaged');
    need(me.balance >= 0, 'in_debt');
    await payOutRent(call, me, building);
    await call.pay(me.id, -upgradeCost(item, building.upg, target), 'upgrade');
    await recordAction(call, me, 'upgrade', target - building.upg);
    await startUpgrade(call, building, item, target);
    return { upg: target };
  },
);
