/*
 * Builds a cake of two tiers on a metal plate, with cream, balls around the lower tier and candles
 * or cherries on top. The lower tier fills z 1 to 8 and the upper one 9 to 15; each gets a cream
 * lid, from which drip lets drops run down the side.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import type { VoxelKit } from '../../kit.ts';

const BRIGHT = ['#ff4d4d', '#ffd23f', '#4db8ff', '#ff5fd2', '#3ddc84'];

export const cake: Builder = (kit, wish) => {
  const { pi, sph, box, cyl, vary } = kit;
  const top = vary('candles', 'cherries', 'one candle');
  const sponge = vxC(wish, 0, vary('#ff9ec7', '#7a4a2c', '#f3e7c9'));
  const [dough, cream] = [pi(sponge), pi(wish.parts.frosting ?? vxC(wish, 1, '#ffffff'))];
  const cherry = pi('#e84142');

  cyl(10, 10, 0, 1, 10, pi('#d9dde3', 'metal'));
  cyl(10, 10, 1, 8, 9, dough);
  cyl(10, 10, 4, 5, 9, cream);
  cyl(10, 10, 8, 9, 9, cream);
  drip(kit, 9, 8, cream);
  cyl(10, 10, 9, 15, 6, dough);
  cyl(10, 10, 15, 16, 6, cream);
  drip(kit, 6, 15, cream);
  for (let index = 0; index < 8; index++) {
    const angle = (index + 0.5) * (Math.PI / 4);
    sph(10 + Math.cos(angle) * 7.5, 10 + Math.sin(angle) * 7.5, 10, 1, index % 2 ? cherry : cream);
  }
  // Cherries give a count of 0, so the candle loop is skipped for them.
  const count = { candles: 5, cherries: 0, 'one candle': 1 }[top];
  for (let index = 0; index < count; index++) {
    // Dividing by 5 suits the full ring; a single candle ignores the angle and stands in the
    // centre.
    const angle = (index / 5) * 2 * Math.PI + 0.6;
    const [x, y] = count === 1 ? [10, 10] : [10 + Math.cos(angle) * 3.8, 10 + Math.sin(angle) * 3.8];
    // BRIGHT has five colours, as many as the highest count. More candles would read past its end
    // whenever the wish gives no candle colour.
    const wax = wish.parts.candles ?? (BRIGHT[index] as string);
    box(x - 1, y - 1, 16, x + 1, y + 1, 20, pi(wax));
    box(x - 0.5, y - 0.5, 20, x + 0.5, y + 0.5, 22, pi('#ffb020', 'neon'));
  }
  if (top === 'cherries')
    for (let index = 0; index < 5; index++) {
      const angle = (index / 5) * 2 * Math.PI;
      sph(10 + Math.cos(angle) * 3.8, 10 + Math.sin(angle) * 3.8, 17, 1.5, cherry);
    }
};

/**
 * Hangs 16 drops around a tier of radius r with their tops at z. Their centres lie 0.6 inside the
 * edge, so a drop of radius 0.8 sticks out by 0.2.
 */
function drip({ cyl }: VoxelKit, r: number, z: number, pair: number) {
  for (let index = 0; index < 16; index++) {
    const angle = (index / 16) * 2 * Math.PI;
    const [x, y] = [10 + Math.cos(angle) * (r - 0.6), 10 + Math.sin(angle) * (r - 0.6)];
    // Mixes drops of length 1 and 2: index 0 to 5 give 2, 2, 1, 2, 1, 2.
    cyl(x, y, z - 1 - (index % 3 === 0 ? 1 : index % 2), z, 0.8, pair);
  }
}
