/*
 * Builds a scaffold centred on x, with its bays fitted to the length.
 */
import { cycle } from '../../kit/lists.ts';
import { material, STEEL, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const STOREY = 3;
const STOREYS = 3;
const DEPTH = 1.1;
const BAY = 3.2;
const NETTING = ['#f08a2c', '#f5a845'];

/** Scaffolding along a wall. Nets would hide a building behind them. */
export function scaffold(model: Model, length: number, withNets: boolean): void {
  // A length of 10 gives 3 bays of about 3.33. The length must be at least 1.6, or there are 0
  // bays and the positions become NaN.
  const bays = Math.round(length / BAY);
  const at = (bay: number) => (bay / bays - 0.5) * length;
  for (let bay = 0; bay <= bays; bay++) {
    for (const z of [0, DEPTH]) model.cylinder(0.11, STOREYS * STOREY + 1.2, STEEL, { x: at(bay), z }, 6);
  }
  for (let storey = 1; storey <= STOREYS; storey++) {
    const y = storey * STOREY;
    model.box([length + 0.4, 0.16, DEPTH + 0.2], WOOD, { y, z: DEPTH / 2 });
    model.bar([at(0), y + 1, DEPTH], [at(bays), y + 1, DEPTH], 0.07, STEEL, 5);
    // The brace moves one bay along with each storey and wraps: with 3 bays it uses 1, 2 and 0.
    const bay = storey % bays;
    model.bar([at(bay), y - STOREY, DEPTH], [at(bay + 1), y, DEPTH], 0.07, STEEL, 5);
    if (!withNets) continue;
    for (let net = 0; net < bays; net++) {
      // Adding the storey shifts the colours, which gives a chequered pattern.
      const cloth = material(cycle(NETTING, net + storey));
      model.box([length / bays - 0.3, STOREY - 0.5, 0.05], cloth, { x: at(net + 0.5), y: y - STOREY + 0.3 });
    }
  }
}
