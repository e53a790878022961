import { landTexture } from '../../../../map/ground/ground-tiles.ts';
import { mkTex } from '../../../../map/ground/textures.ts';
import { CUR } from '../../../../map/light/light.ts';
import { mBand, mLine } from '../plot-drawing.ts';

type Surface = CanvasRenderingContext2D;

/** The shade of the grass around the runway. */
export const DRY = 'rgba(186,190,110,.2)';

/** What lies on a plot of the airport beside its streets and its car park. */
export function airfieldAt(x: number, y: number) {
  if ((y === 66 || y === 67) && x > 0 && x < 15) return 'runway';
  if (y === 64 && x > 2 && x < 13) return 'taxiway';
  return y > 56 && y < 63 && x > 1 && x < 12 ? 'apron' : 'grass';
}

/** Fills the current path, the plot's diamond, and paints the marks that pilots go by. */
export function drawAirfield(surface: Surface, x: number, y: number, sx: number, sy: number) {
  const kind = airfieldAt(x, y);
  if (kind === 'grass') {
    surface.fillStyle = landTexture();
    surface.fill();
    if (CUR.w === 'snow') return;
    surface.fillStyle = DRY;
    surface.fill();
    return;
  }
  surface.fillStyle = kind === 'apron' ? '#b3afa6' : mkTex().asph;
  surface.fill();
  if (kind === 'runway') drawRunway(surface, x, y, sx, sy);
  if (kind === 'taxiway') mLine(surface, sx, sy, '#f5c542', 1.2, { isAlongX: true, v: 0 });
  if (kind === 'apron') drawSlabs(surface, x, y, sx, sy);
}

/** Two plots wide, with stripes at both ends and dashes where the two rows meet. */
function drawRunway(surface: Surface, x: number, y: number, sx: number, sy: number) {
  const paint = 'rgba(250,250,250,.9)';
  const isFirstRow = y === 66;
  mLine(surface, sx, sy, paint, 1.2, { isAlongX: true, v: isFirstRow ? -0.42 : 0.42 });
  if (x === 1 || x === 14)
    for (let stripe = -2; stripe < 3; stripe++) {
      const v = [0.15 * stripe - 0.04, 0.15 * stripe + 0.04] as const;
      mBand(surface, sx, sy, paint, { isAlongX: true, u: [-0.3, 0.3], v });
    }
  else if (!isFirstRow) mLine(surface, sx, sy, paint, 1.8, { isAlongX: true, u: [-0.28, 0.28], v: -0.5 });
}

function drawSlabs(surface: Surface, x: number, y: number, sx: number, sy: number) {
  for (const isAlongX of [true, false])
    for (const v of [0, 0.49]) mLine(surface, sx, sy, 'rgba(90,84,74,.16)', 0.7, { isAlongX, v });
  // From one line along the edge planes turn in to their stands.
  const paint = 'rgba(245,190,50,.85)';
  if (y === 62) mLine(surface, sx, sy, paint, 1.2, { isAlongX: true, v: 0 });
  const isStand = x % 3 === 1 && x !== 7;
  if (!isStand || y < 60) return;
  mLine(surface, sx, sy, paint, 1.2, { isAlongX: false, u: [-0.5, y === 62 ? 0 : 0.5], v: 0 });
  if (y === 60) mLine(surface, sx, sy, paint, 1.6, { isAlongX: true, u: [-0.25, 0.25], v: -0.5 });
}
