/*
 * Draws a boat on a round patch of water by calling the kit, with the bow at high y. One solid
 * shapes water, foam, hull and deck together, and the kind then decides what stands on the deck: a
 * mast with two sails, or a cabin with either a funnel or fishing gear. The sailing branch returns
 * early, so anything added at the end appears only on the other two kinds.
 */
import { timber, vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { darker, lighter } from '../../tones.ts';

export const boat: Builder = (kit, wish) => {
  const { pi, box, solid, cyl, both, vary } = kit;
  const look = vary('sails', 'steams', 'fishes');
  // Parts named in the wish outrank the varied look, and sails outrank a chimney when the wish has
  // both.
  const kind = wish.parts.sails ? 'sails' : wish.parts.chimney ? 'steams' : look;
  const colour = vxC(wish, 0, vary('#e84142', '#3a6df0', '#f4f4f2'));
  const [hull, edge] = [pi(colour, wish.mat ?? 'matte'), pi(vxC(wish, 1, '#fbfaf6'))];
  const [deck, wood] = [pi('#c98d55', 'wood'), pi('#8b5a2b', timber(wish, '#8b5a2b'))];
  const [water, foam] = [pi('#2fa6e8'), pi('#e6f6ff')];
  solid((x, y, z) => {
    const out = Math.hypot((x - 10) / 9.8, (y - 10) / 9.8);
    if (z < 1) return out < 1 && (out > 0.88 ? foam : water);
    // Half the hull's width, which narrows towards the bow and widens with height. At z 5 it is 5
    // * 0.97 = 4.85 for y 10, but (19.6 - 18) * 0.75 * 0.97 = 1.16 for y 18.
    const wide = Math.min(5, (19.6 - y) * 0.75) * (0.72 + z * 0.05);
    if (z > 6 || y < 1.5 || Math.abs(x - 10) > wide) return false;
    if (z > 5) return Math.abs(x - 10) > wide - 1.2 || y < 2.5 || y > 17 ? edge : deck;
    return hull;
  });
  if (kind === 'sails') {
    const [sail, jib] = [wish.parts.sails ?? '#fbfaf6', wish.parts.sails ?? lighter(colour, 0.35)];
    box(9.5, 9, 5, 10.5, 10, 25, wood);
    for (let up = 0; up < 17; up++) {
      // Rows shrink towards the mast as they rise: 17 * 0.45 = 7.65 long at up 0, and 0.45 at up
      // 16.
      box(9.5, 9 - (17 - up) * 0.45, 7 + up, 10.5, 9, 8 + up, pi(sail));
      if (up < 14) box(9.5, 10.6, 7 + up, 10.5, 10.6 + (14 - up) * 0.5, 8 + up, pi(jib));
    }
    box(10.5, 9, 23, 13.5, 10, 25, pi(wish.parts.flag ?? '#ffb020'));
    return;
  }
  box(7, 4, 6, 13, 11, 11, pi('#fbfaf6'));
  box(6.5, 3.5, 11, 13.5, 11.5, 12, pi(wish.roof ?? darker(colour, 0.15)));
  const pane = pi(wish.parts.windows ?? '#2b3a58', 'metal');
  box(8, 10.6, 8, 12, 11.6, 10, pane);
  both((x) => [5, 8].map((y) => box(x(7), y, 8, x(6), y + 2, 10, pane)));
  if (kind === 'steams') {
    cyl(10, 6, 12, 17, 1.8, pi(wish.parts.chimney ?? '#ffb020'));
    cyl(10, 6, 17, 18.5, 1.8, pi('#2a2d35'));
  } else {
    box(9.5, 13, 6, 10.5, 14, 15, wood);
    kit.rod([10, 13.5, 14], [10, 19, 17], 0.6, wood);
    both((x) => cyl(x(5.5), 15 - (x(0) ? 1 : 0), 6, 7, 1, pi('#ffb020')));
  }
  box(10, 2, 6, 11, 3, 13, wood);
  box(11, 2, 10, 14, 3, 13, pi(wish.parts.flag ?? '#ffb020'));
};
