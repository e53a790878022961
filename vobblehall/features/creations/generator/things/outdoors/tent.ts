/*
 * Builds a tent on a round lawn, with a fire, a lantern or a backpack in front. One test shapes
 * the cloth, the hem and the opening.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { darker, GRASS } from '../../tones.ts';

export const tent: Builder = (kit, wish) => {
  const { pi, box, cyl, sph, cone, rod, solid, both, vary } = kit;
  const camp = vary('fire', 'lantern', 'backpack');
  const colour = vxC(wish, 0, vary('#ff8a3d', '#3a9ad0', '#3dbb5c'));
  const [cloth, hem] = [pi(colour), pi(vxC(wish, 1, darker(colour, 0.25)))];
  const [inside, flap] = [pi('#4a3524'), pi(wish.parts.door ?? '#fff4dc')];
  cyl(10, 10, 0, 1, 9.9, pi(GRASS));
  solid((x, y, z) => {
    const out = Math.abs(x - 10);
    // Half the tent's width: 9 at z 1, closing at about 16.5, just above the ridge pole's centre.
    const slope = 9 - (z - 1) * 0.58;
    if (z < 1 || y < 2 || y > 15 || out > slope) return false;
    // Inside a frame 1.6 wide, the layer beyond y 14 stays empty, so the flaps and the dark inside
    // lie 1 back.
    if (y > 13 && out < slope - 1.6) return y < 14 && (out < slope - 3.4 ? inside : flap);
    return z < 3 || y > 14 ? hem : cloth;
  });
  rod([10, 2, 16], [10, 15, 16], 0.8, hem);
  both((x) => rod([x(1.4), 16, 1], [x(1.4), 16, 2.4], 0.6, pi('#8b5a2b')));
  if (camp === 'fire') {
    box(11, 16, 1, 16, 17, 2, pi('#6b4426', 'wood'));
    box(13, 14.6, 1, 14, 19, 2, pi('#6b4426', 'wood'));
    cone(13.5, 16.6, 2, 4, 1.6, pi('#ff8a1f', 'neon'));
  }
  if (camp === 'lantern') {
    cyl(14, 17, 1, 4, 1.2, pi('#ffe08a', 'neon'));
    cyl(14, 17, 4, 5, 1.2, pi('#2a2d35'));
  }
  if (camp === 'backpack') sph(14, 17, 3, 1.8, pi('#e84142'), 1.4, 2.4);
};
