/*
 * Builds flowers in a vase or a leafy plant in a pot, depending on the words of the wish. Before
 * any shape is drawn, the colours are shared out between pot, leaves and flowers. The value of
 * grown turns the whole plant, shifts the petal colours and, at 1, makes a plant without flowers
 * upright.
 */
import { vxC, vxM, withoutCompanions } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { GOLDEN_ANGLE, lighter } from '../../tones.ts';
import { vxHas } from '../../words.ts';

const LEAVES = '#2f9e4f';

const PETALS = ['#ff5fa2', '#ffd23f', '#e84142', '#8a5cf6', '#ffffff'];

const FLOWERS =
  'flower bloem vase vaas bouquet boeket rose roos tulip tulp daisy madeliefje sunflower zonnebloem lily lelie'.split(
    ' ',
  );

const VASES = ['vase', 'vaas', 'flower pot', 'plant pot', 'bloempot'];

export const plant: Builder = (kit, wish) => {
  const { pi, sph, rod, cyl, cone, vary, R } = kit;
  const grown = vary(0, 1, 2);
  const isUpright = grown === 1;
  const blooms = vxHas(wish.t, FLOWERS) >= 0;
  // In "a blue vase with flowers", the vase is blue.
  const isVase = vxHas(withoutCompanions(wish.t), VASES) >= 0;
  // Becomes undefined for a vase, so that the first colour reaches the pot and not the flowers or
  // leaves.
  const named = isVase ? undefined : wish.cols[0];
  const leaf = wish.parts.leaves ?? (blooms ? LEAVES : (named ?? LEAVES));
  // If flowers or leaves have a colour of their own, the plant's colour is for its pot.
  const rest = (blooms ? wish.parts.flowers : wish.parts.leaves) ? named : undefined;
  // For a red flower, named is red and rest is undefined, so the pot takes the second colour or a
  // varied default.
  const pot =
    wish.parts.pot ??
    wish.parts.vase ??
    (isVase ? wish.cols[0] : rest) ??
    vxC(wish, 1, vary('#d9774a', '#f4f4f2', '#3a6df0'));
  const [green, young, clay] = [pi(leaf), pi(lighter(leaf, 0.22)), pi(pot, vxM(wish))];

  if (blooms) cone(10, 10, 0, 8, 2.5, clay, 4);
  else cone(10, 10, 0, 7, 3, clay, 5);
  cyl(10, 10, blooms ? 8 : 6, blooms ? 9 : 8, blooms ? 3 : 5, clay);
  cyl(10, 10, 7, 8, blooms ? 2 : 4, pi('#4a3423'));
  const stems = blooms ? 9 : 13;
  // Stays undefined if nothing sets a colour, which lets the loop below go through PETALS.
  const flower =
    wish.parts.flowers ?? named ?? (vxHas(wish.t, ['sunflower', 'zonnebloem']) >= 0 ? '#ffd23f' : undefined);
  for (let index = 0; index < stems; index++) {
    const angle = index * GOLDEN_ANGLE + grown;
    // The first stem stands in the middle; the others reach 3, 5 or 7, plus R().
    const reach = index ? 3 + (index % 3) * 2 + R() : 0;
    // Flowers sit lower the further out they are, which rounds the bouquet. Leaves go down 1 per
    // index, from about 23 to 11.
    const z = blooms ? 20 - reach + R() * 2 : 23 - index + R();
    const [x, y] = [10 + Math.cos(angle) * reach, 10 + Math.sin(angle) * reach];
    // An upright plant without flowers needs no stems, since its leaves are rods themselves.
    if (!isUpright || blooms) rod([10, 10, 8], [x, y, z - 1], 0.6, green);
    if (blooms) {
      const petals = pi(flower ?? (PETALS[(index + grown) % PETALS.length] as string));
      sph(x, y, z, 2.2, petals, 2.2, 1.5);
      sph(x, y, z + 1, 0.8, pi(flower === '#ffd23f' ? '#8b5a2b' : '#ffd23f'));
    } else if (isUpright)
      rod(
        [10 + (x - 10) * 0.4, 10 + (y - 10) * 0.4, 7],
        [10 + (x - 10) * 0.6, 10 + (y - 10) * 0.6, z],
        1,
        index % 2 ? green : young,
      );
    else sph(x + Math.cos(angle), y + Math.sin(angle), z, 3, index % 2 ? green : young, 3, 1);
  }
};
