/*
 * Makes two builders, dragon and dinosaur, from one function with a flag. The flag decides the
 * default colours, the horns, the flame and the wings, while body, tail, back ridge and clothes
 * are shared. It is fixed when the module loads, but mood and colours are picked inside the
 * returned builder, once for each build.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, lighter } from '../../tones.ts';
import { wear } from '../clothes.ts';

/** Dragons have wings and breathe fire. Dinosaurs don't. */
function scaly(hasWings: boolean): Builder {
  return (kit, wish) => {
    const { pi, sph, rod, box, front, stud, both, vary } = kit;
    const mood = vary('friendly', 'roars', 'hatches');
    const colour = vxC(
      wish,
      0,
      hasWings ? vary('#3dbb5c', '#e84142', '#8a5cf6') : vary('#4fae6a', '#ff8a3d', '#3f8fd0'),
    );
    const second = vxC(wish, 1, hasWings ? '#ffb020' : '#2f6f8f');
    const [skin, belly] = [pi(colour), pi(lighter(colour, 0.55))];
    // The horns colour also tints the ridge along the back, so it shows on a dinosaur too, which
    // has no horns.
    const [spikes, claws] = [pi(wish.parts.horns ?? second), pi('#fff4dc')];

    both((x) => {
      rod([x(6), 8, 5], [x(5.5), 10.5, 1.5], 2.4, skin, 2);
      box(x(4), 11, 0, x(7), 13.4, 1, claws);
      rod([x(6), 11, 10], [x(6), 14.5, 8.5], 1.2, skin);
    });
    sph(10, 8.5, 7.5, 5, skin, 5, 6);
    front(7, 3, 13, 12, belly);
    const tail = pi(wish.parts.tail ?? colour);
    rod([10, 5, 4], [13, 2, 2], 2.6, tail, 1.6);
    rod([13, 2, 2], [18, 3.5, 1.6], 1.6, tail, 0.8);
    sph(10, 11, 17, 5, skin, 4.5, 4.5);
    sph(10, 15.5, 15.4, 3.6, skin, 3.6, 2.6);
    both((x) => {
      stud(x(5.6), 17, x(7.6), 20, pi(wish.parts.eyes ?? BLACK));
      front(x(8), 16, x(9), 17, pi(BLACK));
      if (hasWings) rod([x(7), 10, 21], [x(6), 8.5, 24], 1.1, spikes, 0.7);
    });
    if (mood === 'roars') {
      front(7, 13, 13, 14.6, pi('#b3122e'));
      if (hasWings) rod([10, 18.5, 14], [10, 20, 13], 1.4, pi('#ffb020', 'neon'));
    }
    for (const [y, z] of [
      [9.5, 22],
      [6.5, 19],
      [4.6, 15],
      [3.4, 11],
      [2.6, 7],
    ] as const)
      sph(10, y, z, 1, spikes, 1.3, 1.6);
    if (hasWings) {
      const wing = pi(wish.parts.wings ?? second);
      both((x) => {
        // All ribs start at one shoulder point. The tips go from x 0.8, z 20 for the first to x
        // 2.8, z 8 for the fifth, which fans the wing out.
        for (let rib = 0; rib < 5; rib++)
          rod([x(6.5), 4.5, 11], [x(0.8 + rib * 0.5), 3.5, 20 - rib * 3], 0.9, wing);
      });
    }
    if (mood === 'hatches') {
      const shell = pi('#fbf3e0');
      kit.cyl(10, 9, 0, 4, 8, shell, true);
      for (let tooth = 0; tooth < 10; tooth += 2) {
        // The tooth counter takes 0, 2, 4, 6 and 8, so the shell gets five points, 72 degrees
        // apart.
        const angle = (tooth / 10) * 2 * Math.PI;
        sph(10 + Math.cos(angle) * 7.4, 9 + Math.sin(angle) * 7.4, 4, 1.3, shell);
      }
    }
    wear(kit, wish, { y: 11, top: 20.6, wide: 3.6, neck: 12.5 });
  };
}

export const dragon = scaly(true);
export const dinosaur = scaly(false);
