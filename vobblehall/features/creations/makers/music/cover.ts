/*
 * Paints the square cover of a tune: a gradient in its two colours, its notes as dots, and a dark
 * band with the title and the speed. Positions and sizes are fractions of the canvas width, so a
 * canvas of another size gets the same layout. The order matters, as each layer is painted over
 * the one before.
 */
import { type MusicTrack, STEPS, VOICES } from '../../../../../records/creations/tunes.ts';
import { zezoT } from '../../../../core/language/language.ts';
import { el } from '../../../../shared/elements.ts';
import { fontOf } from '../../kit/lettering.ts';
import { shortened } from '../../kit/shortening.ts';

const SIDE = 512;
const MAX_LINE_LENGTH = 22;

export function coverOf(tune: MusicTrack, title: string) {
  const cover = el('canvas');
  cover.width = cover.height = SIDE;
  crMusicCover(cover, tune, title);
  return cover;
}

export function crMusicCover(cover: HTMLCanvasElement, tune: MusicTrack, title: string) {
  const pen = cover.getContext('2d');
  if (!pen) return;
  const side = cover.width;
  const ground = pen.createLinearGradient(0, 0, side, side);
  ground.addColorStop(0, tune.c1 || '#8a5cf6');
  ground.addColorStop(1, tune.c2 || '#e84142');
  pen.fillStyle = ground;
  pen.fillRect(0, 0, side, side);
  drawNotes(pen, side, tune.g);
  pen.fillStyle = 'rgb(0 0 0 / 0.35)';
  pen.fillRect(0, 0.74 * side, side, 0.26 * side);
  pen.fillStyle = '#fff';
  pen.font = fontOf(`900 ${Math.round(0.075 * side)}px`);
  // Spreading the text counts code points, so a simple emoji counts as one character and not two.
  // The width is measured in the font set just before.
  const fits = (text: string) =>
    [...text].length <= MAX_LINE_LENGTH && pen.measureText(text).width < 0.86 * side;
  pen.fillText(shortened(title || zezoT('My track'), fits), 0.07 * side, 0.85 * side);
  pen.fillStyle = 'rgb(255 255 255 / 0.8)';
  pen.font = fontOf(`700 ${Math.round(0.04 * side)}px`);
  pen.fillText(`♪ ${tune.bpm || 120} BPM · Korl Zezo music`, 0.07 * side, 0.93 * side);
}

function drawNotes(pen: CanvasRenderingContext2D, side: number, steps: number[]) {
  const cell = (0.8 * side) / STEPS;
  for (let step = 0; step < STEPS; step++) {
    for (let voice = 0; voice < VOICES; voice++) {
      // Each step is a number with one bit for each voice: 257 is 256 + 1, which lights voices 0
      // and 8. Steps missing from a short list count as silent.
      const isOn = (steps[step] ?? 0) & (1 << voice);
      const x = 0.1 * side + (step + 0.5) * cell;
      const y = 0.2 * side + (0.62 * voice + 0.5) * cell;
      pen.beginPath();
      pen.arc(x, y, (isOn ? 0.3 : 0.12) * cell, 0, 2 * Math.PI);
      pen.fillStyle = `rgb(255 255 255 / ${isOn ? 0.95 : 0.12})`;
      pen.fill();
    }
  }
}
