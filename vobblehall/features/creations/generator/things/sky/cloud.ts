/*
 * Draws a cloud of overlapping balls above a round patch of ground, together with rain, lightning
 * or a sun behind it. The weather that vary picks also decides the cloud's default colour, the
 * second colour and the ground.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';

/** The balls that form a cloud: their positions and radii. */
const PUFFS = [
  [10, 10, 17, 6],
  [5, 10, 15, 4.4],
  [15.4, 10, 15, 4.2],
  [8, 13, 14, 4],
  [13, 13, 14.4, 4],
] as const;

export const cloud: Builder = (kit, wish) => {
  const { pi, box, cyl, sph, drawing, vary } = kit;
  const weather = vary('rain', 'lightning', 'sun');
  const puff = pi(vxC(wish, 0, weather === 'lightning' ? '#aab4c6' : '#fbfdff'));
  const other = vxC(wish, 1, { rain: '#3a9dff', lightning: '#ffe23f', sun: '#ffc21f' }[weather]);
  const light = pi(other, weather === 'lightning' ? 'neon' : 'matte');
  if (weather === 'sun') sph(14.6, 7, 20.4, 4.6, light);
  // Slightly flattened in y and z, so the cloud is wider than it is tall.
  for (const [x, y, z, r] of PUFFS) sph(x, y, z, r, puff, r * 0.9, r * 0.85);
  cyl(10, 10, 0, 1, 7, pi(weather === 'rain' ? '#9fd4f7' : '#8fd46a'));
  if (weather === 'lightning') drawing(BOLT, 7, 1, [11, 13], { l: light });
  else if (weather === 'rain')
    for (const [x, y, z] of [
      [5, 11, 7],
      [8, 14, 4],
      [11, 12, 7],
      [14, 14, 5],
      [15, 9, 2],
      [11, 7, 3],
      [6, 8, 2],
    ] as const)
      box(x, y, z, x + 1, y + 1, z + 2.6, light);
};

/**
 * The letter l matches the key passed to drawing; the dots have no paint there. Standing below the
 * builder is fine, because the builder reads it only when called, after the module has loaded.
 */
const BOLT = [
  '...lll',
  '..lll.',
  '..lll.',
  '.lll..',
  'llllll',
  '..lll.',
  '..ll..',
  '.ll...',
  '.l....',
  'l.....',
];
