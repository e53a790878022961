import type { PlantedBed } from '../../../../records/worlds/village/village.ts';
import { cityNow } from '../../../shared/city-clock.ts';

export function isRipe({ r }: PlantedBed) {
  return cityNow() >= Date.parse(r);
}

/** From 1 (the first leaves) to 4 (ripe). */
export function stageOf(bed: PlantedBed) {
  if (isRipe(bed)) return 4;
  const [planted, ripe] = [Date.parse(bed.p), Date.parse(bed.r)];
  const grown = (cityNow() - planted) / (ripe - planted);
  return grown < 0.25 ? 1 : grown < 0.6 ? 2 : 3;
}
