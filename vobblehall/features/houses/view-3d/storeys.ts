import { type HouseDesign, type HouseLevel, UPPER } from '../../../../records/houses/house-design.ts';
import { lkInside, type Rooms } from '../drawing/rooms.ts';

export interface Storey extends Required<HouseLevel> {
  /** 0 is the ground floor. */
  index: number;
  rooms: Rooms;
}

/** Returns the storeys of a design with their index. Missing ones leave a gap. */
export function storeysAt(design: HouseDesign): Storey[] {
  const levels = [design, ...UPPER.map((key) => design[key])];
  return levels.flatMap((level, index) => {
    if (!level) return [];
    const { w = [], o = [], f = [], g = [] } = level;
    return { index, w, o, f, g, rooms: lkInside({ w }) };
  });
}
