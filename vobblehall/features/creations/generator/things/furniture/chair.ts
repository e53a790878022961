/*
 * Picks one of four models by the words in the wish and passes kit and wish on to its builder.
 * That builder draws straight into the kit, and a dining chair is what remains when no word
 * matches. The builders share a scheme for colours: one given for a part, such as the legs or
 * pillows, goes before the general and varied ones. Backs stand at low y and fronts at high y.
 * Where boxes overlap, the later one shows, so the order of the calls matters.
 */
import { timber, vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { darker, GOLD, lighter } from '../../tones.ts';
import { vxHas } from '../../words.ts';

/**
 * The order settles texts that match twice: one with both a throne and a stool becomes a throne.
 * The builders are constants declared below, so this may not be called before the module has
 * finished loading.
 */
export const chair: Builder = (kit, wish) => {
  if (vxHas(wish.t, ['throne', 'troon']) >= 0) throne(kit, wish);
  else if (vxHas(wish.t, ['armchair', 'fauteuil']) >= 0) armchair(kit, wish);
  else if (vxHas(wish.t, ['stool', 'bar stool', 'kruk', 'barkruk']) >= 0) stool(kit, wish);
  else diningChair(kit, wish);
};

/**
 * Joins four legs with rungs and puts a round or square seat on them, the latter with an optional
 * back.
 */
const stool: Builder = (kit, wish) => {
  const { pi, box, cyl, both, vary } = kit;
  const shape = vary('round', 'square', 'back');
  // The legs look at the second wish colour and the seat at the first, the other way round from
  // the dining chair.
  const frame = wish.parts.legs ?? vxC(wish, 1, vary('#8b5a2b', '#2a2d35', '#c98d55'));
  const wood = pi(frame, timber(wish, frame));
  const seat = pi(
    wish.parts.pillows ?? wish.parts.seat ?? vxC(wish, 0, vary('#c0392b', '#e0a020', '#3a6df0')),
  );
  both((x) => {
    for (const y of [5, 13]) box(x(5), y, 0, x(7), y + 2, 17, wood);
    box(x(5), 5, 5, x(6), 15, 6, wood);
  });
  // These rungs are higher than the ones at the sides, z 7 against 5, so the two pairs do not meet
  // in the legs.
  for (const y of [5, 14]) box(5, y, 7, 15, y + 1, 8, wood);
  if (shape === 'round') {
    cyl(10, 10, 16, 17, 6, wood);
    cyl(10, 10, 17, 20, 6, seat);
    return;
  }
  box(4, 4, 16, 16, 16, 17, wood);
  box(4, 4, 17, 16, 16, 19, seat);
  if (shape === 'back') box(4, 4, 19, 16, 6, 25, seat);
};

/**
 * Sets a seat between two tall back posts on slanted legs, then fills the space between the posts
 * in one of three ways.
 */
const diningChair: Builder = (kit, wish) => {
  const { pi, box, rod, both, vary } = kit;
  const back = vary('slats', 'solid', 'bars');
  const frame = vxC(wish, 0, vary('#8b5a2b', '#c98d55', '#f4f4f2'));
  const [wood, legs] = [
    pi(frame, timber(wish, frame)),
    pi(wish.parts.legs ?? darker(frame, 0.15), timber(wish, frame)),
  ];
  const seat = pi(
    wish.parts.pillows ?? wish.parts.seat ?? wish.acc ?? vxC(wish, 1, vary('#c0392b', '#3a6df0', '#3dbb5c')),
  );
  both((x) => {
    // The legs spread by 1 in both directions on their way down, from 4.5 under the seat to 3.5
    // near the floor.
    rod([x(4.5), 4.5, 10], [x(3.5), 3.5, 1], 1, legs);
    rod([x(4.5), 15.5, 10], [x(3.5), 16.5, 1], 1, legs);
    box(x(3), 3, 10, x(5), 5, 25, wood);
  });
  box(3, 3, 9, 17, 17, 11, wood);
  // Starts at y 5, where the posts end, so the cushion does not cut into them.
  box(4, 5, 11, 16, 16, 12.5, seat);
  box(3, 3, 22, 17, 5, 26, wood);
  if (back === 'solid') box(4, 4, 14, 16, 6, 24, seat);
  if (back === 'slats') for (const z of [14, 18]) box(4, 3, z, 16, 5, z + 2, wood);
  if (back === 'bars') for (const x of [7, 11]) box(x, 3, 12, x + 2, 5, 23, wood);
};

/**
 * Puts up square blocks, rounds their upper edges with rods, lays lighter cushions on them and
 * finishes with one extra.
 */
const armchair: Builder = (kit, wish) => {
  const { pi, box, rod, sph, both, vary } = kit;
  const comfort = vary('pillow', 'blanket', 'stool');
  const colour = vxC(wish, 0, vary('#e0a020', '#2f8f83', '#e84142'));
  const [body, soft] = [pi(colour, wish.mat ?? 'matte'), pi(lighter(colour, 0.18), wish.mat ?? 'matte')];
  const pillow = pi(wish.parts.pillows ?? wish.parts.seat ?? vxC(wish, 1, '#f3e7c9'));
  const legs = pi(wish.parts.legs ?? '#6b4426', 'wood');
  both((x) => [4, 14].map((y) => rod([x(4), y, 3], [x(3.5), y, 0.5], 1, legs)));
  box(2, 2, 3, 18, 16, 8, body);
  both((x) => {
    // The rod's centre lies at the height where the block below ends, so its upper half forms a
    // round armrest.
    rod([x(3), 4, 12], [x(3), 15, 12], 2, body);
    box(x(1), 3, 4, x(5), 17, 12, body);
  });
  box(5, 5, 8, 15, 17, 11, soft);
  box(3, 1, 8, 17, 6, 22, body);
  rod([5, 3.5, 22], [15, 3.5, 22], 2.5, body);
  box(5, 6, 11, 15, 7, 21, soft);
  if (comfort === 'pillow') sph(10, 9, 14, 3.5, pillow, 1.5, 3);
  if (comfort === 'stool') box(6, 18, 0, 14, 20, 5, pillow);
  if (comfort === 'blanket') {
    // The blanket takes two boxes: this one wraps the top of one arm, the next hangs down its
    // outer side.
    box(13.5, 2, 10, 19.5, 9, 15, pillow);
    box(18, 2, 5, 19.5, 9, 14, pillow);
  }
};

/**
 * Builds a mirrored frame on a stone step with velvet in it, and closes the back with a crest.
 */
const throne: Builder = (kit, wish) => {
  const { pi, box, sph, both, drawing, vary } = kit;
  const crest = vary('crown', 'star', 'heart');
  // Gold as the first wish colour counts as no colour here, so the throne keeps its gold material.
  // Another colour switches it to wood, unless the wish brings its own material.
  const named = wish.cols[0] && wish.cols[0] !== GOLD ? wish.cols[0] : '';
  const gold = pi(named || GOLD, wish.mat ?? (named ? 'wood' : 'gold'));
  const velvet = pi(
    wish.parts.pillows ?? wish.parts.seat ?? vxC(wish, 1, vary('#b3122e', '#6d3fd1', '#1f6b3a')),
  );
  const jewel = pi('#3a6df0', 'metal');
  box(1, 1, 0, 19, 20, 2, pi('#efe8da', 'stone'));
  box(7, 14, 1, 13, 20, 2.6, velvet);
  both((x) => {
    box(x(3), 4, 2, x(6), 7, 9, gold);
    box(x(3), 13, 2, x(6), 16, 12, gold);
    box(x(3), 5, 11, x(6), 16, 13, gold);
    sph(x(4.5), 16, 12.5, 2, gold);
    box(x(3), 3, 9, x(6), 6, 22, gold);
    sph(x(4.5), 4.5, 23, 1.5, jewel);
  });
  box(3, 4, 7, 17, 16, 9, gold);
  // The velvet comes after the gold and is narrower, so a golden edge stays visible around it.
  box(5, 6, 9, 15, 16, 11, velvet);
  box(5, 3, 9, 15, 5, 22, gold);
  box(6, 5, 11, 14, 6, 20, velvet);
  // Ten columns from x 5 reach x 15, the width of the back. Starting at z 21, one below its top,
  // ties the crest to it.
  drawing(CRESTS[crest], 5, 21, [3, 6], { c: gold, j: pi('#e84142', 'metal') });
};

/**
 * The keys have to match the names given to vary in throne. The full bottom row in each picture
 * gives the crest a closed base on the back.
 */
const CRESTS = {
  crown: ['c...cc...c', 'cc.cjjc.cc', 'ccccjjcccc', 'cccccccccc', 'cccccccccc'],
  star: ['....cc....', '..cccccc..', '.cccjjccc.', 'ccccjjcccc', 'cccccccccc'],
  heart: ['.ccc..ccc.', 'cjjjccjjjc', 'ccjjjjjjcc', 'cccjjjjccc', 'cccccccccc'],
};
