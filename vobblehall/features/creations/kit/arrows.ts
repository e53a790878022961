/**
 * Maps arrow key names to unit steps, with down as positive.
 */
export const ARROWS = new Map<string, readonly [across: number, down: number]>([
  ['ArrowLeft', [-1, 0]],
  ['ArrowRight', [1, 0]],
  ['ArrowUp', [0, -1]],
  ['ArrowDown', [0, 1]],
]);
