import type { WarDistrict } from '../../../../records/clans/wars.ts';
import { landTexture } from '../../../map/ground/ground-tiles.ts';
import { drawStreetLamp } from '../../../map/ground/street-lamps.ts';
import { shadeGround } from '../../../map/light/ground-light.ts';
import { envUpdate } from '../../../map/light/light.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { sprTick } from '../../../map/pictures/sprites.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { GR } from '../../../map/view/projection.ts';
import { DPRMAX } from '../../../map/view/touch.ts';
import { drawGround, lamps } from './ground.ts';
import { cornerAt, type Layout, layOut } from './layout.ts';
import { drawNames } from './names.ts';
import { scene } from './scene.ts';
import { clanCol, isLocked, ownerOf, WAR } from './state.ts';

/** In plots. */
const SIDEWALK = 0.17;

/** Draws the map of the districts below a bar of this height, in the current light. */
export function drawWars(canvas: HTMLCanvasElement, bar: number) {
  const { clientWidth: width, clientHeight: height } = canvas;
  const surface = canvas.getContext('2d', { alpha: false });
  if (!surface || !width || !height) return;
  envUpdate();
  sprTick();
  const sharpness = Math.min(DPRMAX, devicePixelRatio || 1);
  const [across, down] = [Math.round(width * sharpness), Math.round(height * sharpness)];
  if (canvas.width !== across) canvas.width = across;
  if (canvas.height !== down) canvas.height = down;
  const lay = layOut({ width, height }, bar, WAR);
  WAR.lay = lay;
  // The player may have rotated the city, but the districts are never rotated.
  const { r } = GR;
  GR.r = 0;
  try {
    drawWorld(surface, lay, sharpness);
  } finally {
    GR.r = r;
  }
  surface.setTransform(sharpness, 0, 0, sharpness, 0, 0);
  drawNames(surface, lay, WAR.d?.map ?? []);
}

function drawWorld(surface: Surface, { z, ox, oy }: Layout, sharpness: number) {
  const { width, height } = surface.canvas;
  const scale = z * sharpness;
  const [left, top] = [Math.round(ox * sharpness), Math.round(oy * sharpness)];
  surface.setTransform(scale, 0, 0, scale, left, top);
  surface.beginPath();
  surface.rect(-left / scale, -top / scale, width / scale, height / scale);
  surface.fillStyle = landTexture();
  surface.fill();
  shadeGround(surface);
  drawGround(surface);
  const districts = WAR.d?.map ?? [];
  for (const district of districts) tint(surface, district);
  for (const district of districts) if (district.id !== WAR.sel) outline(surface, district, z);
  const selected = districts.find(({ id }) => id === WAR.sel);
  if (selected) outline(surface, selected, z);
  for (const [x, y, cityX, cityY] of lamps) drawStreetLamp(surface, cityX, cityY, ...cornerAt(x, y));
  for (const { code, x, y, scale } of scene()) spr(surface, code, ...cornerAt(x, y), scale);
}

/** The path around a district and its sidewalks, where its colour shows behind all buildings. */
function traceDistrict(surface: Surface, { gx, gy }: WarDistrict) {
  const [left, right] = [4 * gx + 1 - SIDEWALK, 4 * gx + 4 + SIDEWALK];
  const [top, bottom] = [4 * gy + 1 - SIDEWALK, 4 * gy + 4 + SIDEWALK];
  surface.beginPath();
  surface.moveTo(...cornerAt(left, top));
  surface.lineTo(...cornerAt(right, top));
  surface.lineTo(...cornerAt(right, bottom));
  surface.lineTo(...cornerAt(left, bottom));
  surface.closePath();
}

function tint(surface: Surface, district: WarDistrict) {
  const owner = ownerOf(district);
  const colours = [
    owner && clanCol(owner.id, 52, district.clans.length ? 0.42 : 0.18),
    district.id === WAR.sel && 'rgba(255,255,255,.22)',
    isLocked(district) && 'rgba(14,8,20,.35)',
  ];
  traceDistrict(surface, district);
  for (const colour of colours) {
    if (!colour) continue;
    surface.fillStyle = colour;
    surface.fill();
  }
}

/** Lines have the same width at every zoom. */
function outline(surface: Surface, district: WarDistrict, z: number) {
  const [leader] = district.clans;
  const isSelected = district.id === WAR.sel;
  traceDistrict(surface, district);
  surface.lineWidth = (isSelected ? 3 : 2) / z;
  surface.strokeStyle = isSelected ? '#fff' : leader ? clanCol(leader.id, 62, 0.95) : 'rgba(255,255,255,.4)';
  surface.setLineDash(ownerOf(district) ? [] : [6 / z, 5 / z]);
  surface.stroke();
  surface.setLineDash([]);
}
