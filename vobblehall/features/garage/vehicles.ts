import type { CarModel, MeRecord, VehicleKind } from '../../../records/city.ts';
import { ROOM } from '../../../records/garage.ts';
import { ZEZO } from '../../map/state.ts';

export function modelOf(code: string) {
  return ZEZO.carModels?.find((model) => model.code === code);
}

export function vehicleName(code: string) {
  return modelOf(code)?.name ?? code;
}

/** Returns "car" until the models are loaded. */
export function carKind(code: string): VehicleKind {
  return modelOf(code)?.kind ?? 'car';
}

/** The sprite that represents a vehicle in icons. */
export function carIco(code: string) {
  const kind = carKind(code);
  if (kind === 'jet') return 'jet_px';
  return kind === 'car' ? `car_${code}_px` : `boat_${code}_pz`;
}

export function countOf(kind: VehicleKind, me: Pick<MeRecord, 'garage'>) {
  return me.garage.filter(({ model }) => carKind(model) === kind).length;
}

/** Whether the player's garage has no room for another vehicle of this kind. */
export function v4Full(me: Pick<MeRecord, 'garage'> | null, { kind }: Pick<CarModel, 'kind'>) {
  return me !== null && countOf(kind, me) >= ROOM[kind];
}
