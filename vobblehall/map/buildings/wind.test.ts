import { expect, test, vi } from 'vitest';
import { withClock } from '../clock.ts';
import type { Weather } from '../light/environment.ts';
import { CUR, inLight } from '../light/light.ts';
import { drawItem } from '../shapes/items.ts';
import type { Surface } from '../shapes/paint.ts';
import { tree } from '../shapes/trees.ts';
import { ZEZO } from '../state.ts';
import { install, inTheWind } from './wind.ts';

/** How far a tree leans at the peak of the wave. */
function leanOf(w: Weather, draw = (surface: Surface) => tree(surface, 0, 0)) {
  const transform = vi.fn();
  const surface = { save() {}, restore() {}, transform } as unknown as Surface;
  const peak = () => (1000 * Math.PI) / 2 / 1.3;
  inLight({ ...CUR, w }, () => withClock(peak, () => inTheWind(() => draw(surface))));
  return transform.mock.calls[0]?.[2];
}

test('trees sway when zoomed in, and more in bad weather', () => {
  tree.wrap('no picture', () => () => {});
  install();
  ZEZO.zoom = 2;
  expect((['clear', 'rain', 'storm'] as const).map((w) => leanOf(w))).toEqual([-0.03, -0.06, -0.12]);
  expect(leanOf('storm', (surface) => drawItem(surface, 'tree', 0, 0))).toBe(-0.12);
  ZEZO.zoom = 1;
  expect(leanOf('storm')).toBeUndefined();
});
