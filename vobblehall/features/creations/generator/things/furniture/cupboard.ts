/*
 * Builds two tall pieces of storage, a fridge and a wardrobe, each as a closed block with doors
 * laid on its front. One varied choice per builder decides what is added or opened. Order matters
 * in the fridge, because its inside is emptied before the shelves and food go in.
 */
import { timber, vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { darker, lighter } from '../../tones.ts';

export const fridge: Builder = (kit, wish) => {
  const { pi, box, vary } = kit;
  const front = vary('magnets', 'open', 'drawing');
  const colour = vxC(wish, 0, vary('#f4f7fa', '#7fd0c4', '#e84142'));
  const [body, seam] = [pi(colour, vxM(wish)), pi(darker(colour, 0.25))];
  const handle = pi(vxC(wish, 1, '#9aa1ad'), 'metal');
  box(4, 4, 0, 16, 15, 1, pi('#3b3f48'));
  box(3, 3, 1, 17, 15, 25, body);
  box(3, 14, 16, 17, 15, 17, seam);
  // A colour wished for the door applies to both fridge doors; otherwise they blend into the body.
  const door = wish.parts.door ? pi(wish.parts.door) : body;
  if (front === 'open') {
    // Paint 0 empties the lower compartment but leaves walls one unit thick at x 3 to 4 and 16 to
    // 17. Shelves drawn before this step would be wiped out.
    box(4, 8, 2, 16, 15, 16, 0);
    box(4, 7, 2, 16, 8, 16, pi('#fff6d8', 'neon'));
    for (const z of [6, 11]) box(4, 8, z, 16, 14, z + 1, pi('#cfe3f2'));
    for (const [x, z, colour] of [
      [5, 2, '#3dbb5c'],
      [11, 2, '#ff8a3d'],
      [5, 7, '#e84142'],
      [10, 7, '#ffd23f'],
      [7, 12, '#8a5cf6'],
    ] as const)
      box(x, 10, z, x + 3, 13, z + 3, pi(colour));
    // The opened door stands edge-on at the side, reaching from y 15 to 20, so its handle moves
    // along with it.
    box(3, 15, 2, 4, 20, 16, door);
    box(4, 18, 7, 5, 19, 12, handle);
  } else box(4, 15, 2, 16, 16, 16, door);
  box(4, 15, 17, 16, 16, 24, door);
  box(5, 16, 18, 6, 17, 22, handle);
  if (front !== 'open') box(5, 16, 8, 6, 17, 14, handle);
  if (front === 'magnets')
    for (const [x, z, colour] of [
      [9, 12, '#e84142'],
      [12, 10, '#ffd23f'],
      [10, 8, '#3a6df0'],
    ] as const)
      box(x, 16, z, x + 1.4, 17, z + 1.4, pi(colour));
  if (front === 'drawing') box(9, 16, 8, 14, 17, 13, pi('#ffe08a'));
};

export const wardrobe: Builder = (kit, wish) => {
  const { pi, box, both, vary } = kit;
  const on = vary('suitcase', 'mirror', 'boxes');
  const colour = vxC(wish, 0, vary('#a8713f', '#f4f4f2', '#6b4426'));
  const wood = pi(colour, timber(wish, colour));
  const panel = wish.parts.door ?? vxC(wish, 1, lighter(colour, 0.3));
  const knob = pi('#e8b923', 'metal');
  both((x) =>
    [5, 13].map((y) => box(x(4), y, 0, x(6), y + 2, 2, pi(wish.parts.legs ?? darker(colour, 0.3), 'wood'))),
  );
  box(3, 4, 2, 17, 15, 23, wood);
  box(2, 3, 22, 18, 16, 23, wood);
  both((x) => {
    const door = pi(panel, timber(wish, panel));
    // The mirrored x(0) is 0 on one side and therefore falsy, which limits the mirror to the other
    // door.
    box(x(4), 15, 4, x(9.5), 16, 21, on === 'mirror' && x(0) ? pi('#bfe3f7', 'metal') : door);
    box(x(8), 16, 11, x(9), 17, 13, knob);
  });
  // Luggage and boxes start at z 23, exactly where the top ledge ends. The mirror choice leaves
  // the top bare.
  if (on === 'suitcase') {
    box(5, 6, 23, 14, 12, 25, pi('#c0392b'));
    box(8, 8, 25, 11, 10, 26, pi('#3b2a1e'));
  }
  if (on === 'boxes') {
    box(4, 5, 23, 10, 12, 26, pi('#d9a066'));
    box(11, 6, 23, 16, 12, 25, pi('#3a6df0'));
  }
};
