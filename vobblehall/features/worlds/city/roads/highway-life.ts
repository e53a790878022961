import { CN } from '../../../../../records/plots.ts';
import { zezoT } from '../../../../core/language/language.ts';
import { HIGHWAY, type Layer } from '../../../../map/frame/layers.ts';
import { litc } from '../../../../map/light/colours.ts';
import { lamplight } from '../../../../map/light/evening.ts';
import { glowImg, shine } from '../../../../map/light/glow.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { drawCarShape } from '../../../../map/shapes/car.ts';
import { area, line, type Surface } from '../../../../map/shapes/paint.ts';
import { ZEZO } from '../../../../map/state.ts';
import { CARS } from '../../../../map/street-life/car-pictures.ts';
import { stepCounter } from '../../../../map/street-life/steps.ts';
import { grDir, RD } from '../../../../map/view/projection.ts';
import { isVisible } from '../../../../map/view/view.ts';
import { HW, hwP } from './highway.ts';
import { driveHighway, type HighwayCar, highwayCars, highwayPlace } from './highway-traffic.ts';

let cars: HighwayCar[] | undefined;
const stepsSince = stepCounter();

export function install() {
  HIGHWAY.v4HwCars.after('highway traffic', v4HwCars);
  HIGHWAY.v4HwSigns.after('highway signs', v4HwSigns);
}

const v4HwCars: Layer = (surface, view) => {
  cars ??= highwayCars(ZEZO.lq ? 56 : 88);
  driveHighway(cars, stepsSince());
  const visible = cars.filter((car) => isVisible(view, ...hwP(...highwayPlace(car))));
  visible.sort((one, other) => RD(...highwayPlace(one)) - RD(...highwayPlace(other)));
  for (const car of visible) drawHighwayCar(surface, car);
};

function drawHighwayCar(surface: Surface, car: HighwayCar) {
  const [column, row] = highwayPlace(car);
  const [x, y] = hwP(column, row);
  const facing = grDir(car.dn ? 'nz' : 'pz');
  const towards = car.dn ? -1 : 1;
  surface.globalAlpha = presence(car);
  if (lamplight()) {
    const [left, top] = hwP(column, row + 0.45 * towards);
    shine(surface, glowImg(255, 240, 190), 0.45 * lamplight(), left, top, 34, 17);
  }
  if (!spr(surface, `car_${car.m}_${facing}`, x, y, CARS))
    drawCarShape(surface, x, y, '#d8dce2', facing.endsWith('x'));
  const isBraking = Math.abs(car.v) < 0.7 * car.vd;
  if (isBraking || lamplight()) {
    const [left, top] = hwP(column, row - 0.24 * towards);
    const size = isBraking ? 9 : 6;
    shine(surface, glowImg(255, 50, 40), isBraking ? 0.6 : 0.4, left, top - 3, size, size);
  }
  surface.globalAlpha = 1;
}

/** The opacity of a car. Cars fade at both ends of the highway. */
function presence({ p }: HighwayCar) {
  return Math.max(0, Math.min(1, Math.min(p + HW.ext, CN + HW.ext - p) / 4));
}

const SIGNS = [
  [-8, 'NEXT ZEZO', 'COMING SOON'],
  [34.5, 'KORL ZEZO', 'EXIT 39 · DOWNTOWN'],
  [CN + 8, 'NEXT ZEZO', 'COMING SOON'],
] as const;

const v4HwSigns: Layer = (surface, view) => {
  for (const [row, first, second] of SIGNS)
    if (isVisible(view, ...hwP((HW.x0 + HW.x1) / 2, row))) v4HwSign(surface, row, first, second);
};

function v4HwSign(surface: Surface, row: number, first: string, second: string) {
  const [[left, leftFoot], [right, rightFoot]] = [hwP(HW.x0 - 0.32, row), hwP(HW.x1 + 0.32, row)].sort(
    ([one], [other]) => one - other,
  ) as [[number, number], [number, number]];
  const metal = litc([96, 98, 104], 1);
  line(surface, metal, 2.2, [left, leftFoot], [left, leftFoot - 34]);
  line(surface, metal, 2.2, [right, rightFoot], [right, rightFoot - 34]);
  for (const up of [30, 34]) line(surface, metal, 1.6, [left, leftFoot - up], [right, rightFoot - up]);
  const half = 0.39 * (right - left);
  surface.save();
  surface.transform(
    1,
    (rightFoot - leftFoot) / (right - left),
    0,
    1,
    (left + right) / 2,
    (leftFoot + rightFoot) / 2 - 41,
  );
  area(surface, litc([31, 111, 61], 1), [-half, -11], [half, -11], [half, 11], [-half, 11]);
  surface.strokeStyle = litc([255, 255, 255], 1);
  surface.lineWidth = 1;
  surface.strokeRect(2 - half, -9, 2 * half - 4, 18);
  surface.fillStyle = '#fff';
  surface.textAlign = 'center';
  surface.textBaseline = 'alphabetic';
  surface.font = '800 7px "DM Sans", sans-serif';
  surface.fillText(zezoT(first), 0, -0.5, 2 * half - 8);
  surface.font = '700 5.2px "DM Sans", sans-serif';
  surface.fillText(zezoT(second), 0, 6, 2 * half - 8);
  surface.restore();
}
