import type { PlotTile } from '../../../records/city.ts';
import { sprSkin } from '../pictures/skins.ts';
import { TH } from '../plots/grid.ts';
import { heightOn } from '../shapes/bulk.ts';
import type { Surface } from '../shapes/paint.ts';
import { ZEZO } from '../state.ts';
import { grDir } from '../view/projection.ts';
import { drawTile, v9Ori } from './buildings.ts';
import { sizeOf } from './large-buildings.ts';

/** The zoom from which stars can be recognised. */
const STARS_FROM_ZOOM = 0.8;
/** The maximum height of stars above the ground. On towers, they hang on the front. */
const MAX_HEIGHT = 120;
/** The radius of a star, and the distance between two. */
const STAR_RADIUS = 4;
const STAR_SPACING = 8;
const DIRECTIONS = ['pz', 'px', 'nz', 'nx'];

/** Draws stars for upgrades, and cars on driveways. */
export function install() {
  drawTile.after('what owners have added', (surface: Surface, tile: PlotTile, sx: number, sy: number) => {
    const { item, upg, car, car_skin } = tile;
    if (item === 'driveway' && car)
      sprSkin(
        surface,
        `car_${car}_${grDir(DIRECTIONS[v9Ori(tile)] as string)}`,
        car_skin,
        sx - 2,
        sy - 1,
        1.25,
      );
    if (!item || !upg) return;
    // The zoomed-out picture is also painted while the map is zoomed in, so both scales count.
    if (Math.min(ZEZO.zoom, surface.getTransform().d) < STARS_FROM_ZOOM) return;
    const middle = sy - ((sizeOf(tile) - 1) * TH) / 2;
    drawStars(surface, upg, sx, middle - Math.min(MAX_HEIGHT, (heightOn(tile) || 14) + 10));
  });
}

function drawStars(surface: Surface, count: number, x: number, y: number) {
  surface.beginPath();
  for (let star = 0; star < count; star++) {
    const middle = x + STAR_SPACING * (star - (count - 1) / 2);
    for (let corner = 0; corner < 10; corner++) {
      const [reach, angle] = [corner % 2 ? 0.43 * STAR_RADIUS : STAR_RADIUS, (corner * Math.PI) / 5];
      const [across, up] = [middle + reach * Math.sin(angle), y - reach * Math.cos(angle)];
      if (corner) surface.lineTo(across, up);
      else surface.moveTo(across, up);
    }
    surface.closePath();
  }
  surface.strokeStyle = 'rgba(60,30,0,.45)';
  surface.lineWidth = 0.8;
  surface.stroke();
  surface.fillStyle = '#f5c542';
  surface.fill();
}
