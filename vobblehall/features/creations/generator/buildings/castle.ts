/*
 * Builds a castle with a square outer wall, four corner towers, a keep in the middle and a
 * gatehouse in front. The measures depend on each other in a chain: the tower radius and wall
 * height give the tower height, which gives the height of the keep and so the place of the flag. A
 * change to an early one moves everything after it. The yard adds banners, a moat or ivy.
 */
import { vxC, vxM } from '../description.ts';
import type { Builder } from '../entry.ts';
import { darker, GRASS } from '../tones.ts';
import { flagOn } from './grounds.ts';
import { block, inset, type Plan, pitchedRoof } from './parts.ts';

export const castle: Builder = (kit, wish) => {
  const { pi, X, Y, Z, box, cyl, cone, shell, both, vary } = kit;
  const yard = vary('banners', 'moat', 'ivy');
  const colour = vxC(wish, 0, '#c4bdae');
  const [stone, dark] = [pi(colour, vxM(wish, 'stone')), pi(darker(colour, 0.2), vxM(wish, 'stone'))];
  const tiles = wish.roof ?? vxC(wish, 1, vary('#3a6df0', '#b8452f', '#7a4fc4'));
  const [roof, glow] = [pi(tiles), pi(wish.parts.windows ?? '#ffcf6b', 'neon')];
  const banner = wish.parts.flag ?? vxC(wish, 2, '#e84142');
  const edge = X > 14 ? 1 : 0;
  const r = Math.max(2, Math.round(X * 0.15));
  const wall = Math.round(Math.min(Z * 0.22, X * 0.5));
  // With X 20 and Z 40 the radius is 3, the wall 9 and the towers 14 high.
  const tower = wall + Math.round(r * 1.5);

  box(0, 0, 0, X, Y, 1, pi(yard === 'moat' ? '#39a9f0' : GRASS));
  // The centres of the corner towers, set in by their radius so that the towers stay on the plot.
  // With X 20 they are 4 and 16.
  const [low, high] = [edge + r, X - edge - r];
  box(low, low, 0, high, high, 1, pi('#d9cdb4', 'stone'));
  // Two shells, one inside the other, make the wall two cells thick.
  for (let deep = 0; deep < 2; deep++)
    shell(low - 1 + deep, low - 1 + deep, 1, high + 1 - deep, high + 1 - deep, wall, stone);
  // Steps of 2 leave a gap after each battlement.
  for (let at = low; at < high; at += 2)
    for (const side of [low - 1, high]) {
      box(at, side, wall, at + 1, side + 1, wall + 1, stone);
      box(side, at, wall, side + 1, at + 1, wall + 1, stone);
    }
  for (const x of [low, high])
    for (const y of [low, high]) {
      cyl(x, y, 0, tower, r, stone);
      cyl(x, y, tower - 1, tower + 1, r + 0.4, dark);
      cone(x, y, tower + 1, r * 2 + 3, r + 0.6, roof, 0.5);
      // Windows only on the two sides towards high x and high y. They begin half a cell inside the
      // tower and stick out by the other half.
      for (const [dx, dy] of [
        [0, r - 0.5],
        [r - 0.5, 0],
      ] as const)
        box(
          x + dx - (dx ? 0 : 0.5),
          y + dy - (dy ? 0 : 0.5),
          tower - 5,
          x + dx + (dx ? 1 : 0.5),
          y + dy + (dy ? 1 : 0.5),
          tower - 3,
          pi('#3b3f48'),
        );
    }
  const keep: Plan = inset([low, low, high, high], Math.max(1, Math.round((high - low) * 0.2)));
  const [x0, y0, x1, y1] = keep;
  // Reserves half the width of the keep for its roof and 4 more above. In the example the keep
  // reaches 21, well under the limit of 32.
  const keepTop = Math.min(Z - Math.ceil((x1 - x0) / 2) - 4, tower + Math.round(wall * 0.75));
  block(kit, keep, 1, keepTop, stone);
  // Starts near the top of the towers, where the outer wall no longer hides the windows. The
  // example gives rows at 12 and 17.
  for (let z = tower - 2; z < keepTop - 3; z += 5)
    both((x) => {
      // The keep is square, so the same number serves as x on the front and as y on the side.
      const side = x(Math.round(X / 2) - 1.5);
      box(side - 0.5, y1 - 1, z, side + 0.5, y1, z + 2, glow);
      box(x1 - 1, side - 0.5, z, x1, side + 0.5, z + 2, glow);
    });
  block(kit, inset(keep, -1), keepTop - 1, keepTop, dark);
  const ridge = pitchedRoof(kit, keep, keepTop, roof, stone);
  const [middle, front] = [X / 2, high + 1];
  box(middle - 3, front - 2, 1, middle + 3, front + 1, Math.min(wall + 2, 11), stone);
  box(
    middle - 2,
    front - 1,
    1,
    middle + 2,
    front + 1,
    Math.min(wall - 1, 8),
    pi(wish.parts.door ?? '#5b3a26', 'wood'),
  );
  for (const x of [middle - 3, middle - 1, middle, middle + 2])
    box(x, front - 1, Math.min(wall + 2, 11), x + 1, front + 1, Math.min(wall + 3, 12), stone);
  // The path lies slightly above the ground, and with a moat it becomes a wooden bridge.
  box(
    middle - 2,
    front,
    0,
    middle + 2,
    Y,
    1.4,
    pi(yard === 'moat' ? '#8b5a2b' : '#d9cdb4', yard === 'moat' ? 'wood' : 'stone'),
  );
  if (yard === 'banners' && X > 14)
    both((x) => box(x(middle - 5), front, wall - 6, x(middle - 3.4), front + 0.6, wall - 1, pi(tiles)));
  if (yard === 'ivy')
    for (const [x, z] of [
      [low + 2, 2],
      [low + 3, 4],
      [high - 2, 3],
    ] as const)
      kit.sph(x, front, z, 1.5, pi('#3f9e46'), 1);
  // The last value shrinks with the space left above the ridge.
  if (wish.flag) flagOn(kit, middle, (y0 + y1) / 2, ridge - 1, banner, Math.min(8, Z - ridge));
};
