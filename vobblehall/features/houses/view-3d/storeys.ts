import { type HouseDesign, type HouseLevel, UPPER } from '../../../../records/houses/house-design.ts';
import { lkInside, type Rooms } from '../drawing/rooms.ts';

export interface Storey extends Required<HouseLevel> {
  /** From the ground up. */
  index: number;
  rooms: Rooms;
}

/** The storeys of a design at their places: one that is missing leaves a gap. */
export function storeysAt(design: HouseDesign): Storey[] {
  const levels = [design, ...UPPER.map((key) => design[key])];
  return levels.flatMap((level, index) => {
    if (!level) return [];
    const { w = [], o = [], f = [], g = [] } = level;
    return { index, w, o, f, g, rooms: lkInside({ w }) };
  });
}
