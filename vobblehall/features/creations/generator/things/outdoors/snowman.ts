/*
 * Builds a snowman from two balls, dressed with a hat, scarf, nose, buttons and twig arms,
 * sometimes beside a broom.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK } from '../../tones.ts';

export const snowman: Builder = (kit, wish) => {
  const { pi, sph, rod, box, cyl, cone, stud, both, vary } = kit;
  const arms = vary('up', 'waving', 'broom');
  const [snow, black, twig] = [pi('#f7fbff'), pi(BLACK), pi('#6b4426', 'wood')];
  const hat = pi(wish.parts.hat ?? BLACK);
  // The snow keeps its own white, so the wish's first colour goes to the hat band.
  const band = pi(vxC(wish, 0, vary('#e84142', '#8a5cf6', '#ffd23f')));
  const scarf = pi(wish.parts.scarf ?? wish.acc ?? vxC(wish, 1, vary('#3a6df0', '#3dbb5c', '#ff5fa2')));

  sph(10, 9, 4.5, 6, snow, 6, 5.5);
  sph(10, 10, 14, 5, snow, 5, 5);
  // Covers the joint: the lower ball ends at z 10 and the upper one starts at 9.
  cyl(10, 10, 9, 11, 5, scarf);
  box(11, 13, 4, 14, 16, 10, scarf);
  cyl(10, 10, 18, 19, 6, hat);
  cyl(10, 10, 19, 21, 4, band);
  cyl(10, 10, 21, 26, 4, hat);
  both((x) => {
    stud(x(6.5), 14, x(8.5), 16.5, pi(wish.parts.eyes ?? BLACK));
  });
  // The arms are turned a little, so that both are visible beside the head.
  const left = arms === 'waving' ? 4 : 13;
  // With left at 4 this hand hangs below its shoulder at 7, so only the other one is raised.
  rod([5, 10, 7], [0.8, 14, left], 1, twig, 0.7);
  rod([15, 9, 7], [19, 6, 13], 1, twig, 0.7);
  rod([10, 14, 13.5], [10, 19.5, 12.5], 1.2, pi(wish.parts.nose ?? '#ff8a3d'), 0.6);
  for (const z of [2, 5.5]) stud(8, z, 10, z + 2, black);
  if (arms !== 'broom') return;
  rod([18.5, 11, 0], [18.5, 11, 15], 0.8, twig);
  cone(18.5, 11, 15, 5, 1, pi('#e3b04b'), 1.5);
};
