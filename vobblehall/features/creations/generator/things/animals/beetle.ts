/*
 * Makes one round insect builder that a flag turns into a ladybird or a bee. Both share the ground
 * disc, legs, body, head and feelers. The body is repainted before the wings and head are added,
 * so the pattern is settled on the bare shell first.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK } from '../../tones.ts';

function beetle(flies: boolean): Builder {
  return (kit, wish) => {
    const { pi, sph, rod, cyl, both, stud, repaint, vary } = kit;
    const sits = vary('leaf', 'flower', 'stone');
    const colour = vxC(wish, 0, flies ? '#ffc21f' : vary('#e03131', '#ff8a1f', '#ffd23f'));
    const [body, black] = [pi(colour), pi(wish.parts.spots ?? vxC(wish, 1, BLACK))];
    const ground = { leaf: '#3dbb5c', flower: '#ff9ec7', stone: '#9aa1ad' }[sits];
    cyl(10, 10, 0, 1, 9.6, pi(ground));
    both((x) => {
      for (const y of [6, 9.5, 13]) rod([x(6), y, 4], [x(2.6), y, 1.4], 0.8, pi(BLACK));
    });
    sph(10, 8.6, 6.4, 6, body, 7, 5.4);
    if (flies) {
      // Bands run across the body, 2.4 cells each: y 5 gives 2 and is dark, y 8 gives 3 and stays
      // plain.
      repaint(body, (_, y) => Math.floor((y + 1) / 2.4) % 2 === 0 && black);
      const wing = pi(wish.parts.wings ?? '#e6f6ff');
      both((x) => sph(x(3.6), 7, 12.6, 3.6, wing, 3, 1.2));
    } else
      repaint(body, (x, y, z) => {
        // Distance from the middle line, so three listed spots show up as six.
        const out = Math.abs(x - 10);
        const spots = [
          [3, 5, 10],
          [5, 9, 7],
          [2.8, 11, 10.6],
        ] as const;
        return (out < 0.6 || spots.some(([a, b, c]) => Math.hypot(out - a, y - b, z - c) < 1.6)) && black;
      });
    sph(10, 15, 6.4, 3.6, pi(BLACK), 3, 3.4);
    both((x) => {
      stud(x(7.2), 6, x(9), 8.4, pi(wish.parts.eyes ?? '#ffffff'));
      rod([x(8.6), 15.6, 9], [x(6.6), 17, 13], 0.7, pi(BLACK));
    });
  };
}

export const ladybird = beetle(false);
export const bee = beetle(true);
