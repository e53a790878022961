import { vBed, vLot } from '../../../../../records/worlds/village/layout.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { isVisible, type View } from '../../../../map/view/view.ts';
import { vP } from '../places.ts';
import { isRipe } from '../ripening.ts';
import { VIL } from '../state.ts';

/** The size of a star, in world pixels. Larger in the player's own garden. */
const SIZE = { theirs: 3.4, mine: 6 };

/** Draws twinkling stars above ripe beds, so that players notice them. */
export function drawRipe(surface: Surface, view: View) {
  surface.fillStyle = '#fff6c4';
  surface.beginPath();
  for (const { id, mine, garden } of VIL.d ?? []) {
    const lot = vLot(id);
    for (const bed of lot ? garden.filter(isRipe) : []) {
      const [x, y] = vP(...vBed(lot as NonNullable<typeof lot>, bed.b));
      if (!isVisible(view, x, y)) continue;
      for (const star of [0, 1]) {
        const light = Math.sin(1.9 * view.seconds + 2.3 * bed.b + id + 2.6 * star) ** 9;
        if (light > 0.1)
          addStar(surface, x + 9 - 18 * star, y - 9 + 5 * star, light * SIZE[mine ? 'mine' : 'theirs']);
      }
    }
  }
  surface.fill();
}

function addStar(surface: Surface, x: number, y: number, size: number) {
  for (let point = 0; point < 8; point++) {
    const reach = point % 2 ? 0.22 * size : size;
    const angle = (point * Math.PI) / 4;
    const [left, top] = [x + reach * Math.cos(angle), y + reach * Math.sin(angle)];
    if (point) surface.lineTo(left, top);
    else surface.moveTo(left, top);
  }
  surface.closePath();
}
