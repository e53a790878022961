import type { CardWords } from '../../../../../records/creations/pictures.ts';
import { zezoT } from '../../../../core/language/language.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { fontOf } from '../../kit/lettering.ts';
import { boxShape } from '../showroom/solid.ts';
import { SIDE } from './scene.ts';
import { linesOf } from './wrapping.ts';

type Words = Pick<CardWords, 'title' | 'sub' | 'stars' | 'rar'>;

const EDGE = 14;
const TITLE = 22;
/** The metal for each rarity, from light to dark. */
const METALS: Record<Words['rar'], [light: string, middle: string, dark: string]> = {
  COMMON: ['#f2f4f7', '#aab2bd', '#69707c'],
  RARE: ['#c8ecff', '#3a9df0', '#1c4fa8'],
  EPIC: ['#f0d4ff', '#a04df0', '#5a1fa0'],
  LEGENDARY: ['#fff3b8', '#f5b524', '#b0650c'],
};

export function drawCard(surface: Surface, { title, sub, stars, rar }: Words) {
  const edge = surface.createLinearGradient(0, 0, SIDE, SIDE);
  edge.addColorStop(0, '#ffe08a');
  edge.addColorStop(0.5, '#f5a524');
  edge.addColorStop(1, '#e84142');
  rim(surface, edge, EDGE / 2, EDGE);
  rim(surface, 'rgb(255 250 225 / 0.8)', 2, 2);
  rim(surface, 'rgb(70 20 20 / 0.55)', EDGE, 2);
  rim(surface, metalOf(surface, rar), 20, 5);

  plate(surface, 28, 48);
  surface.textBaseline = 'alphabetic';
  surface.textAlign = 'right';
  surface.fillStyle = '#ffe08a';
  surface.font = fontOf('800 22px');
  Object.assign(surface, { shadowColor: 'rgb(255 190 60 / 0.7)', shadowBlur: 8 });
  surface.fillText('★'.repeat(stars), 472, 60);
  surface.shadowBlur = 0;
  const room = 420 - surface.measureText('★'.repeat(stars)).width;
  surface.textAlign = 'left';
  surface.fillStyle = '#fff';
  surface.font = fontOf('900 28px');
  surface.fillText([...title].slice(0, TITLE).join(''), 40, 62, room);

  plate(surface, 396, 88);
  surface.font = fontOf('700 18px');
  surface.fillStyle = '#fff';
  const lines = linesOf(sub, 432, (text) => surface.measureText(text).width);
  for (const [index, line] of lines.slice(0, 3).entries()) surface.fillText(line, 40, 422 + 22 * index, 432);
  drawSeal(surface, rar);
}

function rim(surface: Surface, colour: string | CanvasGradient, inset: number, wide: number) {
  surface.strokeStyle = colour;
  surface.lineWidth = wide;
  surface.strokeRect(inset, inset, SIDE - 2 * inset, SIDE - 2 * inset);
}

function metalOf(surface: Surface, rarity: Words['rar']) {
  const metal = surface.createLinearGradient(0, SIDE, SIDE, 0);
  const [light, middle, dark] = METALS[rarity];
  const shine = [middle, light, middle, dark, middle, light, middle];
  for (const [index, colour] of shine.entries()) metal.addColorStop(index / (shine.length - 1), colour);
  return metal;
}

/** Draws dark glass as the background of text. */
function plate(surface: Surface, y: number, height: number) {
  const glass = surface.createLinearGradient(0, y, 0, y + height);
  glass.addColorStop(0, 'rgb(34 14 30 / 0.72)');
  glass.addColorStop(1, 'rgb(10 4 12 / 0.62)');
  surface.fillStyle = glass;
  surface.fill(boxShape([28, y], [456, height], 8));
  surface.fillStyle = 'rgb(255 255 255 / 0.22)';
  surface.fillRect(34, y + 1, 444, 1.5);
}

function drawSeal(surface: Surface, rarity: Words['rar']) {
  const name = rarity.charAt(0) + rarity.slice(1).toLowerCase();
  const text = `KORL ZEZO · ${zezoT(name).toUpperCase()}`;
  surface.font = fontOf('800 13px');
  const width = surface.measureText(text).width + 24;
  const left = 476 - width;
  surface.save();
  Object.assign(surface, { shadowColor: 'rgb(20 6 18 / 0.6)', shadowBlur: 5, shadowOffsetY: 2 });
  surface.fillStyle = metalOf(surface, rarity);
  surface.fill(boxShape([left, 482], [width, 22], 11));
  surface.restore();
  surface.fillStyle = 'rgb(20 6 18 / 0.78)';
  surface.fill(boxShape([left + 2, 484], [width - 4, 18], 9));
  surface.fillStyle = '#fff';
  surface.fillText(text, left + 12, 498);
}
