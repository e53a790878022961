import { ROOMS, type Room, type RoomKey, SIDE } from '../../../../../records/hotel.ts';
import { css } from '../../../../map/light/colours.ts';
import { CUR } from '../../../../map/light/light.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import { area, bar, type Surface } from '../../../../map/shapes/paint.ts';
import { at, BELOW } from '../view.ts';
import { LOOKS, type RoomLook } from './looks.ts';
import { LENGTH, onFloor } from './surfaces.ts';
import { tinted } from './walls.ts';

export function drawFloor(surface: Surface, key: RoomKey) {
  const look = LOOKS[key];
  drawEdge(surface, look);
  onFloor(surface, () => {
    surface.beginPath();
    surface.rect(0, 0, SIDE, SIDE);
    surface.clip();
    bar(surface, look.tiles[0], 0, 0, SIDE, SIDE);
    for (let x = 0; x < SIDE; x++)
      for (let y = 0; y < SIDE; y++) PAINT[look.floor](surface, x, y, look.tiles);
    if (look.runner) drawRunner(surface, look.runner);
    const { dance }: Room = ROOMS[key];
    if (dance) bar(surface, '#0c0814', dance[0] - 0.08, dance[1] - 0.08, dance[2] + 0.16, dance[3] + 0.16);
    for (const x of look.windows) drawDaylight(surface, x);
    if (look.walls) drawShadows(surface);
  });
  drawLight(surface, look);
}

type Paint = (surface: Surface, x: number, y: number, tiles: RoomLook['tiles']) => void;

const PAINT: Record<RoomLook['floor'], Paint> = {
  marble(surface, x, y, tiles) {
    bar(surface, tiles[(x + y) % 2] ?? '', x, y, 1, 1);
    surface.strokeStyle = 'rgba(150,120,90,.16)';
    surface.lineWidth = 0.025;
    surface.strokeRect(x, y, 1, 1);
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
      const tone = (hsh(3 * x + plank, Math.floor((y + plank + x) / 3)) % 100) / 900 - 0.05;
      bar(surface, tinted(tiles[plank % 2] ?? '', tone), x + plank / 3, y, 0.33, 1.01);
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
    for (let plank = 0; plank < 4; plank++) {
      const colour = tinted(tiles[(x + y) % 2] ?? '', (hsh(4 * x + plank, y) % 100) / 700 - 0.06);
      const start = plank / 4;
      if ((x + y) % 2) bar(surface, colour, x + start, y, 0.235, 1);
      else bar(surface, colour, x, y + start, 1, 0.235);
    }
  },
};

function drawRunner(surface: Surface, [x, y, w, d]: readonly [number, number, number, number]) {
  bar(surface, '#7c1420', x, y, w, d);
  bar(surface, '#d8ae3c', x + 0.16, y + 0.16, w - 0.32, d - 0.32);
  bar(surface, '#971c2b', x + 0.24, y + 0.24, w - 0.48, d - 0.48);
  for (let along = y + 1; along < y + d; along++)
    for (let across = x + 1; across < x + w; across++) {
      bar(surface, 'rgba(216,174,60,.45)', across - 0.12, along - 0.03, 0.24, 0.06);
      bar(surface, 'rgba(216,174,60,.45)', across - 0.03, along - 0.12, 0.06, 0.24);
    }
}

/** What comes in through a window. */
function drawDaylight(surface: Surface, x: number) {
  const colour =
    CUR.day > 0.3 ? css([255, 236, 186 - 60 * CUR.dusk], 0.34 * CUR.day) : css([150, 176, 255], 0.1);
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

function drawShadows(surface: Surface) {
  for (const [endX, endY] of [
    [1.1, 0],
    [0, 1.1],
  ] as const) {
    const shadow = surface.createLinearGradient(0, 0, endX, endY);
    shadow.addColorStop(0, 'rgba(30,10,20,.3)');
    shadow.addColorStop(1, 'rgba(30,10,20,0)');
    surface.fillStyle = shadow;
    surface.fillRect(0, 0, SIDE, SIDE);
  }
}

function drawLight(surface: Surface, { light }: RoomLook) {
  const [x, y] = at(SIDE / 2, SIDE / 2);
  const glow = surface.createRadialGradient(x, y, 0, x, y, 340);
  glow.addColorStop(0, css(light, 0.2 + 0.08 * CUR.night));
  glow.addColorStop(1, css(light, 0));
  area(surface, glow, at(0, 0), at(SIDE, 0), at(SIDE, SIDE), at(0, SIDE));
}

/** How far down the edge of a floor is seen. */
export function edgeOf(walls: RoomLook['walls']) {
  return walls ? 9 : 12;
}

function drawEdge(surface: Surface, { tiles, walls }: RoomLook) {
  const depth = edgeOf(walls);
  const [left, front, right] = [at(0, SIDE), at(SIDE, SIDE), at(SIDE, 0)];
  const below = ([x, y]: [number, number]): [number, number] => [x, y + depth];
  if (!walls) drawTower(surface);
  area(surface, tinted(tiles[0], -0.42), left, front, below(front), below(left));
  area(surface, tinted(tiles[0], -0.28), front, right, below(right), below(front));
}

/** The hotel's own walls under its roof, down to the street. */
function drawTower(surface: Surface) {
  const faces = [
    { from: at(0, SIDE), slope: 0.5, colour: '#8e2a2c' },
    { from: at(SIDE, SIDE), slope: -0.5, colour: '#b23a38' },
  ];
  for (const { from, slope, colour } of faces) {
    surface.save();
    surface.transform(1, slope, 0, 1, ...from);
    const wall = surface.createLinearGradient(0, 0, 0, BELOW);
    const dark = -0.55 * CUR.night;
    wall.addColorStop(0, tinted(colour, dark));
    wall.addColorStop(1, tinted(colour, -0.3 + dark * 0.8));
    surface.fillStyle = wall;
    surface.fillRect(0, 0, LENGTH, BELOW);
    for (let row = 0; row * 44 < BELOW; row++)
      for (let column = 0; column < 12; column++) {
        const isLit = CUR.night > 0.4 && hsh(column + 20 * (slope > 0 ? 1 : 2), row + 3) % 5 < 3;
        const glass = isLit
          ? '#ffd48a'
          : css([120 * CUR.day + 24, 160 * CUR.day + 26, 196 * CUR.day + 50], 1);
        bar(surface, '#f2dfc4', column * 28 + 6, row * 44 + 25, 16, 25);
        bar(surface, glass, column * 28 + 8, row * 44 + 27, 12, 21);
      }
    surface.restore();
  }
}
