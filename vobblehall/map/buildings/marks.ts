import type { PlotTile } from '../../../records/city.ts';
import { sprSkin } from '../pictures/skins.ts';
import { TH } from '../plots/grid.ts';
import { IH } from '../shapes/bulk.ts';
import { ZEZO } from '../state.ts';
import { grDir } from '../view/projection.ts';
import { drawTile, v9Ori } from './buildings.ts';
import { sizeOf } from './large-buildings.ts';

type Surface = CanvasRenderingContext2D;

/** From farther away, stars are only specks. */
const NEAR = 0.8;
/** On a tower, they hang on its front. */
const HIGHEST = 120;
/** From the middle of a star to its tips, and to the next star. */
const REACH = 3;
const APART = 6.4;
const WAYS = ['pz', 'px', 'nz', 'nx'];

/** Shows what owners have made of their plots: stars for upgrades, and the car on the driveway. */
export function install() {
  drawTile.after('what owners have added', (surface: Surface, tile: PlotTile, sx: number, sy: number) => {
    const { item, upg, car, car_skin } = tile;
    if (item === 'driveway' && car)
      sprSkin(surface, `car_${car}_${grDir(WAYS[v9Ori(tile)] as string)}`, car_skin, sx - 2, sy - 1, 1.25);
    if (!item || !upg || ZEZO.zoom < NEAR) return;
    const middle = sy - ((sizeOf(tile) - 1) * TH) / 2;
    drawStars(surface, upg, sx, middle - Math.min(HIGHEST, (IH.get(item) ?? 4) + 26));
  });
}

function drawStars(surface: Surface, count: number, x: number, y: number) {
  surface.beginPath();
  for (let star = 0; star < count; star++) {
    const middle = x + APART * (star - (count - 1) / 2);
    for (let corner = 0; corner < 10; corner++) {
      const [reach, angle] = [corner % 2 ? 0.43 * REACH : REACH, (corner * Math.PI) / 5];
      const [across, up] = [middle + reach * Math.sin(angle), y - reach * Math.cos(angle)];
      if (corner) surface.lineTo(across, up);
      else surface.moveTo(across, up);
    }
    surface.closePath();
  }
  surface.strokeStyle = 'rgba(0,0,0,.5)';
  surface.lineWidth = 1.2;
  surface.stroke();
  surface.fillStyle = '#f5c542';
  surface.fill();
}
