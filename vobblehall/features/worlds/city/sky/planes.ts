import { addP } from '../../../../map/buildings/standing-order.ts';
import { UPRIGHT } from '../../../../map/frame/layers.ts';
import { drawLabel } from '../../../../map/labels/labels.ts';
import { lamplight } from '../../../../map/light/evening.ts';
import { glowImg, shine } from '../../../../map/light/glow.ts';
import { sprDir } from '../../../../map/pictures/facings.ts';
import { type Surface, spot } from '../../../../map/shapes/paint.ts';
import { GP } from '../../../../map/view/projection.ts';
import { isVisible } from '../../../../map/view/view.ts';
import { showScreen } from '../../../../panel/screens.ts';
import { AIRLINER_SCALE } from '../districts/airfield.ts';
import { type Flight, flightsAt } from './flight-plan.ts';

/** Scales the picture of flying planes, which is smaller and has no shadow on the ground. */
const IN_THE_AIR = 1.5;
const LABEL_HEIGHT = 60;
/** The zoom from which signs with flights are shown. */
const SIGNS_FROM_ZOOM = 0.5;

/** Shows planes between the airport and Zare Vurez. Those on the ground are sorted among the buildings. */
export function install() {
  UPRIGHT.v4Boats.after('planes on the ground', (_, view) => {
    for (const flight of flightsAt(view.seconds)) {
      const place = GP(flight.x, flight.y);
      if (!flight.height && isVisible(view, ...place))
        addP(flight.x, flight.y, (surface) => drawRolling(surface, flight, place), { nearer: 0.6 });
    }
  });
  UPRIGHT.v4Plane.after('planes', (surface, view) => {
    for (const flight of flightsAt(view.seconds)) {
      const [x, y] = GP(flight.x, flight.y);
      const top = y - flight.height;
      if (!isVisible(view, x, top) && !isVisible(view, x, y)) continue;
      if (flight.height) drawFlying(surface, flight, x, y);
      if (lamplight() && flight.text) drawBeacon(surface, x, top, view.seconds);
      if (flight.text && view.zoom >= SIGNS_FROM_ZOOM)
        drawLabel(surface, signOf(flight.text), x, top - LABEL_HEIGHT);
    }
  });
}

function drawRolling(surface: Surface, { facing }: Flight, [x, y]: readonly [number, number]) {
  sprDir(surface, 'airliner_', facing, x, y, AIRLINER_SCALE);
}

function drawFlying(surface: Surface, { facing, height, presence }: Flight, x: number, y: number) {
  surface.globalAlpha = presence;
  const shadow = 0.22 * (1 - height / 170);
  if (shadow > 0) spot(surface, `rgba(0,0,0,${shadow})`, x, y, 30, 9);
  sprDir(surface, 'plane_', facing, x, y - height, IN_THE_AIR);
  surface.globalAlpha = 1;
}

function drawBeacon(surface: Surface, x: number, y: number, seconds: number) {
  shine(surface, glowImg(255, 60, 50), 0.5 + 0.5 * Math.sin(10 * seconds), x, y - 22, 16, 16);
}

function signOf(text: string) {
  const font = '700 10px "DM Sans", sans-serif';
  return { text: `✈ ${text}`, font, ink: '#fff', box: 'rgba(15,6,9,.7)', open: () => showScreen('airport') };
}
