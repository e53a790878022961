/*
 * Makes five hand tools that share one way of choosing colours. The tool function wraps a drawing
 * function into a Builder, which settles steel, handle and trim from the wish and passes them on
 * as ready fills. Four of the tools stand in a small wooden block that they draw first, while the
 * saw is shown cutting through a log instead.
 */
import { metal, vxC } from '../description.ts';
import type { Builder } from '../entry.ts';
import type { VoxelKit } from '../kit.ts';

/** `steel` is the colour of the part that does the work. */
type Drawing = (kit: VoxelKit, steel: number, handle: number, trim: number) => void;

/**
 * Nothing is drawn when a tool is defined; the kit and wish arrive when the returned builder is
 * called. The steel material depends on the chosen colour, so that colour is settled before it
 * goes to metal.
 */
function tool(draw: Drawing): Builder {
  return (kit, wish) => {
    const grip = kit.vary('#b5713a', '#e03131', '#2f6fd6');
    const colour = vxC(wish, 0, '#9aa3b0');
    const handle = kit.pi(wish.parts.handle ?? grip);
    draw(kit, kit.pi(colour, metal(wish, colour)), handle, kit.pi(vxC(wish, 1, '#ffc21f')));
  };
}

/**
 * The top is at z 3, which is where the shafts standing in it begin.
 */
function block({ box, pi }: VoxelKit) {
  box(4, 5, 0, 16, 15, 3, pi('#d9b27a', 'wood'));
}

export const hammer = tool((kit, steel, handle, trim) => {
  const { box, rod, cyl } = kit;
  block(kit);
  cyl(10, 10, 3, 20, 1.6, handle);
  cyl(10, 10, 5, 7, 2, trim);
  box(8, 8, 18, 12, 12, 23, steel);
  box(12, 7, 17, 17, 13, 24, steel);
  // Two tapering rods, 1.4 to either side of the middle, leave a gap between them and so form the
  // claw.
  for (const y of [8.6, 11.4]) rod([8, y, 21], [2.6, y, 18.6], 1.2, steel, 0.8);
});

export const axe = tool((kit, steel, handle, trim) => {
  const { cyl, solid } = kit;
  block(kit);
  cyl(10, 10, 3, 26, 1.4, handle);
  cyl(10, 10, 5, 7, 2, trim);
  // The blade flares with its distance from the shaft: half its height is 2.4 up to out 3 and
  // grows by 0.6 per unit, giving 4.2 at out 6. Past out 8 the half thickness drops from 2 to 1
  // for the cutting edge.
  solid((x, y, z) => {
    const out = x - 8;
    const wide = 2.4 + Math.max(0, out - 3) * 0.6;
    return out > 0 && out < 10 && Math.abs(z - 20) < wide && Math.abs(y - 10) < (out > 8 ? 1 : 2) && steel;
  });
});

export const spanner = tool((kit, steel, handle, trim) => {
  block(kit);
  kit.solid((x, y, z) => {
    const out = Math.abs(x - 10);
    // Points below z 3 are refused so that this shape stays out of the block.
    if (z < 3 || Math.abs(y - 10) > 1.5) return false;
    // The round head has a slot 4 wide, open at the top: a point with out 1 and z 22 lies in the
    // circle but is left empty, while out 3 at the same height is steel.
    if (Math.hypot(out, z - 20.4) < 5.6) return (out > 2 || z < 19.6) && steel;
    if (z > 18 || out > 2) return false;
    return z > 6 && z < 14 ? handle : z < 15 && z > 13 ? trim : steel;
  });
});

export const saw = tool((kit, steel, handle, trim) => {
  const { solid, pi } = kit;
  const [bark, wood] = [pi('#7a4a2c', 'wood'), pi('#e3c08a', 'wood')];
  solid((x, y, z) => {
    const far = Math.hypot(x - 7, z - 5);
    // The log lies along y, and its outermost unit of radius is bark. It is drawn before the saw
    // so that the blade can pass through it.
    if (far < 5) return y > 2 && y < 18 && (far > 4 ? bark : wood);
    return false;
  });
  solid((x, y, z) => {
    if (Math.abs(y - 10) > (x > 13 ? 1.5 : 0.6)) return false;
    // The lower edge alternates between 7 and 8 with each whole x, which makes the teeth. The
    // upper edge climbs from 11 at x 0 to almost 15 where the grip begins at x 13.
    if (x < 13) return z > 7 + (Math.floor(x) % 2) && z < 11 + x * 0.3 && steel;
    // Scaling z by 0.8 stretches the ring upwards, so the grip is taller than it is wide, with a
    // hole for the hand.
    const far = Math.hypot(x - 16.4, (z - 12) * 0.8);
    return far < 3.8 && far > 1.4 && (x < 14 ? trim : handle);
  });
});

export const screwdriver = tool((kit, steel, handle, trim) => {
  const { cyl, box } = kit;
  block(kit);
  cyl(10, 10, 3, 14, 1, steel);
  // The shaft points down, and this flat, wider piece is the tip resting on the block.
  box(8, 9, 3, 12, 11, 5, steel);
  cyl(10, 10, 13, 15, 2, trim);
  cyl(10, 10, 15, 25, 3, handle);
  cyl(10, 10, 25, 26, 2, trim);
});
