import { el } from '../shared/elements.ts';
import { showAbove } from './show-above.ts';

const colours = ['#e84142', '#ff5d5e', '#f5c542', '#3ecf8e', '#ffffff'];
/** The number of animation steps, and the milliseconds for each, independent of the screen's frame rate. */
const STEPS = 110;
const STEP_MS = 1000 / 60;

/** Milliseconds between bursts, so that players who claim several rewards in a row can see the next button. */
const MIN_INTERVAL_MS = 6000;
let lastAt = Number.NEGATIVE_INFINITY;

export function confetti() {
  const now = performance.now();
  const isMore = now - lastAt < MIN_INTERVAL_MS;
  lastAt = now;
  if (isMore) return;
  const surface = el('canvas');
  surface.id = 'confetti';
  const sharpness = devicePixelRatio;
  surface.width = innerWidth * sharpness;
  surface.height = innerHeight * sharpness;
  const pen = surface.getContext('2d');
  if (!pen) return;
  showAbove(surface);
  const pieces = Array.from({ length: 140 }, newPiece);
  let moves = 0;
  let startedAt: number | undefined;
  const draw = (time: number) => {
    startedAt ??= time - STEP_MS;
    const due = Math.min(STEPS, (time - startedAt) / STEP_MS);
    for (; moves < due; moves++) pieces.forEach(fall);
    pen.setTransform(sharpness, 0, 0, sharpness, 0, 0);
    pen.clearRect(0, 0, innerWidth, innerHeight);
    for (const piece of pieces) {
      pen.setTransform(sharpness, 0, 0, sharpness, piece.x * sharpness, piece.y * sharpness);
      pen.rotate(piece.angle);
      pen.fillStyle = piece.colour;
      pen.fillRect(-piece.size / 2, -piece.size / 4, piece.size, piece.size / 2);
    }
    if (moves < STEPS) requestAnimationFrame(draw);
    else surface.remove();
  };
  requestAnimationFrame(draw);
}

function newPiece(_: unknown, at: number) {
  return {
    x: innerWidth / 2 + (Math.random() - 0.5) * 120,
    y: innerHeight * 0.35,
    right: (Math.random() - 0.5) * 12,
    down: -Math.random() * 11 - 4,
    size: Math.random() * 6 + 3,
    angle: Math.random() * 6,
    colour: colours[at % colours.length] ?? '',
  };
}

function fall(piece: ReturnType<typeof newPiece>) {
  piece.down += 0.35;
  piece.x += piece.right;
  piece.y += piece.down;
  piece.angle += 0.2;
}
