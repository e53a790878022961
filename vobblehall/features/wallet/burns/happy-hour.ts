import { V3 } from '../../../map/town.ts';
import { cityNow } from '../../../shared/city-clock.ts';

/** What a burn is multiplied by now: the hour may have ended since the town was read. */
export function burnsCount() {
  const { active, mult, ends } = V3.happy ?? {};
  return active && mult && cityNow() < Date.parse(ends ?? '') ? mult : 1;
}
