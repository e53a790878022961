import { villageFeatures } from '../../../../../records/worlds/village/land.ts';
import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import { litc } from '../../../../map/light/colours.ts';
import { bar, line, type Surface, spot } from '../../../../map/shapes/paint.ts';
import { moverAt, quartersOnScreen } from '../places.ts';
import { MILLS } from '../standing/standing.ts';

/** The vertical scale of upright things, as the map is seen from above. */
const FLAT = 0.866;
/** The height of the axle, from the front and from behind, and the speed of the wheel. */
const WHEELS = new Map([
  ['v_windmill', { front: 30.5, back: 37, speed: 0.5, draw: drawSails }],
  ['k_windpump', { front: 29.4, back: 32, speed: 1.7, draw: drawBlades }],
]);

/** The turning parts of windmills and wind pumps. */
export function wheels(seconds: number): Moving[] {
  return villageFeatures().flatMap(({ code, u, v, isMirrored }) => {
    const wheel = WHEELS.get(code);
    if (!wheel) return [];
    const isBehind = quartersOnScreen(Number(isMirrored)) >= 2;
    const draw = (surface: Surface, x: number, y: number) => {
      surface.save();
      surface.translate(x, y - MILLS * (isBehind ? wheel.back : wheel.front));
      surface.scale(isBehind ? -MILLS : MILLS, FLAT * MILLS);
      surface.rotate(wheel.speed * seconds + u);
      wheel.draw(surface);
      surface.restore();
    };
    return [moverAt([u, v], draw, { nearer: isBehind ? 0.05 : 0.15, height: 92 })];
  });
}

function drawSails(surface: Surface) {
  const [wood, cloth] = [litc([122, 78, 44], 1), litc([250, 243, 228], 1)];
  for (let sail = 0; sail < 4; sail++) {
    bar(surface, cloth, 0.4, -23, 4.6, 18.4);
    for (let rung = 0; rung < 7; rung++) bar(surface, wood, 0, -23 + 2.9 * rung, 5.2, 0.45);
    bar(surface, wood, 2.7, -23, 0.4, 18.4);
    bar(surface, wood, -0.5, -23.4, 1.1, 23.4);
    surface.rotate(Math.PI / 2);
  }
  spot(surface, litc([96, 60, 34], 1), 0, 0, 1.6);
}

function drawBlades(surface: Surface) {
  const [tin, red] = [litc([238, 242, 240], 1), litc([216, 64, 47], 1)];
  for (let blade = 0; blade < 18; blade++) {
    surface.fillStyle = blade % 3 ? tin : red;
    surface.beginPath();
    surface.moveTo(-0.4, -2.4);
    surface.lineTo(0.4, -2.4);
    surface.lineTo(1.2, -8.6);
    surface.lineTo(-1.2, -8.6);
    surface.fill();
    surface.rotate(Math.PI / 9);
  }
  line(surface, litc([150, 158, 166], 1), 0.5, [-8, 0], [8, 0]);
  spot(surface, red, 0, 0, 1.2);
}
