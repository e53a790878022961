/** Lights on the walls, which the night doesn't darken. */
import { DOOR, type RoomKey } from '../../../../../records/hotel.ts';
import { blend, css, type Rgb, rgb } from '../../../../map/light/colours.ts';
import { CUR } from '../../../../map/light/light.ts';
import { bar, type Surface, spot } from '../../../../map/shapes/paint.ts';
import { drawGlowing, drawOnBackWall, drawOnLeftWall, STEP } from '../../../indoors/drawing/surfaces.ts';
import { changeLightness } from '../../../indoors/drawing/tint.ts';
import { LENGTH, WALL } from '../size.ts';
import { LOOKS } from './looks.ts';
import type { Walls } from './walls.ts';

const GOLD = '#f0c75a';
const RED = '#e5383b';
const DOOR_HEIGHT = 0.64 * WALL;
const DOOR_LEFT = -(DOOR.j + 1) * STEP;

export function drawWallLights(surface: Surface, key: RoomKey) {
  const { walls, light } = LOOKS[key];
  if (!walls) return;
  drawOnLeftWall(surface, () => {
    if (key === 'disco') drawNeon(surface, -LENGTH);
    drawDoor(surface, walls);
    for (const j of [3.5, 7.5]) drawLamp(surface, -j * STEP, light);
  });
  drawOnBackWall(surface, () => {
    if (key === 'lobby') drawName(surface);
    if (key === 'disco') drawNeon(surface, 0);
  });
}

/** The corridor's light shines through the glass. */
function drawDoor(surface: Surface, { trim }: Walls) {
  const [left, width, height] = [DOOR_LEFT, STEP, DOOR_HEIGHT];
  bar(surface, changeLightness(trim, 0.08 - 0.25 * CUR.night), left - 3, -height - 4, width + 6, height + 4);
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
  const reach = 46 + 14 * CUR.night;
  const glow = surface.createRadialGradient(x, y, 2, x, y, reach);
  glow.addColorStop(0, css(light, 0.5 + 0.25 * CUR.night));
  glow.addColorStop(1, css(light, 0));
  surface.fillStyle = glow;
  surface.fillRect(x - reach, -WALL, 2 * reach, WALL);
  bar(surface, GOLD, x - 1.2, y + 4, 2.4, 7);
  drawGlowing(surface, css(light, 0.9), 4 + 10 * CUR.night, () => spot(surface, '#fff6e0', x, y, 4.4, 5.6));
}

function drawName(surface: Surface) {
  surface.textAlign = 'center';
  surface.font = '800 18.5px Unbounded, sans-serif';
  const [x, y] = [6 * STEP, -0.74 * WALL];
  surface.strokeStyle = RED;
  surface.lineJoin = 'round';
  surface.lineWidth = 0.9;
  for (const blur of [20, 6])
    drawGlowing(surface, 'rgba(255,84,60,.9)', blur, () => surface.strokeText('KORL HOTEL', x, y));
  surface.fillStyle = css(blend(rgb(RED), [255, 222, 208], 0.9 * CUR.night), 1);
  surface.fillText('KORL HOTEL', x, y);
}

function drawNeon(surface: Surface, from: number) {
  const [start, end] = [from + 10, from + LENGTH - 10];
  const tubes: [colour: string, height: number, from: number, to: number][] = [
    ['#ff4fd8', 0.84, start, end],
    ['#35e0ff', 0.42, from < 0 ? DOOR_LEFT + STEP + 9 : start, end],
  ];
  if (from < 0) tubes.push(['#35e0ff', 0.42, start, DOOR_LEFT - 9]);
  for (const [colour, height, left, right] of tubes)
    for (const blur of [26, 9])
      drawGlowing(surface, colour, blur, () => {
        bar(surface, colour, left, -height * WALL, right - left, 2.6);
        bar(surface, '#fff', left, -height * WALL + 0.9, right - left, 0.8);
      });
}
