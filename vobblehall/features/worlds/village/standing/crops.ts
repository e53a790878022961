import type { Crop } from '../../../../../records/worlds/village/land.ts';
import { vBed, vLot } from '../../../../../records/worlds/village/layout.ts';
import type { Thing } from '../../../../map/buildings/standing-things.ts';
import { CUR } from '../../../../map/light/light.ts';
import { groundChanged } from '../../../../map/pictures/ground-key.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { type FieldCell, fieldCells } from '../land/fields.ts';
import { thingAt } from '../places.ts';
import { stageOf } from '../ripening.ts';
import { VIL } from '../state.ts';

const ON_FIELDS: Record<Crop, string> = {
  wheat: 'k_wheat',
  rows: 'k_carrot',
  pumpkin: 'k_pumpkin',
  corn: 'k_corn',
  tomato: 'k_tomato',
};
/** A field grows by a stage in so many milliseconds, and is sown anew after the last one. */
const STAGE = 600_000;
/** Beds are looked at so often, in milliseconds. */
const EVERY = 5000;

/** Thickly in a field, and all over a bed, from back to front. */
const FOUR = [
  [0, -8],
  [-13, -1],
  [13, -1],
  [0, 6],
] as const;
const FIVE = [
  [4, -5],
  [-8, -2],
  [8, -2],
  [0, 2],
  [-4, 5],
] as const;

/** What grows in the fields, unless snow covers them, and in everybody's gardens. */
export function cropThings(): Thing[] {
  const beds = (VIL.d ?? []).flatMap(({ id, garden }) => {
    const lot = vLot(id);
    return lot ? garden.map((bed) => plants(vBed(lot, bed.b), () => `k_${bed.c}${stageOf(bed)}`, FIVE)) : [];
  });
  return [
    ...fieldCells.map((cell) =>
      plants(
        [cell.u, cell.v],
        () => (CUR.w === 'snow' ? null : ON_FIELDS[cell.crop] + fieldStage(cell)),
        FOUR,
      ),
    ),
    ...beds,
  ];
}

function plants(
  cell: Parameters<typeof thingAt>[0],
  code: () => string | null,
  places: typeof FOUR | typeof FIVE,
) {
  return thingAt(
    cell,
    (surface, x, y) => {
      const picture = code();
      if (!picture) return;
      for (const [dx, dy] of places) spr(surface, picture, x + dx, y + dy);
    },
    { nearer: 0.05, wide: 40, tall: 45, answers: true },
  );
}

/** Of every six rows, three are a stage ahead. */
function fieldStage({ v, field }: FieldCell) {
  return ((Math.floor(Date.now() / STAGE) + 7 * field + (Math.floor(v / 3) % 2)) % 4) + 1;
}

let seen = '';
let lookedAt = 0;

/** For each frame: what has grown is painted anew. */
export function growOn() {
  if (Date.now() - lookedAt < EVERY) return;
  lookedAt = Date.now();
  const stages = (VIL.d ?? []).flatMap(({ garden }) => garden.map(stageOf));
  const now = [Math.floor(Date.now() / STAGE), ...stages].join('');
  if (seen.length === now.length && seen !== now) groundChanged();
  seen = now;
}
