import type { Surface } from '../../../../map/shapes/paint.ts';
import { el } from '../../../../shared/elements.ts';
import { STU_BG } from '../../kit/colours.ts';
import { filter } from './filters.ts';
import { type Box, type Filters, photoBox, type Scene, SIDE } from './scene.ts';

type Picture = HTMLCanvasElement | HTMLImageElement;

/** Returns the scale at which a photo fills its place, and how far it extends beyond it. */
export function fitOf({ width, height }: Picture, box: Pick<Box, 'width' | 'height'>) {
  const scale = Math.max(box.width / width, box.height / height);
  return { scale, beyond: [width * scale - box.width, height * scale - box.height] as const };
}

export function drawGround(surface: Surface, scene: Scene, photo: Picture | null) {
  const [, from, to] = STU_BG[scene.bg] ?? STU_BG[0] ?? ['', '#000', '#000'];
  const wall = surface.createLinearGradient(0, 0, SIDE, SIDE);
  wall.addColorStop(0, from);
  wall.addColorStop(1, to);
  surface.fillStyle = wall;
  surface.fillRect(0, 0, SIDE, SIDE);
  const box = photoBox(scene);
  if (photo) drawPhoto(surface, photo, scene, box);
  else drawRays(surface, box);
}

function drawPhoto(surface: Surface, photo: Picture, { part, filters }: Scene, box: Box) {
  const { scale, beyond } = fitOf(photo, box);
  const sharpness = surface.canvas.width / SIDE;
  const picture = filteredPhoto(photo, filters, scale * sharpness);
  const [left, top] = [box.x - beyond[0] * part[0], box.y - beyond[1] * part[1]];
  surface.save();
  surface.beginPath();
  surface.rect(box.x, box.y, box.width, box.height);
  surface.clip();
  surface.drawImage(picture, left, top, photo.width * scale, photo.height * scale);
  surface.restore();
}

interface Print {
  filters: string;
  canvas: HTMLCanvasElement;
}

/** Cached photos with their filters, by scale. Moving a photo doesn't filter it again. */
const filteredPhotos = new WeakMap<Picture, Map<number, Print>>();

function filteredPhoto(photo: Picture, settings: Filters, scale: number) {
  const sizes = filteredPhotos.get(photo) ?? new Map<number, Print>();
  filteredPhotos.set(photo, sizes);
  const filters = JSON.stringify(settings);
  const cached = sizes.get(scale);
  if (cached?.filters === filters) return cached.canvas;
  const canvas = el('canvas');
  const [width, height] = [Math.round(photo.width * scale), Math.round(photo.height * scale)];
  Object.assign(canvas, { width, height });
  const surface = canvas.getContext('2d', { willReadFrequently: true });
  if (!surface) return canvas;
  surface.imageSmoothingQuality = 'high';
  surface.drawImage(photo, 0, 0, width, height);
  const pixels = surface.getImageData(0, 0, width, height);
  filter(pixels.data, settings);
  surface.putImageData(pixels, 0, 0);
  // Keeps at most two scales, as phones have little memory.
  if (sizes.size > 1 && !cached) sizes.clear();
  sizes.set(scale, { filters, canvas });
  return canvas;
}

/** Draws rays of light, which fill the place of a missing photo. */
function drawRays(surface: Surface, { x, y, width, height }: Box) {
  surface.save();
  surface.beginPath();
  surface.rect(x, y, width, height);
  surface.clip();
  surface.translate(x + width / 2, y + height / 2);
  const light = surface.createRadialGradient(0, 0, 0, 0, 0, 0.7 * width);
  light.addColorStop(0, 'rgb(255 248 230 / 0.5)');
  light.addColorStop(1, 'rgb(255 248 230 / 0)');
  surface.fillStyle = light;
  surface.fillRect(-width, -height, 2 * width, 2 * height);
  surface.globalAlpha = 0.4;
  surface.beginPath();
  for (let ray = 0; ray < 14; ray++) {
    const turn = (ray * Math.PI) / 7;
    surface.moveTo(0, 0);
    surface.arc(0, 0, width, turn, turn + Math.PI / 14);
  }
  surface.fill();
  surface.restore();
}
