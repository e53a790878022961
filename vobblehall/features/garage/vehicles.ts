import type { CarModel, MeRecord, VehicleKind } from '../../../records/city.ts';
import { ZEZO } from '../../map/state.ts';

declare module '../../../records/city.ts' {
  interface MeRecord {
    /** The player's cars, boats and jets. */
    garage?: { id: number; model: string; skin: string | null }[];
  }
}

const BOATS = ['speedboat', 'yacht', 'megayacht', 'sail', 'jetski', 'kayak'];

/** How many of a kind fit into a garage. */
const ROOM: Record<VehicleKind, number> = { car: 5, boat: 3, jet: 2, water: 4 };

export function isBoat(code: string) {
  return BOATS.includes(code);
}

export function carKind(code: string): VehicleKind {
  return ZEZO.carModels?.find((model) => model.code === code)?.kind ?? (isBoat(code) ? 'boat' : 'car');
}

/** The picture that shows a vehicle as an icon. */
export function carIco(code: string) {
  if (code === 'jet') return 'jet_px';
  return isBoat(code) ? `boat_${code}_pz` : `car_${code}_px`;
}

/** Whether a player's garage has no room for another vehicle like this one. */
export function v4Full(
  me: MeRecord | null,
  { code, kind = carKind(code) }: Pick<CarModel, 'code'> & { kind?: VehicleKind },
) {
  const owned = me?.garage?.filter(({ model }) => carKind(model) === kind) ?? [];
  return owned.length >= ROOM[kind];
}
