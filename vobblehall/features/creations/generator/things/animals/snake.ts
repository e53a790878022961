/*
 * Builds a coiled snake from 60 short rods, then sets neck, head and clothes at a height that
 * depends on the mood.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, darker } from '../../tones.ts';
import { wear } from '../clothes.ts';

export const snake: Builder = (kit, wish) => {
  const { pi, rod, sph, box, stud, both, vary } = kit;
  const mood = vary('curious', 'hisses', 'sleepy');
  const colour = vxC(wish, 0, vary('#5fc24a', '#ff8a3d', '#8a5cf6'));
  const rings = [pi(colour), pi(vxC(wish, 1, darker(colour, 0.35)))];
  const tall = mood === 'sleepy' ? 9 : 14;
  for (let step = 0; step < 60; step++) {
    const [turn, next] = [step / 60, (step + 1) / 60].map((share) => {
      const angle = share * 4 * Math.PI + 0.6;
      // Over two full turns the reach shrinks from 8 to 3 while the height climbs from 1.8 to 6.8,
      // so the coil rises inwards.
      const reach = 8 - share * 5;
      return [10 + Math.cos(angle) * reach, 9 + Math.sin(angle) * reach, 1.8 + share * 5] as const;
    }) as [readonly [number, number, number], readonly [number, number, number]];
    // The thickness grows from 0.8 at the tail to 2.1, reached at step 19, and the colour changes
    // every four steps.
    rod(turn, next, 0.8 + Math.min(1.3, step / 14), rings[Math.floor(step / 4) % 2] as number);
  }
  rod([10, 10, 7], [10, 11, tall], 2, rings[0] as number);
  sph(10, 13, tall + 1.5, 3.4, rings[0] as number, 4, 2.8);
  both((x) => stud(x(7), tall + 1.4, x(8.6), tall + 3.4, pi(wish.parts.eyes ?? BLACK)));
  if (mood === 'hisses') box(9.5, 16, tall, 10.5, 20, tall + 1, pi('#ff4d6d'));
  wear(kit, wish, { y: 13, top: tall + 3.6, wide: 2.8, neck: tall - 2 });
};
