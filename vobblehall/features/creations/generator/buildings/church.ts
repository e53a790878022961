/*
 * Builds a church: a nave, a tower in front of it and a spire with a golden cross. The heights
 * follow from each other, as the wall limits the bell tower and the bell tower limits the spire.
 * The yard has trees, flowers or snow.
 */
import { vxC, vxM } from '../description.ts';
import type { Builder } from '../entry.ts';
import { GOLD, GRASS, lighter } from '../tones.ts';
import { smallTree } from './grounds.ts';
import { block, glazing, inset, type Plan, pitchedRoof, windows } from './parts.ts';

export const church: Builder = (kit, wish) => {
  const { pi, X, Y, Z, box, both, vary } = kit;
  const yard = vary('trees', 'flowers', 'snow');
  const colour = vxC(wish, 0, vary('#f2ebdc', '#b5674a', '#c4bdae'));
  const stone = pi(colour, vxM(wish, 'stone'));
  const roof = pi(wish.roof ?? vxC(wish, 1, vary('#4a6a86', '#a33a2a', '#4a4f5a')));
  const [gold, trim] = [pi(GOLD, 'gold'), pi(lighter(colour, 0.4))];
  const middle = X / 2;
  const half = Math.max(2, Math.round(X * 0.17));
  const wall = Math.round(Math.min(Z * 0.24, X * 0.6));
  // The nave ends one row inside the tower, so no gap opens between them. With X 20 and Y 24 half
  // is 3, the nave ends at 17 and the tower begins at 16.
  const nave: Plan = [middle - half - 2, 1, middle + half + 2, Y - half * 2 - 1];
  const front = Y - 2;
  const tower: Plan = [middle - half, front - half * 2, middle + half, front];
  // With Z 40 the wall is 10, so the tower ends at 19, held back by the total height rather than
  // by the wall.
  const bell = Math.round(Math.min(Z * 0.48, wall * 2.1));

  box(0, 0, 0, X, Y, 1, pi(yard === 'snow' ? '#f7fbff' : GRASS));
  block(kit, nave, 1, wall, stone);
  const glass = pi(wish.parts.windows ?? '#ff9a5a', 'glass');
  windows(kit, nave, 4, wall - 1, {
    every: 3,
    wide: 1,
    pane: glass,
    room: pi('#8a3a6a'),
    ...glazing(kit, wish),
  });
  pitchedRoof(kit, nave, wall, roof, stone);
  block(kit, tower, 1, bell, stone);
  // The bands are half a cell wider than the tower, so they stand out at the height of the nave
  // wall and at the top.
  for (const z of [wall, bell - 1]) block(kit, inset(tower, -0.5), z, z + 1, trim);
  const [x0, y0, x1, y1] = tower;
  box(middle - 1, y1 - 1, bell - 5, middle + 1, y1, bell - 2, pi('#3b3f48'));
  box(x1 - 1, y0 + half - 1, bell - 5, x1, y0 + half + 1, bell - 2, pi('#3b3f48'));
  box(middle - 1, y1 - 1, wall + 2, middle + 1, y1, wall + 4, pi('#fff3d0', 'neon'));
  box(middle - 1, y1 - 1, 1, middle + 1, y1 + 0.4, 5, pi(wish.parts.door ?? '#6b4426', 'wood'));
  box(middle - 1, y1 - 1, 5, middle + 1, y1, 7, glass);
  // Four times half at most, and less where Z leaves little room. The example gives 12.
  const spire = Math.min(Z - bell - 4, half * 4);
  for (let up = 0; up < spire; up++) {
    // The lowest layer is one cell wider than the tower on each side. The top one stays a little
    // over 2 wide, enough to carry the cross.
    const shrink = (up / spire) * half;
    box(x0 - 1 + shrink, y0 - 1 + shrink, bell + up, x1 + 1 - shrink, y1 + 1 - shrink, bell + up + 1, roof);
  }
  const tip = bell + spire;
  box(middle - 1, y0 + half - 1, tip, middle + 1, y0 + half, tip + 5, gold);
  box(middle - 2, y0 + half - 1, tip + 2, middle + 2, y0 + half, tip + 4, gold);
  box(middle - 1, y1, 0, middle + 1, Y, 1, pi('#d9cdb4', 'stone'));
  both((x) => {
    if (yard === 'flowers')
      for (const y of [Y - 2, Y - 4]) kit.set(x(2), y, 1, pi(y % 4 ? '#ff5fa2' : '#ffd23f'));
    else smallTree(kit, x(2), Y - 3, 1, 7, yard === 'snow' ? '#d9ecf5' : '#3f9e46');
  });
};
