import { DOOR, type RoomKey } from '../../../../../records/hotel.ts';
import { css, type Rgb, rgb } from '../../../../map/light/colours.ts';
import { CUR } from '../../../../map/light/light.ts';
import { area, bar, line, type Surface, spot } from '../../../../map/shapes/paint.ts';
import { at, TILE, WALL } from '../view.ts';
import { LOOKS, type RoomLook } from './looks.ts';
import { drawOutside } from './outside.ts';
import { glowing, LENGTH, onBackWall, onLeftWall } from './surfaces.ts';

const PANELS = 0.34 * WALL;
const STEP = TILE / 2;
const GOLD = '#f0c75a';

type Walls = NonNullable<RoomLook['walls']>;

/** A colour made lighter, or darker for a number below 0. */
export function tinted(colour: string, share: number) {
  const towards = share > 0 ? 255 : 0;
  const [r, g, b] = rgb(colour).map(
    (channel) => channel + (towards - channel) * Math.abs(share),
  ) as unknown as Rgb;
  return css([r, g, b], 1);
}

export function drawWalls(surface: Surface, key: RoomKey) {
  const { walls, windows, light } = LOOKS[key];
  if (!walls) return drawRailing(surface);
  onLeftWall(surface, () => {
    drawWall(surface, -LENGTH, walls.left, walls);
    drawDoor(surface, walls);
    for (const j of [3.5, 7.5]) drawLamp(surface, -j * STEP, light);
  });
  onBackWall(surface, () => {
    drawWall(surface, 0, walls.back, walls);
    for (const i of windows) drawWindow(surface, (i + 0.15) * STEP, walls);
    if (key === 'lobby') drawName(surface);
    if (key === 'disco') drawNeon(surface, 0);
  });
  if (key === 'disco') onLeftWall(surface, () => drawNeon(surface, -LENGTH));
  const depth = 7;
  const top = tinted(walls.back, 0.22);
  const [left, corner, right] = [at(0, 12, WALL), at(0, 0, WALL), at(12, 0, WALL)];
  const raised = ([x, y]: [number, number]): [number, number] => [x, y - depth];
  area(surface, top, left, corner, right, raised(right), raised(corner), raised(left));
  line(surface, 'rgba(0,0,0,.22)', 1.2, at(0, 0), corner);
}

/** Plaster over panelled wood, from a corner on. */
function drawWall(surface: Surface, from: number, colour: string, { trim }: Walls) {
  const plaster = surface.createLinearGradient(0, -WALL, 0, 0);
  plaster.addColorStop(0, tinted(colour, -0.16));
  plaster.addColorStop(0.55, colour);
  plaster.addColorStop(1, tinted(colour, -0.05));
  surface.fillStyle = plaster;
  surface.fillRect(from, -WALL, LENGTH, WALL);
  bar(surface, tinted(colour, -0.2), from, -PANELS, LENGTH, PANELS);
  for (let panel = 0; panel < 12; panel++) {
    const x = from + panel * STEP + 4;
    bar(surface, tinted(colour, -0.3), x, -PANELS + 7, STEP - 8, PANELS - 17);
    bar(surface, tinted(colour, -0.14), x + 1.2, -PANELS + 8.2, STEP - 9.2, PANELS - 18.2);
  }
  bar(surface, trim, from, -PANELS - 1, LENGTH, 3);
  bar(surface, tinted(trim, 0.25), from, -PANELS - 2, LENGTH, 1);
  bar(surface, trim, from, -6, LENGTH, 6);
  bar(surface, trim, from, -WALL, LENGTH, 4);
  bar(surface, tinted(trim, 0.25), from, -WALL + 4, LENGTH, 1);
}

function drawWindow(surface: Surface, x: number, { trim }: Walls) {
  const [width, top, bottom] = [1.7 * STEP, -0.9 * WALL, -0.42 * WALL];
  const height = bottom - top;
  bar(surface, tinted(trim, 0.1), x - 3, top - 3, width + 6, height + 6);
  drawOutside(surface, x, top, width, height);
  bar(surface, tinted(trim, 0.1), x + width / 2 - 1, top, 2, height);
  bar(surface, tinted(trim, 0.1), x, top + height * 0.34, width, 1.6);
  area(
    surface,
    `rgba(255,255,255,${0.1 + 0.16 * CUR.day})`,
    [x + 4, top],
    [x + 12, top],
    [x + 3, bottom],
    [x, bottom],
    [x, top + 14],
  );
  bar(surface, tinted(trim, 0.32), x - 5, bottom + 2, width + 10, 3.4);
}

function drawDoor(surface: Surface, { trim }: Walls) {
  const [left, width, height] = [-(DOOR.j + 1) * STEP, STEP, 0.64 * WALL];
  bar(surface, tinted(trim, 0.08), left - 3, -height - 4, width + 6, height + 4);
  const corridor = surface.createLinearGradient(0, -height, 0, 0);
  corridor.addColorStop(0, '#ffe2ac');
  corridor.addColorStop(1, '#b9793f');
  surface.fillStyle = corridor;
  surface.fillRect(left, -height, width, height);
  bar(surface, 'rgba(80,40,20,.35)', left + width / 2 - 0.7, -height, 1.4, height);
  bar(surface, GOLD, left + width / 2 - 4, -height * 0.5, 1.8, 12);
  bar(surface, GOLD, left + width / 2 + 2.2, -height * 0.5, 1.8, 12);
}

function drawLamp(surface: Surface, x: number, light: Rgb) {
  const y = -0.68 * WALL;
  const glow = surface.createRadialGradient(x, y, 2, x, y, 46);
  glow.addColorStop(0, css(light, 0.5 + 0.25 * CUR.night));
  glow.addColorStop(1, css(light, 0));
  surface.fillStyle = glow;
  surface.fillRect(x - 46, y - 46, 92, 92);
  bar(surface, GOLD, x - 1.2, y + 4, 2.4, 7);
  spot(surface, '#fff6e0', x, y, 4.4, 5.6);
}

function drawName(surface: Surface) {
  surface.textAlign = 'center';
  surface.font = '800 19px Unbounded, sans-serif';
  for (const blur of [18, 5])
    glowing(surface, 'rgba(255,96,70,.85)', blur, () => {
      surface.fillStyle = '#e5383b';
      surface.fillText('KORL HOTEL', 6 * STEP, -0.74 * WALL);
    });
}

/** Two tubes along a wall. */
function drawNeon(surface: Surface, from: number) {
  const tubes = [
    ['#ff4fd8', 0.84],
    ['#35e0ff', 0.42],
  ] as const;
  for (const [colour, height] of tubes)
    for (const blur of [26, 9])
      glowing(surface, colour, blur, () => {
        bar(surface, colour, from + 10, -height * WALL, LENGTH - 20, 2.6);
        bar(surface, '#fff', from + 10, -height * WALL + 0.9, LENGTH - 20, 0.8);
      });
}

/** Glass around the roof, and lights on a string over it. */
function drawRailing(surface: Surface) {
  const height = 0.32 * WALL;
  for (const [onWall, from] of [
    [onLeftWall, -LENGTH],
    [onBackWall, 0],
  ] as const)
    onWall(surface, () => {
      const glass = surface.createLinearGradient(0, -height, 0, 0);
      glass.addColorStop(0, 'rgba(214,236,255,.34)');
      glass.addColorStop(1, 'rgba(170,205,235,.16)');
      surface.fillStyle = glass;
      surface.fillRect(from, -height, LENGTH, height);
      for (let post = 0; post <= 12; post += 2)
        bar(surface, '#e9e2d6', from + post * STEP - 1, -height, 2, height);
      bar(surface, '#fffaf0', from, -height - 1.4, LENGTH, 2.8);
      drawStringLights(surface, from);
    });
}

function drawStringLights(surface: Surface, from: number) {
  const top = -0.86 * WALL;
  for (let post = 0; post <= 12; post += 4) bar(surface, '#5a4636', from + post * STEP - 1.1, top, 2.2, -top);
  for (let span = 0; span < 3; span++)
    for (let bulb = 0; bulb <= 10; bulb++) {
      const share = bulb / 10;
      const x = from + (4 * span + 4 * share) * STEP;
      const y = top + 4 * 15 * share * (1 - share);
      const bright = 0.4 + 0.6 * CUR.night;
      bar(surface, 'rgba(60,44,34,.8)', x - 5.6, y - 2, 11.2, 0.8);
      glowing(surface, css([255, 196, 110], bright), 12 * bright, () =>
        spot(surface, '#ffe9b8', x, y + 1, 2),
      );
    }
}
