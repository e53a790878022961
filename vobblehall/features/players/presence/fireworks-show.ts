import type { Rgb } from '../../../map/light/colours.ts';
import { randomBetween, randomItem } from '../../../shared/chance.ts';
import { el } from '../../../shared/elements.ts';
import { type Burst, drawBurst } from './burst.ts';
import { emoteColumn, emoteLayer } from './emote-layer.ts';

const COLOURS = [
  [255, 79, 109],
  [255, 211, 79],
  [79, 209, 255],
  [125, 255, 106],
  [255, 138, 42],
  [180, 140, 255],
  [255, 255, 255],
] satisfies Rgb[] as Rgb[];
const SPARKS = 46;
/** Milliseconds between two bursts, until the last one, and until the end. */
const BURST_INTERVAL_MS = 450;
const LAST_BURST_MS = 6500;
const SHOW_MS = 8500;

export function fxShow(handle = 'Someone') {
  const layer = emoteLayer();
  const { clientWidth: width = 0, clientHeight: height = 0 } = layer;
  const size = { width: width || 400, height: height || 400 };
  const sharpness = Math.min(2, devicePixelRatio);
  const sky = el('canvas');
  sky.width = size.width * sharpness;
  sky.height = size.height * sharpness;
  const surface = sky.getContext('2d');
  const label = el('p', null, `🎆 ${handle} lit fireworks!`);
  label.role = 'status';
  layer.prepend(sky);
  emoteColumn('clit').append(label);

  const began = performance.now();
  const bursts: Burst[] = [];
  function frame() {
    const elapsed = performance.now() - began;
    if (elapsed > SHOW_MS || !sky.isConnected || !surface) {
      sky.remove();
      label.remove();
      return;
    }
    if (elapsed < LAST_BURST_MS && elapsed / BURST_INTERVAL_MS > bursts.length) {
      bursts.push(newBurst(size, elapsed));
      if (Math.random() < 0.5) bursts.push(newBurst(size, elapsed));
    }
    surface.setTransform(sharpness, 0, 0, sharpness, 0, 0);
    surface.clearRect(0, 0, size.width, size.height);
    for (const burst of bursts) drawBurst(surface, burst, elapsed - burst.litAt);
    requestAnimationFrame(frame);
  }
  frame();
}

function newBurst({ width, height }: { width: number; height: number }, litAt: number) {
  const sparks = Array.from({ length: SPARKS }, (_, spark) => {
    const angle = (2 * Math.PI * spark) / SPARKS;
    const speed = randomBetween(1.4, 3.8);
    return [speed * Math.cos(angle), speed * Math.sin(angle)] as const;
  });
  const [x, y] = [width * randomBetween(0.15, 0.85), height * randomBetween(0.12, 0.47)];
  return { litAt, x, y, colour: randomItem(COLOURS), sparks };
}
