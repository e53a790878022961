import { isLake, villageFeatures } from '../../../../records/worlds/village/land.ts';

/** The screens that the Village's own buildings lead to. */
const DOORS = {
  hall2: ['v_stall', 'k_flowershop'],
  fish: ['v_dock'],
  farm: ['v_barn', 'k_coop', 'k_stable', 'k_silo', 'v_windmill', 'k_windpump'],
  food: ['k_bakery'],
  village: ['v_church', 'v_well', 'k_fountain', 'v_cottage', 'k_thatched', 'k_shed'],
};

/** Returns the screen for a tap on a cell, if there is one. */
export function doorAt(u: number, v: number) {
  const standing = villageFeatures().find((feature) => feature.u === u && feature.v === v);
  const door = standing && Object.entries(DOORS).find(([, codes]) => codes.includes(standing.code));
  return door?.[0] ?? (isLake(u, v) ? 'fish' : undefined);
}
