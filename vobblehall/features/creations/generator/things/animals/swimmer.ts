/*
 * Makes shark, dolphin and whale from one function whose options set colours, thickness, tail,
 * mouth and back. The returned builder lays down the sea, then body, face and fins, and finishes
 * with foam and an island where the variant asks for them. It doesn't call wear, so it adds no
 * hats or scarves.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, lighter } from '../../tones.ts';

interface Swimmer {
  skins: [string, string, string];
  /** The thickness, relative to a dolphin. */
  stout?: number;
  /**
   * Besides adding the mouth, this turns the tail upright instead of flat.
   */
  hasTeeth?: boolean;
  /**
   * A jet of water takes the place of the back fin.
   */
  spouts?: boolean;
}

export function swimmer({ skins, stout = 1, hasTeeth, spouts }: Swimmer): Builder {
  return (kit, wish) => {
    const { pi, sph, rod, cyl, front, stud, box, both, vary } = kit;
    const sea = vary('waves', 'foam', 'island');
    const colour = vxC(wish, 0, vary(...skins));
    const [skin, fins] = [pi(colour), pi(wish.parts.wings ?? colour)];
    const belly = pi(vxC(wish, 1, lighter(colour, 0.75)));
    const [water, foam] = [pi('#2fa6e8'), pi('#e6f6ff')];
    cyl(10, 10, 0, 1, 10, foam);
    cyl(10, 10, 0, 2, 9, water);
    // Eyes, belly and side fins are placed from this value, so they move out with the body. A
    // width of 3.8 starts the eye at 6.8, and the whale's 5.51 starts it at 5.09.
    const wide = 3.8 * stout;
    rod([10, 12, 9], [10, 5, 7], wide, skin, wide * 0.7);
    const fluke = pi(wish.parts.tail ?? colour);
    rod([10, 5, 7], [10, 1.5, 8], wide * 0.6, fluke, 1.2);
    if (hasTeeth) for (const z of [4.5, 13]) rod([10, 2, 8], [10, 0.8, z], 1.3, fluke, 0.8);
    else both((x) => rod([x(9), 1.6, 8.4], [x(4), 1, 10], 1.4, fluke, 0.8));
    sph(10, 14, 9.5, wide, skin, 4.4, wide);
    front(10 - wide + 1, 5, 10 + wide - 1, 9, belly);
    both((x) => {
      stud(x(10 - wide + 0.6), 10, x(10 - wide + 2.2), 12, pi(wish.parts.eyes ?? BLACK));
      rod([x(10 - wide + 0.6), 11, 7.5], [x(2), 9, 4.5], 1.3, fins, 0.9);
    });
    if (hasTeeth) {
      front(7.5, 7, 12.5, 8.4, pi('#ffffff'));
      front(7.5, 6, 12.5, 7, pi('#b3122e'));
    }
    if (!spouts)
      for (let up = 0; up < 6; up++) box(9.4, 7 - up * 0.2, 11 + up, 10.6, 12.4 - up, 12 + up, fins);
    else {
      const spray = pi('#9fe0ff');
      cyl(10, 11, 12, 19, 0.8, spray);
      for (const [x, y] of [
        [7.5, 11],
        [12.5, 11],
        [10, 8.5],
        [10, 13.5],
      ] as const)
        sph(x, y, 19, 1.3, spray);
    }
    // Steps of 0.9 radians let seven blobs almost exactly fill the circle, since 7 times 0.9 is
    // 6.3.
    if (sea !== 'waves')
      for (let index = 0; index < 7; index++)
        sph(10 + Math.cos(index * 0.9) * 8, 10 + Math.sin(index * 0.9) * 8, 2, 1.4, foam);
    if (sea === 'island') box(14, 2, 1, 19, 6, 3, pi('#ecd9a0'));
  };
}

export const shark = swimmer({ skins: ['#7f8b9c', '#4f7fa8', '#4a4f5a'], hasTeeth: true });
export const dolphin = swimmer({ skins: ['#5fa8e0', '#8f9fb8', '#ff9ec7'] });
export const whale = swimmer({ skins: ['#3a6fc4', '#4a5a78', '#7fa6c9'], stout: 1.45, spouts: true });
