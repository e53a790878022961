import { ROOM_SIDE, ROOMS, type Room, type RoomKey } from '../../../../../records/hotel.ts';
import { css } from '../../../../map/light/colours.ts';
import { CUR } from '../../../../map/light/light.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import { area, bar, type Surface } from '../../../../map/shapes/paint.ts';
import { drawDaylight, drawEdge, drawShadows, drawTiles } from '../../../indoors/drawing/floor.ts';
import { drawOnFloor } from '../../../indoors/drawing/surfaces.ts';
import { changeLightness } from '../../../indoors/drawing/tint.ts';
import { at } from '../../../indoors/view.ts';
import { FACADE_HEIGHT, LENGTH } from '../size.ts';
import { LOOKS, type RoomLook } from './looks.ts';

export function drawFloor(surface: Surface, key: RoomKey) {
  const look = LOOKS[key];
  if (!look.walls) drawTower(surface);
  drawEdge(surface, ROOM_SIDE, look.tiles[0], edgeOf(look.walls));
  drawOnFloor(surface, () => {
    drawTiles(surface, ROOM_SIDE, look.floor, look.tiles);
    if (look.runner) drawRunner(surface, look.runner);
    const { dance }: Room = ROOMS[key];
    if (dance) bar(surface, '#0c0814', dance[0] - 0.08, dance[1] - 0.08, dance[2] + 0.16, dance[3] + 0.16);
    for (const x of look.windows) drawDaylight(surface, x);
    if (look.walls) drawShadows(surface, ROOM_SIDE);
  });
  drawLight(surface, look);
}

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

function drawLight(surface: Surface, { light }: RoomLook) {
  const [x, y] = at(ROOM_SIDE / 2, ROOM_SIDE / 2);
  const glow = surface.createRadialGradient(x, y, 0, x, y, 340);
  glow.addColorStop(0, css(light, 0.2 + 0.08 * CUR.night));
  glow.addColorStop(1, css(light, 0));
  area(surface, glow, at(0, 0), at(ROOM_SIDE, 0), at(ROOM_SIDE, ROOM_SIDE), at(0, ROOM_SIDE));
}

export function edgeOf(walls: RoomLook['walls']) {
  return walls ? 9 : 12;
}

/** Draws the hotel's facade, which is visible below the roof terrace. */
function drawTower(surface: Surface) {
  const faces = [
    { from: at(0, ROOM_SIDE), slope: 0.5, colour: '#8e2a2c' },
    { from: at(ROOM_SIDE, ROOM_SIDE), slope: -0.5, colour: '#b23a38' },
  ];
  for (const { from, slope, colour } of faces) {
    surface.save();
    surface.transform(1, slope, 0, 1, ...from);
    const wall = surface.createLinearGradient(0, 0, 0, FACADE_HEIGHT);
    const dark = -0.55 * CUR.night;
    wall.addColorStop(0, changeLightness(colour, dark));
    wall.addColorStop(1, changeLightness(colour, -0.3 + dark * 0.8));
    surface.fillStyle = wall;
    surface.fillRect(0, 0, LENGTH, FACADE_HEIGHT);
    for (let row = 0; row * 44 < FACADE_HEIGHT; row++)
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
