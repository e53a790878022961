/*
 * Forms a tub by stretching surfaces between oval rings, then adds water, foam, feet, a pipe and a
 * yellow figure. The rim helper makes every ring, so shell, lining and water keep the same oval
 * shape.
 */
import { inRoom } from '../../kit/furnish.ts';
import { GOLD, material, painted, WHITE } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';

const FOAM = material('#fbfeff');

/** An old tub on lion feet, full of foam. */
export default function bathtub(model: Model): void {
  inRoom(model, () => {
    // Every ring has 32 points and starts at the same angle, so point n of one ring lies opposite
    // point n of the next.
    const rim = (reach: number, y: number): Point[] =>
      Array.from({ length: 32 }, (_, step) => {
        const angle = (step / 32) * 2 * Math.PI;
        return [0.36 * reach * Math.cos(angle), y, 0.78 * reach * Math.sin(angle)];
      });
    const enamel = painted(material('#2f6f8c', { gloss: 0.6 }));
    model.skin([rim(0.62, 0.14), rim(0.86, 0.22), rim(1, 0.6)], enamel);
    // Begins on the ring where the enamel ends, which closes the seam, then goes over the lip and
    // down the inside.
    model.skin([rim(1, 0.6), rim(1.1, 0.62), rim(1.08, 0.66), rim(0.9, 0.62), rim(0.7, 0.3)], WHITE);
    model.skin([rim(0.88, 0.55), rim(0.02, 0.55)], material('#8fdcee', { pattern: 'water', gloss: 0.5 }));
    for (const x of [-0.2, 0.2])
      for (const z of [-0.45, 0.45]) model.ball(0.07, GOLD, { x, y: 0.08, z, scale: [1, 1.3, 1] }, 1);
    for (let bubble = 0; bubble < 40; bubble++) {
      // The 2.4 radian step is close to the golden angle and keeps successive bubbles apart. The
      // square root spreads them evenly over the area instead of crowding the middle, and 0.78
      // holds their centres within the water's 0.88.
      const [angle, reach] = [bubble * 2.4, Math.sqrt(model.random()) * 0.78];
      model.ball(
        0.05 + 0.05 * model.random(),
        FOAM,
        { x: 0.36 * reach * Math.cos(angle), y: 0.59, z: 0.78 * reach * Math.sin(angle) },
        1,
      );
    }
    model.bar([-0.34, 0, 0], [-0.34, 0.86, 0], 0.02, GOLD);
    model.bar([-0.34, 0.86, 0], [-0.16, 0.82, 0], 0.02, GOLD);
    model.ball(0.08, material('#ffd23f'), { x: 0.1, y: 0.68, z: 0.2 });
    model.ball(0.05, material('#ffd23f'), { x: 0.14, y: 0.77, z: 0.2 }, 1);
  });
}
