import { CUR } from '../../../../map/light/light.ts';
import type { Part } from '../../../../map/pictures/painted-squares.ts';
import { TH, TW } from '../../../../map/plots/grid.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { drawField, drawHedges, type Field, fieldsIn } from '../../surroundings/farmland.ts';
import { bend, CITY, isOpen, VILLAGES } from './land.ts';

const EARTH = '#d8c690';
const SNOW = '#dadfe8';
/** Of a lane, in plots. */
const WIDTH = 0.5;

/** Fields with their hedges, and the lanes that lead from the villages between them. */
export function drawFields(surface: Surface, part: Part) {
  const fields = fieldsOn(part);
  for (const field of fields) drawField(surface, field, 1);
  drawHedges(surface, fields, 1);
  surface.save();
  surface.transform(TW / 2, TH / 2, -TW / 2, TH / 2, 0, 0);
  surface.strokeStyle = CUR.w === 'snow' ? SNOW : EARTH;
  surface.lineWidth = WIDTH;
  surface.lineJoin = 'round';
  for (const { x, y, lanes } of VILLAGES)
    for (const [way, length] of lanes.entries()) {
      const side = way < 2 ? -1 : 1;
      surface.beginPath();
      for (let away = 0; away <= length; away += 0.5) {
        const [along, aside] = [side * away, bend(side * away)];
        surface.lineTo(...(way % 2 ? ([x + aside, y + along] as const) : ([x + along, y + aside] as const)));
      }
      surface.stroke();
    }
  surface.restore();
}

/** By their farthest corners. */
const known = new Map<string, boolean>();

/** Those that lie on a part of the ground in open country. */
export function fieldsOn(part: Part) {
  return fieldsIn(CITY, part, 1).filter((field) => {
    const corner = String(field.ground[0]);
    const isKnown = known.get(corner) ?? isFree(field);
    known.set(corner, isKnown);
    return isKnown;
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
