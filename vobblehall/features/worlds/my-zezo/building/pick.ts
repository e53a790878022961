import type { Plot } from '../../../../map/state.ts';
import { ZEZO } from '../../../../map/state.ts';
import { heightOf } from '../pictures.ts';
import { land } from '../places.ts';
import { MC, MY_ZEZO_START, mcCells, mcMine } from '../state.ts';

/** How far a building reaches to each side of its middle, in world pixels. */
const WIDE = 27;

/** Who turns something or tears it down means what they see, and not the ground behind a tower. */
export function buildingUnder(px: number, py: number): Plot | undefined {
  if (!mcMine() || MC.tool === 'place' || !ZEZO.cam) return;
  const [x, y] = [(px - ZEZO.cam.x) / ZEZO.zoom, (py - ZEZO.cam.y) / ZEZO.zoom];
  const { seen, depth } = land();
  const covering = mcCells().filter(([u, v, code]) => {
    const [left, foot] = seen(u, v);
    const slope = 0.5 * Math.abs(x - left);
    return (
      code !== 'road' && Math.abs(x - left) < WIDE && y < foot + 16 - slope && y > foot - heightOf(code) + 40
    );
  });
  const [foremost] = covering.sort(([a, b], [c, d]) => depth(c, d) - depth(a, b));
  return foremost && { x: MY_ZEZO_START + foremost[0], y: MY_ZEZO_START + foremost[1] };
}
