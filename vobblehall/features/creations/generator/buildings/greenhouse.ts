/*
 * Plants rows of fruit on a soil bed, then puts a glazed shell with a pitched roof around them,
 * and adds a door and two flower pots in front. The shell is one function that decides per point
 * between nothing, base, frame and pane, so the order of its tests matters.
 */
import { vxC, vxM } from '../description.ts';
import type { Builder } from '../entry.ts';
import { GRASS } from '../tones.ts';

export const greenhouse: Builder = (kit, wish) => {
  const { pi, box, sph, solid, X, Y, vary } = kit;
  const fruit = vary('#e03131', '#ffb020', '#8a5cf6');
  const frame = pi(vxC(wish, 0, '#fbfaf6'), vxM(wish));
  const [base, pane] = [pi(vxC(wish, 1, '#b5674a')), pi(wish.parts.windows ?? '#bfe9f7', 'glass')];
  const [x0, x1, y0, y1, eaves] = [1, X - 1, 1, Y - 3, 9];
  const [middle, half] = [X / 2, X / 2 - 1];
  box(0, 0, 0, X, Y, 1, pi(GRASS));
  box(x0, y0, 1, x1, y1, 2, pi('#7a5233'));
  for (let y = y0 + 2; y < y1 - 2; y += 3)
    for (const x of [x0 + 3, middle, x1 - 3]) {
      sph(x, y + 1, 4, 1.6, pi('#2f9e4f'), 1.4, 2.6);
      box(x - 0.5, y + 1, 5, x + 0.5, y + 2, 6, pi(fruit));
    }
  solid((x, y, z) => {
    const out = Math.abs(x - middle);
    // The roof drops one layer per cell away from the middle. With X = 16 the ridge is at 9 + 7 =
    // 16 and the sides end at 9.
    const roof = eaves + half - out;
    if (z < 1 || out > half || y < y0 || y > y1 || z > roof + 0.6) return false;
    const isEnd = y < y0 + 1 || y > y1 - 1;
    const isSide = out > half - 1 || z > roof - 0.6;
    if (!isEnd && !isSide) return false;
    // Comes before the bar test, so the base runs unbroken below the frame.
    if (z < 3) return base;
    const isCorner = isEnd && isSide;
    // End walls count from the middle, which keeps their bars symmetrical; the long sides count
    // from y0.
    const isBar = isEnd ? Math.floor(out) % 4 === 3 : Math.floor(y - y0) % 4 === 0;
    return isCorner || isBar || Math.floor(z) === eaves || out < 0.6 ? frame : pane;
  });
  box(middle - 2, y1 - 1, 1, middle + 2, y1 + 0.4, 8, frame);
  box(middle - 1, y1 - 1, 1, middle + 1, y1 + 0.6, 7, pi(wish.parts.door ?? '#2f8f5a'));
  for (const x of [2, X - 3]) {
    box(x - 0.5, Y - 2, 1, x + 1.5, Y, 2, pi('#d9774a'));
    sph(x + 0.5, Y - 1, 3, 1.2, pi(wish.parts.flowers ?? '#ff5fa2'));
  }
};
