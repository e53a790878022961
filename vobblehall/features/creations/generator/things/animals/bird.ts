/*
 * Turns a set of feathers and proportions into a bird builder, and lists the birds made with it.
 * The heights of body and head follow from legs and neck, and the remaining parts hang on those
 * two numbers. The pose changes only the wings: even a flying bird keeps its feet on the ground.
 * Clothes come last, fitted to the head.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, lighter } from '../../tones.ts';
import { wear } from '../clothes.ts';

interface Bird {
  /** The colour in each version. */
  feathers: [string, string, string];
  /**
   * When absent, a lighter shade of the chosen feather colour is used, so it follows a wished
   * colour too.
   */
  belly?: string;
  /**
   * Also the default colour of the feet.
   */
  beak?: string;
  /** The length in cells. */
  legs?: number;
  /**
   * Any value but 0 draws a neck and shrinks the head from 5 to 4.
   */
  neck?: number;
  /** The colour of the head, if it is a different one. */
  head?: string;
  crest?: 'comb' | 'tufts' | 'plume';
  tail?: 'short' | 'long' | 'up';
  /** Whether it has large eyes, like an owl. */
  stares?: boolean;
}

/**
 * The defaults are taken out here, so the rest of the look holds only fields that may be
 * undefined.
 */
export function bird({ legs = 2, beak = '#ff9f2a', tail = 'short', neck = 0, ...look }: Bird): Builder {
  return (kit, wish) => {
    const { pi, sph, rod, box, front, stud, both, vary } = kit;
    const pose = vary('stands', 'waves', 'flies');
    const colour = vxC(wish, 0, vary(...look.feathers));
    const belly = pi(vxC(wish, 1, look.belly ?? lighter(colour, 0.6)));
    const [down, wing] = [pi(colour), pi(wish.parts.wings ?? colour)];
    const bill = pi(wish.parts.beak ?? beak);
    const feet = pi(wish.parts.legs ?? beak);
    // Legs 2 and neck 4 give a body at 8 and a head at 20.5.
    const [body, head] = [legs + 6, legs + 14.5 + neck];

    both((x) => {
      box(x(6), 10, 0, x(9), 14.5, 1, feet);
      // With legs 1 the body already reaches down to the feet at z 1, so no shins are needed.
      if (legs > 1) box(x(7), 10, 1, x(8), 11, legs + 2, feet);
    });
    sph(10, 9, body, 5.5, down, 5.5, 6);
    front(7, legs + 1, 13, head - 4, belly);
    if (neck) rod([10, 10.6, body + 3], [10, 10, head], 2.2, down);
    const size = neck ? 4 : 5;
    // A wished first colour wins over the special head colour, so the whole bird takes it.
    sph(10, 10, head, size, look.head && !wish.cols[0] ? pi(look.head) : down, size - 0.5, size - 0.5);
    both((x) => {
      // When waving, the test on x(0) holds on one side only; the other wing stays folded.
      if (pose === 'flies' || (pose === 'waves' && x(0) > 0)) {
        rod([x(5), 9, body + 3], [x(1.5), 8, body + 7], 1.6, wing, 1);
        rod([x(4.5), 9, body + 1], [x(1.5), 8, body + 4], 1.6, wing, 1);
      } else sph(x(4.2), 9, body, 1.8, wing, 4, 4.5);
      if (look.stares) {
        sph(x(7), 13, head + 0.5, 2.8, belly, 1.8);
        stud(x(6), head - 0.5, x(8), head + 1.5, pi(wish.parts.eyes ?? BLACK));
      } else stud(x(6), head, x(7.6), head + 2, pi(wish.parts.eyes ?? BLACK));
    });
    rod([10, 13, head - 1.5], [10, 17, head - 2], 1.6, bill, 1);
    if (tail === 'long') rod([10, 4, body - 1], [10, 1, body - 5], 1.8, wing, 1.2);
    if (tail === 'short') rod([10, 4.5, body - 1], [10, 2, body], 2, wing, 1.2);
    // Three feathers fan out from one root, at x 7.5, 10 and 12.5.
    if (tail === 'up')
      for (const out of [-2.5, 0, 2.5]) rod([10, 5, body], [10 + out, 1.5, body + 6], 1.2, wing);
    const red = pi('#e84142');
    if (look.crest === 'comb') {
      for (const [y, up] of [
        [8, 4.6],
        [10.5, 5.2],
        [13, 4.4],
      ] as const)
        sph(10, y, head + up, 1.3, red);
      // A fourth red ball hangs below the beak.
      sph(10, 15, head - 4, 1.2, red);
    }
    if (look.crest === 'tufts')
      both((x) => rod([x(6.5), 10, head + 3.5], [x(5), 10, head + 6], 1.2, down, 0.7));
    if (look.crest === 'plume') rod([10, 9, head + 4], [10, 6.5, head + 7], 1.2, wing, 0.8);
    wear(kit, wish, { y: 10, top: head + 3.6, wide: 3.6, neck: head - 4 });
  };
}

export const songbird = bird({ feathers: ['#4db8ff', '#e84142', '#ffd23f'] });
export const chicken = bird({
  feathers: ['#f7f5ef', '#c4703a', '#3b3632'],
  legs: 3,
  crest: 'comb',
  tail: 'up',
});
/**
 * Legs 1 sets the body straight on its feet.
 */
export const penguin = bird({ feathers: ['#262a36', '#33507f', '#4a4f5a'], belly: '#f7fbff', legs: 1 });
export const owl = bird({
  feathers: ['#8b5a2b', '#f4f4f2', '#8b919b'],
  belly: '#f1dfc0',
  legs: 1,
  crest: 'tufts',
  stares: true,
});
/**
 * The grey beak colours the feet as well.
 */
export const parrot = bird({
  feathers: ['#e84142', '#3dbb5c', '#3a6df0'],
  belly: '#ffd23f',
  beak: '#4a4f5a',
  tail: 'long',
  crest: 'plume',
});
export const swan = bird({ feathers: ['#f9fbff', '#3b3f48', '#e4e7ec'], neck: 4 });
export const flamingo = bird({
  feathers: ['#ff8fb5', '#ff6f8f', '#ffb0a0'],
  beak: '#f2a0b4',
  legs: 4,
  neck: 2,
});
/**
 * The pale head appears only when no first colour is wished.
 */
export const eagle = bird({
  feathers: ['#6b4426', '#3b2a22', '#8b6a4f'],
  belly: '#8b6a4f',
  head: '#f7f5ef',
  tail: 'long',
});
