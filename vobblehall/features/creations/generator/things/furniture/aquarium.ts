/*
 * Builds a fish tank on a cabinet with two doors. The water is a solid block, and sand, fish,
 * plants and one sight replace parts of it. Later calls cover earlier ones, so the water has to
 * come before everything that is seen in it.
 */
import { timber, vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, GOLD, lighter } from '../../tones.ts';

/**
 * Letters pick a paint from the table given to drawing: a, b and c for the fish, e for their eyes,
 * w for the plants.
 */
const FISH = [
  '..................',
  '...aa.a......bb.b.',
  '..eaaaa.....ebbbb.',
  '...aa.a......bb.b.',
  '.w................',
  '.ww.....cc.c...w..',
  '.w.w...ecccc..ww..',
  '..ww....cc.c...w.w',
  '.ww............ww.',
  '..w............w..',
];

export const aquarium: Builder = (kit, wish) => {
  const { pi, box, sph, drawing, vary } = kit;
  const sight = vary('castle', 'corals', 'treasure');
  const cabinet = wish.parts.base ?? vxC(wish, 0, vary('#5b3a26', '#f4f4f2', '#2f5d62'));
  const [wood, doors] = [
    pi(cabinet, timber(wish, cabinet)),
    pi(lighter(cabinet, 0.14), timber(wish, cabinet)),
  ];
  // A base with a colour of its own leaves the first wish colour free for the frame; otherwise the
  // frame is black.
  const [black, water, sand] = [
    pi((wish.parts.base && wish.cols[0]) ?? BLACK, 'metal'),
    pi('#5fc0f5'),
    pi('#ecd9a0'),
  ];
  // The first wish colour belongs to the cabinet or the frame, so the fish take the others and the
  // accent.
  const fish = [...wish.cols.slice(1), ...(wish.acc ? [wish.acc] : [])];
  const colours = fish.length ? fish : ['#ff7a2a', '#ffd23f', '#ff5fa2'];
  // Fewer than three colours repeat: with two, the third fish gets the first again. The fallback
  // list keeps the length above 0, which the remainder needs.
  const [first, second, third] = [0, 1, 2].map((index) => pi(colours[index % colours.length] as string));
  box(0, 4, 0, 20, 17, 6, wood);
  for (const x of [1, 10.5]) box(x, 16, 1, x + 8.5, 17, 5, doors);
  box(0, 4, 6, 20, 17, 7, black);
  box(0, 4, 7, 20, 17, 20, water);
  box(0, 4, 7, 20, 17, 9, sand);
  drawing(FISH, 1, 9, [16, 17], {
    a: first as number,
    b: second as number,
    c: third as number,
    e: black,
    w: pi('#2f9e4f'),
  });
  // Puts another fish, its eye and a plant on the side at x 19 to 20, which the drawing on y 16 to
  // 17 does not cover.
  box(19, 7, 14, 20, 10, 16, second as number);
  box(19, 10, 14, 20, 11, 16, pi(BLACK));
  box(19, 13, 9, 20, 14, 14, pi('#2f9e4f'));
  if (sight === 'castle')
    drawing(['s.ss.s', 'ssssss', 'ss..ss'], 5, 8, [16, 17], { s: pi('#c9bda6', 'stone') });
  else if (sight === 'corals')
    for (const [x, colour] of [
      [6, '#ff6b8b'],
      [9, '#ff8a3d'],
    ] as const)
      sph(x, 16, 9, 1.5, pi(colour));
  else drawing(['gggg', 'wwww', 'wwww'], 6, 8, [16, 17], { g: pi(GOLD, 'gold'), w: pi('#7a4a2c', 'wood') });
  box(0, 4, 20, 20, 17, 22, black);
};
