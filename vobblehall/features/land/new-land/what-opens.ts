import { MAX_LEVEL } from '../../../../records/empire.ts';
import { nextNeighbourhoodAt, starterPlots } from '../../../../records/land/land-sale.ts';
import { ZEZO } from '../../../map/state.ts';
import { cErr } from '../../../map/sync/action-errors.ts';

/** Explains how the player can get land that the server refuses to sell, by its error code. */
export function whatOpensLand(refusal = 'max_tiles') {
  const { level = 1, max_tiles = 0 } = ZEZO.me ?? {};
  if (refusal === 'max_tiles') {
    const all = `Your level allows ${max_tiles} plots, and you own all of them.`;
    if (level >= MAX_LEVEL) return all;
    return `${all} Level ${level + 1} opens the next one: build and upgrade to get there.`;
  }
  if (refusal === 'area_limit') {
    const next = nextNeighbourhoodAt(level);
    if (next > MAX_LEVEL) return 'Buy next to your own plots.';
    return `Level ${next} opens another neighbourhood. Until then, buy next to your own plots.`;
  }
  if (refusal === 'not_adjacent') return 'Buy the plots between first: here, new land must touch yours.';
  if (refusal === 'kept_for_newcomers')
    return `The last free plots here are kept for players with fewer than ${starterPlots(0)} plots.`;
  return cErr(refusal);
}
