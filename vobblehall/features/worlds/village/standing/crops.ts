import type { Crop } from '../../../../../records/worlds/village/land.ts';
import { vBed, vLot } from '../../../../../records/worlds/village/layout.ts';
import type { StaticObject } from '../../../../map/buildings/static-objects.ts';
import { CUR } from '../../../../map/light/light.ts';
import { groundChanged } from '../../../../map/pictures/ground-key.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { type FieldCell, fieldCells } from '../land/fields.ts';
import { objectAt } from '../places.ts';
import { stageOf } from '../ripening.ts';
import { VIL } from '../state.ts';

const ON_FIELDS: Record<Crop, string> = {
  wheat: 'k_wheat',
  rows: 'k_carrot',
  pumpkin: 'k_pumpkin',
  corn: 'k_corn',
  tomato: 'k_tomato',
};
/** Milliseconds that a field takes for each stage. After the last one, it starts over. */
const STAGE_MS = 600_000;
/** Milliseconds between checks for growth. */
const CHECK_INTERVAL_MS = 5000;

/** The positions of plants on a field and in a bed, in world pixels from back to front. */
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

/** Crops in all gardens, and in the fields unless snow covers them. */
export function cropThings(): StaticObject[] {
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
  cell: Parameters<typeof objectAt>[0],
  code: () => string | null,
  places: typeof FOUR | typeof FIVE,
) {
  return objectAt(
    cell,
    (surface, x, y) => {
      const picture = code();
      if (!picture) return;
      for (const [dx, dy] of places) spr(surface, picture, x + dx, y + dy);
    },
    { nearer: 0.05, wide: 40, tall: 45, answers: true },
  );
}

/** Three of every six rows are a stage ahead. */
function fieldStage({ v, field }: FieldCell) {
  return ((Math.floor(Date.now() / STAGE_MS) + 7 * field + (Math.floor(v / 3) % 2)) % 4) + 1;
}

let lastStages = '';
let checkedAt = 0;

/** Repaints crops that have grown. Called in every frame. */
export function repaintGrownCrops() {
  if (Date.now() - checkedAt < CHECK_INTERVAL_MS) return;
  checkedAt = Date.now();
  const stages = (VIL.d ?? []).flatMap(({ garden }) => garden.map(stageOf));
  const now = [Math.floor(Date.now() / STAGE_MS), ...stages].join('');
  if (lastStages.length === now.length && lastStages !== now) groundChanged();
  lastStages = now;
}
