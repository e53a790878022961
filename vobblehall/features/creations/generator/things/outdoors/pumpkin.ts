/*
 * Builds a ribbed pumpkin with a stem and what it wears, then prints a glowing face if it is
 * carved.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { darker } from '../../tones.ts';
import { wear } from '../clothes.ts';

const SMILE = [
  '.gg....gg.',
  '.gg....gg.',
  '.gg....gg.',
  '..........',
  'gg......gg',
  '.gggggggg.',
  '..gggggg..',
];

const GRIN = [
  'gg......gg',
  '.gg....gg.',
  '.ggg..ggg.',
  '..........',
  'gg.gggg.gg',
  '.gggggggg.',
  '..g.gg.g..',
];

export const pumpkin: Builder = (kit, wish) => {
  const { pi, rod, vary } = kit;
  const face = vary('plain', 'face', 'scary');
  const colour = vxC(wish, 0, '#f58220');
  const [body, ribs] = [pi(colour), pi(darker(colour, 0.16))];
  // Naming the eyes asks for a face, so even a plain pumpkin is then carved, with SMILE.
  const isCarved = face !== 'plain' || Boolean(wish.parts.eyes);

  kit.solid((x, y, z) => {
    const [dx, dy, dz] = [(x - 10) / 9.8, (y - 10) / 9.8, (z - 7.5) / 7.5];
    // Peaks eight times around the axis, so there are eight lobes, with grooves reaching 0.88 of
    // the full size.
    const rib = Math.abs(Math.cos(4 * Math.atan2(dy, dx)));
    const isPeel = dx * dx + dy * dy + dz * dz <= (0.88 + 0.12 * rib) ** 2;
    // Carving cuts the front off at y 17, where it would otherwise bulge to 19.8, to give the face
    // a flat ground.
    return isPeel && (!isCarved || y < 17) && (rib < 0.35 ? ribs : body);
  });
  const stem = pi(wish.parts.stem ?? vxC(wish, 1, '#4a7a2a'));
  rod([10, 10, 13], [10, 10, 17], 1.6, stem);
  rod([10, 10, 17], [13, 10, 19], 1.2, stem);
  wear(kit, wish, { y: 10, top: 13, wide: 5 });
  if (!isCarved) return;
  kit.print(face === 'scary' ? GRIN : SMILE, 5, 3, { g: pi(wish.parts.eyes ?? '#ffd23f', 'neon') });
};
