import { isGround } from '../../../../records/buildings.ts';
import type { MeRecord } from '../../../../records/city.ts';
import type { Style } from '../../../../records/town.ts';
import { carKind } from '../../garage/vehicles.ts';
import { isFixed, selMine } from '../../land/building-rules.ts';
import type { Targets } from './style-picture.ts';

/** What skins and paint go on. A building that is for sale stays as it is. */
export function targetsOf({ garage }: MeRecord): Targets {
  const building = selMine();
  const mayPaint = building?.item && !isGround(building.item) && !isFixed(building);
  return {
    building: mayPaint ? building : null,
    car: garage?.find(({ model }) => carKind(model) === 'car') ?? null,
  };
}

export function hasTarget({ kind }: Style, { building, car }: Targets) {
  if (kind === 'skin') return Boolean(building);
  return kind !== 'carskin' || Boolean(car);
}
