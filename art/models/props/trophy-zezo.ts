/*
 * Lays a velvet cushion on the shared stage and builds a crown with eight spikes and a large gem
 * on it. The cushion and its corner balls add the stage height themselves, while the crown gets it
 * through model.at.
 */
import { brilliant } from '../../kit/emblems.ts';
import { ringOf, tintedGlass } from '../../kit/glass.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { stage } from './trophy.ts';

const GOLD = material('#f7b92f', { gloss: 0.95, glow: '#ffab2a', strength: 0.32 });
const VELVET = material('#c9305a');

/** A crown on a cushion. */
export default function crownTrophy(model: Model): void {
  const y = stage(model, '#ffb0d0');
  model.cushion([5, 1.3, 5], VELVET, { y }, 0.6);
  for (const x of [-2.4, 2.4]) for (const z of [-2.4, 2.4]) model.ball(0.34, GOLD, { x, y: y + 0.4, z }, 1);
  // The cushion is 1.3 high, so the crown sinks 0.1 into it.
  model.at({ y: y + 1.2 }, () => {
    model.cylinder([2.1, 2.2], 1.1, GOLD, {}, 32);
    model.ball(1.7, VELVET, { y: 1.3, scale: [1, 0.95, 1] });
    for (const [index, [x, , z]] of ringOf(8, 2.25, 0).entries()) {
      // Spikes lean outwards from radius 2.25 to about 2.81, and the jewels follow at 1.26 times
      // the radius.
      model.bar([x, 0.9, z], [x * 1.25, 3.4, z * 1.25], [0.62, 0.08], GOLD, 8);
      model.ball(
        0.36,
        material(index % 2 ? '#4fd0ff' : '#ff5f8a', {
          gloss: 0.8,
          glow: index % 2 ? '#4fd0ff' : '#ff5f8a',
          strength: 1.5,
        }),
        { x: x * 1.26, y: 3.6, z: z * 1.26 },
        1,
      );
    }
    brilliant(
      model,
      1.2,
      2,
      () => tintedGlass(model, { tint: '#ff7ab0', lit: 0.9, light: ['#ff9ac8', '#ffd0e4'] }),
      { y: 2.7 },
    );
  });
}
