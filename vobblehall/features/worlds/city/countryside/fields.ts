import { CUR } from '../../../../map/light/light.ts';
import type { Bounds } from '../../../../map/pictures/cached-layer.ts';
import { TH, TW } from '../../../../map/plots/grid.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { drawField, drawHedges, type Field, fieldsIn } from '../../surroundings/farmland.ts';
import { CITY, isOnRoad, isOpen, laneOffset, VILLAGES, type Village } from './land.ts';

const EARTH = '#d8c690';
const SNOW = '#dadfe8';
/** The width of a lane, and the length over which its end tapers, in plots. */
const WIDTH = 0.5;
const MAX_END = 6;

export function drawFields(surface: Surface, part: Bounds) {
  const fields = fieldsOn(part);
  for (const field of fields) drawField(surface, field, 1);
  drawHedges(surface, fields, 1);
  surface.save();
  surface.transform(TW / 2, TH / 2, -TW / 2, TH / 2, 0, 0);
  surface.fillStyle = CUR.w === 'snow' ? SNOW : EARTH;
  lanes ??= VILLAGES.flatMap(lanesOf);
  for (const lane of lanes) surface.fill(lane);
  surface.restore();
}

let lanes: Path2D[] | undefined;

/** Returns the outlines of a village's lanes, in plots. A lane that doesn't end at a road tapers off. */
function lanesOf(village: Village) {
  return village.lanes.map((length, side) => {
    const at = (away: number, sideways: number) => {
      const along = side < 2 ? -away : away;
      const aside = laneOffset(along) + sideways;
      const [dx, dy] = side % 2 ? [aside, along] : [along, aside];
      return [village.x + dx, village.y + dy] as const;
    };
    const end = isOnRoad(...at(length, 0), village) ? 0 : Math.min(MAX_END, length / 2);
    const half = (away: number) => (WIDTH / 2) * (end ? Math.min(1, (length - away) / end) : 1);
    const lane = new Path2D();
    for (let away = 0; away <= length; away += 0.5) lane.lineTo(...at(away, half(away)));
    for (let away = length; away >= 0; away -= 0.5) lane.lineTo(...at(away, -half(away)));
    return lane;
  });
}

/** Whether a field is in open country, by its farthest corner. */
const openFields = new Map<string, boolean>();

/** Returns the fields in open country, within a part of the ground. */
export function fieldsOn(part: Bounds) {
  return fieldsIn(CITY, part, 1).filter((field) => {
    const corner = String(field.ground[0]);
    const isOpen = openFields.get(corner) ?? isFree(field);
    openFields.set(corner, isOpen);
    return isOpen;
  });
}

function isFree({ ground }: Field) {
  const middle = [0, 1].map((axis) => ground.reduce((sum, corner) => sum + (corner[axis] as number), 0) / 4);
  return ground.every(([left, top]) =>
    [0, 0.5, 1].every((share) => {
      const across = left + share * ((middle[0] as number) - left);
      const down = top + share * ((middle[1] as number) - top);
      return isOpen(down / TH + across / TW, down / TH - across / TW);
    }),
  );
}
