/** An abstract sculpture in the colours of the wish. Built if the wish names nothing known. */
import { vxC, vxM } from './description.ts';
import type { Builder } from './entry.ts';
import { mixed } from './tones.ts';

type Curve = (turn: number) => [x: number, y: number, z: number];

/** Closed curves within −1 and 1. */
const CURVES: Curve[] = [
  (turn) => [
    (Math.sin(turn) + 2 * Math.sin(2 * turn)) / 3,
    -Math.sin(3 * turn) * 0.5,
    (Math.cos(turn) - 2 * Math.cos(2 * turn)) / 3,
  ],
  (turn) => [Math.sin(2 * turn) * 0.95, Math.sin(3 * turn) * 0.5, Math.cos(turn) * 0.95],
  (turn) => {
    const reach = 0.7 + 0.25 * Math.cos(4 * turn);
    return [Math.cos(turn) * reach, Math.sin(4 * turn) * 0.4, Math.sin(turn) * reach];
  },
];
const TONES = [
  ['#8a5cf6', '#ffb03a'],
  ['#ff5fa2', '#3a6df0'],
  ['#14b8a6', '#ffd23f'],
  ['#e84142', '#7cc4ff'],
];
const STEPS = 10;

export const sculpture: Builder = (kit, wish) => {
  const { pi, box, cyl, sph, vary, R } = kit;
  // Different wishes get different sculptures, and not only different versions of one.
  const first = Math.floor(R() * CURVES.length);
  // This is the kit's first `vary`, so it returns the version modulo 3. If `first` is 2, version 2
  // gives (2 + 2) % 3 = 1.
  const curve = CURVES[(first + vary(0, 1, 2)) % CURVES.length] as Curve;
  const [warm, cool] = TONES[Math.floor(R() * TONES.length)] as [string, string];
  const [from, to] = [vxC(wish, 0, warm), wish.cols[1] ?? wish.acc ?? cool];
  const material = vxM(wish, 'metal');
  box(5, 5, 0, 15, 15, 2, pi('#2a2d35', 'stone'));
  box(6, 6, 2, 14, 14, 3, pi('#4a4f5a', 'stone'));
  cyl(10, 10, 3, 6, 1, pi('#c9ced6', 'metal'));
  // The share of `to` rises from 0 to 1 at index 5 and falls back to 0.2 at index 9, so the
  // colours meet without a jump where the curve closes.
  const tones = Array.from({ length: STEPS }, (_, index) =>
    pi(mixed(from, to, 1 - Math.abs(1 - (2 * index) / STEPS)), material),
  );
  // Steps are less than one unit apart, so the spheres merge into a tube. `step / 240` stays below
  // 1, which keeps the tone index at 9 or less.
  for (let step = 0; step < 240; step++) {
    const [x, y, z] = curve((step / 240) * 2 * Math.PI);
    // Curve values within −1 and 1 keep x between 0.3 and 19.7, radius included, which just fits
    // the width of 20.
    sph(10 + x * 8, 10 + y * 8, 14.5 + z * 8.5, 1.7, tones[Math.floor((step / 240) * STEPS)] as number);
  }
};
