/*
 * Sends modern wishes, villas and bungalows to another builder and builds a cottage for the rest.
 * The cottage goes up in order: ground, walls, storeys, door, roof, then the yard. Its plan and
 * its eaves height are shared by nearly every later step. A roof garden takes the place of the
 * pitched roof, along with its chimney and dormer, while a pool changes both the plan and what
 * grows in front.
 */
import { vxC } from '../description.ts';
import type { Builder } from '../entry.ts';
import type { VoxelKit } from '../kit.ts';
import { darker, GRASS, lighter } from '../tones.ts';
import { vxHas } from '../words.ts';
import { bush, pool, roofGarden, smallTree } from './grounds.ts';
import { block, glazing, type Plan, pitchedRoof, windows } from './parts.ts';
import { villa } from './villa.ts';

export const house: Builder = (kit, wish) => {
  if (wish.modern || vxHas(wish.t, ['villa', 'bungalow']) >= 0) villa(kit, wish);
  else cottage(kit, wish);
};

const cottage: Builder = (kit, wish) => {
  const { pi, box, X, Y, Z, vary } = kit;
  const extra = vary('chimney', 'dormer', 'porch');
  const paint = vary('#f4ead6', '#9fc7e8', '#f2b8a0');
  // A colour in the wish comes first, then wood, then old brick red, and the varied paint last.
  const colour = vxC(wish, 0, wish.mat === 'wood' ? '#a8713f' : wish.old ? '#b5523b' : paint);
  const wall = pi(colour, wish.mat ?? (wish.old ? 'stone' : 'matte'));
  const roof = pi(wish.roof ?? vxC(wish, 1, vary('#b8452f', '#3d5a80', '#4f7a4a')));
  const [white, door, path] = [
    pi('#fbfaf6'),
    pi(wish.parts.door ?? '#7a4a2c', 'wood'),
    pi('#d9cdb4', 'stone'),
  ];
  // Half of Y is kept back for the roof. With Z = 32 and Y = 20, at most (32 - 10 - 2) / 5 = 4
  // storeys fit; one is built even when none would.
  const storeys = Math.max(1, Math.min(wish.floors || (wish.big ? 3 : 2), Math.floor((Z - Y / 2 - 2) / 5)));
  const hasYard = wish.pool || wish.garden;
  // A pool or garden makes the house shallower: with Y = 20 it ends at 12 instead of 15.
  const plan: Plan = [2, 2, X - (X > 12 ? 3 : 2), Math.round(Y * (hasYard ? 0.62 : 0.75))];
  const [x0, , x1, y1] = plan;
  const middle = Math.floor((x0 + x1) / 2);

  box(0, 0, 0, X, Y, 1, pi(GRASS));
  box(middle - 1, y1, 0, middle + 1, Y, 1, path);
  block(kit, plan, 1, 2 + storeys * 5, wall);
  block(kit, plan, 1, 2, pi(darker(colour, 0.25), 'stone'));
  for (let storey = 0; storey < storeys; storey++) {
    const z = 3 + storey * 5;
    windows(kit, plan, z, z + 3, { every: 4, ...glazing(kit, wish) });
    // For the second storey z is 8, so this band is layer 6 and the balcony floor is layer 7, just
    // under the windows.
    if (storey) block(kit, plan, z - 2, z - 1, pi(lighter(colour, 0.35)));
    if (storey && wish.balcony) balcony(kit, middle, y1, z - 1, white);
  }
  box(middle - 2, y1 - 1, 1, middle + 2, y1, 7, white);
  // Drawn over the white box, which leaves a frame one cell wide at the sides and top.
  box(middle - 1, y1 - 1, 1, middle + 1, y1, 6, door);
  box(middle - 2, y1, 1, middle + 2, y1 + 1, 2, path);
  // Must equal the top of the wall block above, or the roof would float or sink in.
  const eaves = 2 + storeys * 5;
  if (wish.roofgarden) roofGarden(kit, plan, eaves, roof);
  else {
    const ridge = pitchedRoof(kit, plan, eaves, roof, wall);
    const brick = pi(wish.parts.chimney ?? '#8f3a2b', 'stone');
    // Uses the layer returned by the roof, so the chimney clears the ridge whatever the plan's
    // size.
    box(x1 - 4, 4, eaves, x1 - 2, 6, ridge + 1, brick);
    box(x1 - 4, 4, ridge + 1, x1 - 2, 6, ridge + 2, pi('#4a4f5a'));
    if (extra === 'dormer') {
      box(middle - 2, y1 - 5, eaves + 1, middle + 2, y1 - 1, eaves + 4, wall);
      box(middle - 1, y1 - 2, eaves + 2, middle + 1, y1 - 1, eaves + 4, pi('#8fd0ff', 'glass'));
      box(middle - 3, y1 - 6, eaves + 4, middle + 3, y1, eaves + 5, roof);
      box(middle - 2, y1 - 6, eaves + 5, middle + 2, y1, eaves + 6, roof);
    }
  }
  if (extra === 'porch') {
    box(middle - 3, y1, 7, middle + 3, y1 + 3, 8, roof);
    for (const x of [middle - 3, middle + 2]) box(x, y1 + 2, 1, x + 1, y1 + 3, 7, white);
  }
  // Starts past the doorstep and replaces the rest of the path, so it has to come after it.
  if (wish.pool) pool(kit, [1, y1 + 2, X - 1, Y]);
  for (const x of [1.5, X - 1.5]) if (!wish.pool) bush(kit, x, Y - 1.5, 1, 1.5, '#3f9e46');
  // x stays odd, so x % 4 switches between 1 and 3 and the two colours alternate.
  for (let x = 1; x < middle - 2; x += 2) kit.set(x + 1, y1, 1, pi(x % 4 === 1 ? '#ff5fa2' : '#ffd23f'));
  if (wish.garden || wish.pool) smallTree(kit, X - 2, 2, 1, 8, '#2f9e4f');
};

function balcony({ box, pi }: VoxelKit, middle: number, y1: number, z: number, slab: number) {
  box(middle - 3, y1, z, middle + 3, y1 + 2, z + 1, slab);
  box(middle - 3, y1 + 1, z + 1, middle + 3, y1 + 2, z + 2, pi('#cfe3f2', 'metal'));
}
