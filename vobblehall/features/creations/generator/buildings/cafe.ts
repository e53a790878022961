/*
 * Builds a café with one to four floors, an awning, tables in front and a large treat on the roof.
 * The wish sets colours and parts, and defaults fill what it leaves open. The treat is chosen
 * first as a name and drawn near the end by the function of that name in onRoof, with a second kit
 * that shrinks it on narrow plots.
 */
import { vxC, vxM } from '../description.ts';
import type { Builder } from '../entry.ts';
import { type VoxelKit, vxKit } from '../kit.ts';
import { lighter, PAVING, WARM } from '../tones.ts';
import { vxHas } from '../words.ts';
import { awning, block, glazing, inset, type Plan, parapet, windows } from './parts.ts';

export const cafe: Builder = (kit, wish) => {
  const { pi, X, Y, box, cyl, cone, vary } = kit;
  const found = vary('cup', 'ice', 'cake');
  // A wish that mentions pizza wins over the varied treat. A negative result means that none of
  // the words was found.
  const treat = vxHas(wish.t, ['pizza', 'pizzeria']) < 0 ? found : 'pizza';
  const colour = vxC(wish, 0, vary('#f6dfb8', '#f2b8a0', '#a9d0c6'));
  const [wall, trim, wood] = [pi(colour, vxM(wish)), pi(lighter(colour, 0.5)), pi('#8b5a2b', 'wood')];
  const cloth = wish.parts.awning ?? wish.acc ?? vxC(wish, 1, vary('#e84142', '#2f8f83', '#3a6df0'));
  const cloths: [number, number] = [pi(cloth), pi('#ffffff')];
  const plan: Plan = [1, 1, X - 1, Math.round(Y * 0.58)];
  const [x0, , x1, y1] = plan;
  const middle = X / 2;
  // The glazing comes last, so the values it holds replace the warm light.
  const warm = { pane: pi(WARM, 'neon'), room: pi(WARM, 'neon'), ...glazing(kit, wish) };
  // Without a number of floors, plots wider than 14 get two and others one. The limits also hold
  // for a number in the wish.
  const floors = Math.max(1, Math.min(wish.floors || (X > 14 ? 2 : 1), 4));

  box(0, 0, 0, X, Y, 1, pi(PAVING, 'stone'));
  // The ground floor reaches 8 and each further floor adds 5, so three floors end at 18. The
  // windows of the first upper floor are at 9 to 12, with flower boxes right below.
  const top = 8 + (floors - 1) * 5;
  block(kit, plan, 1, top, wall);
  windows(kit, plan, 2, 5, { every: 5, wide: 3, ...warm });
  for (let floor = 1; floor < floors; floor++) {
    windows(kit, plan, 4 + floor * 5, 7 + floor * 5, { every: 4, ...glazing(kit, wish) });
    for (let x = x0 + 2; x < x1 - 2; x += 4)
      box(x, y1, 3 + floor * 5, x + 2, y1 + 1, 4 + floor * 5, pi('#ff5fa2'));
  }
  block(kit, plan, 1, 2, wood);
  box(middle - 1, y1 - 1, 1, middle + 1, y1, 5, pi(wish.parts.door ?? '#8b5a2b', 'wood'));
  awning(kit, x0, x1, y1, 7, 3, cloths);
  const roof = pi(wish.roof ?? lighter(colour, 0.5));
  // A negative inset widens the plan, so the roof overhangs the walls by 0.4.
  block(kit, inset(plan, -0.4), top, top + 1, roof);
  parapet(kit, plan, top + 1, roof);
  box(x0 + 1, y1, 8, x1 - 1, y1 + 0.6, 9, pi(wish.parts.sign ?? vxC(wish, 2, '#ff5fd2'), 'neon'));
  const scale = Math.min(1, X / 16);
  // The scaled kit multiplies positions as well as sizes, so they are divided beforehand. With X
  // 12 the scale is 0.75 and the middle, 6, is passed as 8.
  onRoof[treat](vxKit(kit.V, kit.R, { scale }), middle / scale, (1 + y1) / 2 / scale, (top + 1) / scale);
  // The middle table of three stands 3 off the centre, to leave the door free.
  const tables = X > 18 ? [3.5, X / 2 + 3, X - 3.5] : [3, X - 3];
  for (const [index, x] of tables.entries()) {
    const y = Y - 3;
    cyl(x, y, 1, 3, 0.5, pi('#2a2d35', 'metal'));
    cyl(x, y, 3, 4, 1.6, trim);
    for (const side of [-2.6, 1.8]) box(x + side, y - 0.5, 1, x + side + 1, y + 0.5, 3, wood);
    // Only every second table has a parasol, as the door has to stay visible.
    if (index % 2) kit.set(x - 0.5, y - 0.5, 4, pi(cloth));
    else {
      cyl(x, y, 4, 8, 0.5, pi('#8b919b', 'metal'));
      cone(x, y, 8, 2.4, 3, cloths[0], 1);
    }
  }
};

/**
 * The keys have to match the names that the builder picks from. The functions get the centre of
 * the treat and the height of its base, in the units of the scaled kit.
 */
const onRoof = {
  cup({ cyl, cone, rod, sph, pi }: VoxelKit, x: number, y: number, z: number) {
    const china = pi('#ffffff');
    cyl(x, y, z, z + 1, 4.4, pi('#e84142'));
    cone(x, y, z + 1, 5, 2.4, china, 3.6);
    cyl(x, y, z + 3, z + 4, 3.4, pi('#e84142'));
    // The coffee is narrower than the cup at this height, so a rim of china stays visible.
    cyl(x, y, z + 5, z + 6, 2.4, pi('#7a4a2c'));
    rod([x + 3, y, z + 2], [x + 5.4, y, z + 2.6], 0.7, china);
    rod([x + 5.4, y, z + 2.6], [x + 3.4, y, z + 5], 0.7, china);
    for (const [dx, up] of [
      [-1, 7.5],
      [0, 9],
      [-0.6, 10.5],
    ] as const)
      sph(x + dx, y, z + up, 1, pi('#eef1f4'));
  },
  ice({ cone, sph, pi }: VoxelKit, x: number, y: number, z: number) {
    cone(x, y, z, 6, 1, pi('#d9a066'), 3);
    sph(x, y, z + 7, 3, pi('#ff9ec7'));
    sph(x, y, z + 10, 2.4, pi('#fff3d6'));
    sph(x, y, z + 12.6, 1, pi('#e84142'));
  },
  cake({ cyl, sph, pi }: VoxelKit, x: number, y: number, z: number) {
    cyl(x, y, z, z + 3, 4, pi('#7a4a2c'));
    cyl(x, y, z + 3, z + 5, 4, pi('#ff9ec7'));
    cyl(x, y, z + 5, z + 7, 2.4, pi('#ffffff'));
    sph(x, y, z + 8, 1, pi('#e84142'));
  },
  pizza({ solid, box, pi }: VoxelKit, x: number, y: number, z: number) {
    const [crust, cheese] = [pi('#c98d55'), pi('#ffd23f')];
    solid((across, along, up) => {
      // Measures across and up, so the pizza is a disc standing on its edge with its centre 5
      // above the base.
      const far = Math.hypot(across - x, up - z - 5);
      // Cheese covers only the front half within radius 4. The rest, up to 5.2, is crust.
      return far < 5.2 && Math.abs(along - y) < 1.1 && (far < 4 && along > y ? cheese : crust);
    });
    for (const [dx, up] of [
      [-2, 6],
      [1, 7],
      [-1, 3],
      [2, 4],
    ] as const)
      box(x + dx - 0.5, y + 0.5, z + up - 0.5, x + dx + 0.5, y + 2, z + up + 0.5, pi('#c92f2f'));
  },
};
