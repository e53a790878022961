import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { isVisible, type View } from '../../../../map/view/view.ts';
import { builtOf, middleOf, moverAt, pkP } from '../places.ts';

/** The height of the face above the ground, in world pixels. */
const FACE_HEIGHT = 11.5;
/** World pixels per metre of the face, which leans back. */
const [ACROSS, DOWN] = [2.83, 2.11];
/** Not dimmed at night, as the hands are lit. */
const GILT = '#ffd65c';
const SHADE = 'rgba(40,16,30,.6)';

/** The hands of flower clocks, which show the player's local time. */
export function clockHands(view: View): Moving[] {
  return builtOf('decor')
    .filter(({ item }) => item.code === 'p_flowerclock')
    .filter((clock) => isVisible(view, ...pkP(...middleOf(clock))))
    .map((clock) => moverAt(middleOf(clock), drawHands, { nearer: 0.01, height: 44 }));
}

function drawHands(surface: Surface, x: number, y: number) {
  const now = new Date();
  const hours = now.getHours() + now.getMinutes() / 60;
  surface.save();
  surface.translate(x, y - FACE_HEIGHT);
  surface.scale(ACROSS, DOWN);
  drawHand(surface, hours / 12, 5.6, 0.75);
  drawHand(surface, hours, 8.6, 0.5);
  surface.restore();
}

/** `rounds` is the number of rotations since midnight. */
function drawHand(surface: Surface, rounds: number, length: number, half: number) {
  surface.save();
  surface.rotate(2 * Math.PI * rounds);
  for (const [colour, edge] of [
    [SHADE, 0.4],
    [GILT, 0],
  ] as const) {
    const wide = half + edge;
    surface.fillStyle = colour;
    surface.beginPath();
    surface.moveTo(-wide, 1.2 + edge);
    surface.lineTo(-wide, 1.8 - length);
    surface.lineTo(0, -length - 1.5 * edge);
    surface.lineTo(wide, 1.8 - length);
    surface.lineTo(wide, 1.2 + edge);
    surface.fill();
  }
  surface.restore();
}
