import { V3 } from '../../../map/town.ts';
import { cityNow } from '../../../shared/city-clock.ts';

/** The current multiplier for burns. A happy hour may have ended since it was loaded. */
export function burnsCount() {
  const { active, mult, ends } = V3.happy ?? {};
  return active && mult && cityNow() < Date.parse(ends ?? '') ? mult : 1;
}
