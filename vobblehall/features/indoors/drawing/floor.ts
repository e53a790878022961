/** Floors, with the light and shadows on them. All but `drawEdge` draw in tiles, inside `drawOnFloor`. */
import { css } from '../../../map/light/colours.ts';
import { CUR } from '../../../map/light/light.ts';
import { hsh } from '../../../map/plots/hash.ts';
import { area, bar, type Surface } from '../../../map/shapes/paint.ts';
import { at } from '../view.ts';
import { changeLightness } from './tint.ts';

/**
 * The floor's two colours. Most kinds alternate them like a chessboard, by whether x + y is even.
 */
type Tiles = readonly [string, string];
type Paint = (surface: Surface, x: number, y: number, tiles: Tiles) => void;

/**
 * Each function paints the tile whose corner is at (x, y). Irregularities come from a hash of the
 * position instead of random numbers, so a floor looks the same when drawn again.
 */
const PAINT = {
  marble(surface, x, y, tiles) {
    bar(surface, tiles[(x + y) % 2] ?? '', x, y, 1, 1);
    surface.strokeStyle = 'rgba(150,120,90,.16)';
    surface.lineWidth = 0.025;
    surface.strokeRect(x, y, 1, 1);
    // Only tiles whose hash is divisible by 3 get a vein.
    if (hsh(x, y) % 3) return;
    surface.strokeStyle = 'rgba(160,125,95,.28)';
    surface.lineWidth = 0.03;
    surface.beginPath();
    surface.moveTo(x, y + 0.2 + hsh(y, x) / 1800);
    surface.bezierCurveTo(x + 0.4, y + 0.1, x + 0.5, y + 0.9, x + 1, y + 0.5);
    surface.stroke();
  },
  carpet(surface, x, y, tiles) {
    bar(surface, tiles[(x + y) % 2] ?? '', x, y, 1, 1);
    bar(surface, 'rgba(255,255,255,.05)', x + 0.36, y + 0.36, 0.28, 0.28);
    bar(surface, 'rgba(214,172,90,.28)', x + 0.46, y + 0.46, 0.08, 0.08);
  },
  deck(surface, x, y, tiles) {
    for (let plank = 0; plank < 3; plank++) {
      // Boards are three tiles long, and the rounded-down third gives their tiles one tone. In
      // column x = 0, plank 0 starts a board at y = 0 and 3, but plank 1 at y = 2, so the joints
      // are staggered.
      const tone = (hsh(3 * x + plank, Math.floor((y + plank + x) / 3)) % 100) / 900 - 0.05;
      // The extra 0.01 covers the seam to the next tile, which is painted afterwards.
      bar(surface, changeLightness(tiles[plank % 2] ?? '', tone), x + plank / 3, y, 0.33, 1.01);
      bar(surface, 'rgba(70,36,16,.34)', x + plank / 3, y, 0.03, 1);
      if ((y + plank + x) % 3 === 0) bar(surface, 'rgba(70,36,16,.34)', x + plank / 3, y, 0.33, 0.03);
    }
  },
  gloss(surface, x, y, tiles) {
    bar(surface, tiles[(x + y) % 2] ?? '', x, y, 1, 1);
    bar(surface, 'rgba(255,120,230,.10)', x, y, 1, 0.03);
    bar(surface, 'rgba(90,220,255,.10)', x, y, 0.03, 1);
  },
  parquet(surface, x, y, tiles) {
    // Planks are 0.235 wide in steps of 0.25, so the base coat shows between them. Their direction
    // changes from tile to tile.
    for (let plank = 0; plank < 4; plank++) {
      const colour = changeLightness(tiles[(x + y) % 2] ?? '', (hsh(4 * x + plank, y) % 100) / 700 - 0.06);
      const start = plank / 4;
      if ((x + y) % 2) bar(surface, colour, x + start, y, 0.235, 1);
      else bar(surface, colour, x, y + start, 1, 0.235);
    }
  },
  stone(surface, x, y, tiles) {
    bar(surface, tiles[(x + y) % 2] ?? '', x, y, 1, 1);
    bar(surface, 'rgba(255,255,255,.28)', x + 0.04, y + 0.04, 0.92, 0.05);
    bar(surface, 'rgba(90,84,76,.3)', x, y, 1, 0.03);
    bar(surface, 'rgba(90,84,76,.3)', x, y, 0.03, 1);
  },
  wool(surface, x, y, tiles) {
    bar(surface, tiles[(x + y) % 2] ?? '', x, y, 1, 1);
    for (let tuft = 0; tuft < 14; tuft++) {
      const [left, top] = [hsh(14 * x + tuft, y), hsh(y + tuft, 14 * x)];
      const colour = tuft % 2 ? 'rgba(255,255,255,.13)' : 'rgba(20,26,44,.1)';
      // The offset is at most 999 / 1050, about 0.95, so a tuft of 0.05 practically ends at the
      // tile's edge.
      bar(surface, colour, x + (left % 1000) / 1050, y + (top % 1000) / 1050, 0.05, 0.05);
    }
  },
} satisfies Record<string, Paint>;

export type FloorKind = keyof typeof PAINT;

/**
 * The clip stays in force afterwards, so later drawing is also cut to the floor until the caller
 * restores the surface.
 */
export function drawTiles(surface: Surface, side: number, kind: FloorKind, tiles: Tiles) {
  surface.beginPath();
  surface.rect(0, 0, side, side);
  surface.clip();
  bar(surface, tiles[0], 0, 0, side, side);
  for (let x = 0; x < side; x++) for (let y = 0; y < side; y++) PAINT[kind](surface, x, y, tiles);
}

/** Draws the light from a window of the back wall, whose left edge is at x. */
export function drawDaylight(surface: Surface, x: number) {
  // Sunlight fades with the day and gets yellower at dusk. Just above the limit of 0.3 its opacity
  // is about 0.1, the same as the bluish night light, so the strength doesn't jump.
  const colour =
    CUR.day > 0.3 ? css([255, 236, 186 - 60 * CUR.dusk], 0.34 * CUR.day) : css([150, 176, 255], 0.1);
  // Two panes of 0.75 with a bar of 0.15 between them. The light slants 1.15 tiles sideways on its
  // way into the room.
  for (const pane of [0, 0.9])
    area(
      surface,
      colour,
      [x + 0.2 + pane, 0.5],
      [x + 0.95 + pane, 0.5],
      [x + 2.1 + pane, 3.6],
      [x + 1.35 + pane, 3.6],
    );
}

export function drawShadows(surface: Surface, side: number) {
  // One shadow along each back wall, fading out within 1.1 tiles. Where they overlap, the corner
  // is darker.
  for (const [endX, endY] of [
    [1.1, 0],
    [0, 1.1],
  ] as const) {
    const shadow = surface.createLinearGradient(0, 0, endX, endY);
    shadow.addColorStop(0, 'rgba(30,10,20,.3)');
    shadow.addColorStop(1, 'rgba(30,10,20,0)');
    surface.fillStyle = shadow;
    surface.fillRect(0, 0, side, side);
  }
}

export function drawEdge(surface: Surface, side: number, colour: string, depth: number) {
  // Corners on the screen, from `at`. `depth` is therefore in the units of the screen position,
  // not in tiles.
  const [left, front, right] = [at(0, side), at(side, side), at(side, 0)];
  const below = ([x, y]: [number, number]): [number, number] => [x, y + depth];
  // The left side is darker than the right one, which sets the two faces apart.
  area(surface, changeLightness(colour, -0.42), left, front, below(front), below(left));
  area(surface, changeLightness(colour, -0.28), front, right, below(right), below(front));
}
