import { isGround } from '../../../../records/buildings.ts';
import type { MeRecord } from '../../../../records/city.ts';
import { isWork } from '../../../../records/creations/on-maps.ts';
import type { Style } from '../../../../records/town.ts';
import { carKind } from '../../garage/vehicles.ts';
import { isFixed, selMine } from '../../land/building-rules.ts';
import type { Targets } from './style-picture.ts';

/** Buildings that are for sale or under construction can't be changed, nor can players' works. */
export function targetsOf({ garage }: MeRecord): Targets {
  const building = selMine();
  const item = building?.item;
  const mayPaint = item && !isGround(item) && !isWork(item) && !isFixed(building);
  return {
    building: mayPaint ? building : null,
    car: garage?.find(({ model }) => carKind(model) === 'car') ?? null,
  };
}

export function hasTarget({ kind }: Style, { building, car }: Targets) {
  if (kind === 'skin') return Boolean(building);
  return kind !== 'carskin' || Boolean(car);
}
