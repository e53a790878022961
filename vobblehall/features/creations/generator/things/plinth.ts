/*
 * Draws a square stone base in two steps, with a lighter, narrower upper step ending at z 3.
 */
import type { VoxelKit } from '../kit.ts';
import { lighter } from '../tones.ts';

export function plinth({ box, pi }: VoxelKit, colour: string, size = 5) {
  box(10 - size, 10 - size, 0, 10 + size, 10 + size, 2, pi(colour, 'stone'));
  box(11 - size, 11 - size, 2, 9 + size, 9 + size, 3, pi(lighter(colour, 0.12), 'stone'));
}
