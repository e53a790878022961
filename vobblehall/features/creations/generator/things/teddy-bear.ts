/*
 * Builds a seated teddy bear whose default colours change for pandas and polar bears. The wish
 * text and parts settle the colours first, then the body, limbs, head and face are drawn in turn.
 * Clothes come from wear near the end, and the built-in bow and party hat step aside when the wish
 * names something for the same place.
 */
import { vxC } from '../description.ts';
import type { Builder } from '../entry.ts';
import { BLACK, lighter } from '../tones.ts';
import { vxHas } from '../words.ts';
import { wear } from './clothes.ts';

/**
 * Eight columns wide, so drawing it from x 6 centres the heart on the bear's middle at x 10.
 */
const HEART = ['.hh..hh.', 'hhhhhhhh', 'hhhhhhhh', '.hhhhhh.', '..hhhh..', '...hh...'];

export const teddyBear: Builder = (kit, wish) => {
  const { pi, sph, rod, box, cone, front, stud, drawing, both, vary } = kit;
  const pose = vary('bow', 'heart', 'party');
  const own = vary('#a8713f', '#d9a066', '#7a4a2c');
  // vxHas is compared with zero rather than used as a boolean, because a match may itself be 0.
  const isPanda = vxHas(wish.t, ['panda']) >= 0;
  const colour = vxC(wish, 0, isPanda || vxHas(wish.t, ['polar bear', 'ijsbeer']) >= 0 ? '#f7f9fb' : own);
  const [fur, light] = [pi(colour), pi(wish.cols[1] ?? lighter(colour, 0.72))];
  const bow = pi(wish.parts.bow ?? wish.acc ?? '#e84142');
  const [ears, eyes] = [pi(wish.parts.ears ?? (isPanda ? BLACK : colour)), pi(wish.parts.eyes ?? BLACK)];
  // A panda gets black arms and legs whatever the fur colour; other bears use the fur for both.
  const limbs = isPanda ? pi(BLACK) : fur;

  sph(10, 8, 6, 5, fur, 5, 6);
  front(7, 3, 13, 8, light);
  both((x) => {
    rod([x(6), 10, 2.5], [x(4.5), 16.5, 2.5], 2.5, limbs);
    front(x(3), 1, x(6), 4, light);
    // In the heart pose the arms end further forward and closer to the middle, at y 14 instead of
    // 13, to reach towards the heart.
    rod([x(5.5), 8, 9], pose === 'heart' ? [x(5), 14, 5] : [x(3.5), 13, 6], 2, limbs);
  });
  sph(10, 9, 17, 7, fur, 6, 6);
  sph(10, 15, 15, 3, light, 3, 2);
  both((x) => {
    sph(x(4.5), 9, 22.5, 2.5, ears, 2);
    front(x(4), 22, x(6), 24, light);
    stud(x(5.5), 17.5, x(7.5), 20, eyes);
  });
  box(9, 17, 15, 11, 19, 17, pi(wish.parts.nose ?? BLACK));
  // A scarf would share the neck with the bow, so a wished scarf leaves out all of the bow's
  // boxes.
  if (!wish.parts.scarf) {
    both((x) => {
      box(x(4), 14, 7.6, x(7), 16, 13, bow);
      box(x(6.5), 14, 9, x(9), 16, 12, bow);
    });
    box(9, 14, 9, 11, 17, 12, bow);
  }
  if (pose === 'heart') drawing(HEART, 6, 2, [15, 18], { h: pi(wish.parts.heart ?? '#ff4d6d') });
  wear(kit, wish, { y: 9, top: 22, wide: 4.5, neck: 11.5, hasBow: true });
  // The party hat starts at z 22, the same height given to wear as top, so a wished hat or crown
  // suppresses it.
  if (pose === 'party' && !wish.parts.hat && !wish.parts.crown) {
    cone(10, 9, 22, 4, 3, pi('#3a6df0'), 1);
    sph(10, 9, 25.5, 1, pi('#ffd23f'));
  }
};
