/*
 * Turns a short description of a character into a builder, and exports the ready-made characters
 * created that way. The builder draws cape, wings or tail, then limbs, clothes, head and face, and
 * finally calls on headgear, wear and holding. These steps pass no positions between the helpers
 * here: each one uses fixed coordinates around the same body, with its middle at x 10, the torso
 * from z 6 to 12.4 and the head centred on z 17. Moving the body therefore means moving the
 * numbers in the helpers too.
 */
import { type VoxelDescription, vxC } from '../description.ts';
import type { Builder } from '../entry.ts';
import type { VoxelKit } from '../kit.ts';
import { BLACK, darker, GOLD } from '../tones.ts';
import { mentions } from '../words.ts';
import { wear } from './clothes.ts';

/**
 * Each value has its own branch in headgear. A value added here without a branch there would
 * compile, but draw nothing.
 */
type Headgear = 'crown' | 'cone' | 'helmet' | 'toque' | 'cap' | 'scarf' | 'hood' | 'brim' | 'halo' | 'bobble';

interface Person {
  /** The colour of the clothes in each version. */
  clothes: [string, string, string];
  /**
   * Also the fallback for the second colour, which reaches the tail and, darkened, the belt.
   */
  trousers?: string;
  hair?: string;
  hasLongHair?: boolean;
  hasSkirt?: boolean;
  /** Replaces the legs. */
  hasTail?: boolean;
  hasWings?: boolean;
  /**
   * Its presence switches the beard on. The value is only the default colour, as a hair colour in
   * the wish recolours the beard too.
   */
  beard?: string;
  /**
   * A colour here gives the character a cape in every wish; without it, the wish has to mention
   * one.
   */
  cape?: string;
  on?: Headgear;
  /** The colour of the headgear. */
  felt?: string;
  holds?: 'sword' | 'staff' | 'spoon' | 'sack';
}

const SKINS = ['#f2c29b', '#8d5a3b', '#d9a273'] as const;

/**
 * Runs once per character, filling in the default trousers and hair. The function it returns runs
 * per wish and picks the skin and clothes there, so one character can come out in several
 * versions.
 */
export function person({ trousers = '#3b4a6b', hair = '#5b3a26', ...look }: Person): Builder {
  return (kit, wish) => {
    const { pi, box, sph, rod, stud, front, both, vary } = kit;
    const skin = vary(...SKINS);
    const { parts } = wish;
    const colour = parts.clothes ?? vxC(wish, 0, vary(...look.clothes));
    // With a named clothes colour, index 0 of the wish has not been used yet, so the second colour
    // takes it. Otherwise index 0 went to the clothes and this one moves on to index 1.
    const second = vxC(wish, parts.clothes ? 0 : 1, trousers);
    const [cloth, legs] = [pi(colour), pi(parts.trousers ?? second)];
    const [face, strands, shoes] = [pi(skin), pi(parts.hair ?? hair), pi(parts.shoes ?? '#3b2a1e')];

    if (look.cape || mentions(wish.t, 'cape'))
      box(5, 6, 2, 15, 7.6, 13, pi(parts.cape ?? look.cape ?? '#e84142'));
    if (look.hasWings) wings(kit, pi(parts.wings ?? '#ffffff'));
    if (look.hasTail) fishtail(kit, pi(parts.tail ?? second));
    both((x) => {
      if (!look.hasTail) {
        box(x(6.5), 8, 1, x(9.5), 12, 6, legs);
        box(x(6.5), 8, 0, x(9.5), 13, 1.6, shoes);
      }
      rod([x(5.4), 10, 11], [x(4), 11.5, 6.5], 1.4, cloth);
      sph(x(3.8), 12, 5.6, 1.4, face);
    });
    // Six layers of one unit each, widening downwards. The first spans x 6 to 14 at z 6, the last
    // x 3.5 to 16.5 at z 1, where it meets the hem.
    if (look.hasSkirt)
      for (let down = 0; down < 6; down++)
        box(6 - down * 0.5, 8 - down * 0.4, 6 - down, 14 + down * 0.5, 12.4 + down * 0.5, 7 - down, cloth);
    box(6, 8, 6, 14, 12.4, 12.4, cloth);
    // A belt, and the hem of a skirt.
    const belt = pi(look.hasSkirt ? vxC(wish, parts.clothes ? 0 : 1, '#fff4dc') : darker(second, 0.3));
    box(6, 8, 6, 14, 12.6, 7, belt);
    if (look.hasSkirt) box(3, 5.6, 0.6, 17, 15, 1.6, belt);
    sph(10, 10.4, 17, 5.4, face, 4.8, 5);
    // The hair sits further back and higher than the face. It reaches y 13.6 while the face
    // reaches 15.2, which leaves the face showing at the front.
    sph(10, 9, 18.4, 5.8, strands, 4.6, 4.6);
    front(4, 19, 16, 23, strands);
    if (look.hasLongHair) both((x) => rod([x(5), 8.4, 18], [x(5.4), 7.6, 11], 1.7, strands));
    both((x) => stud(x(7), 15.4, x(8.6), 18, pi(parts.eyes ?? BLACK)));
    front(9, 13.4, 11, 14.2, pi('#b3503f'));
    if (look.beard) {
      const beard = pi(parts.hair ?? look.beard);
      sph(10, 13.6, 12.6, 3.6, beard, 2, 2.6);
      front(8, 14.4, 12, 15, beard);
    }
    // Headgear without a colour of its own matches the clothes, as with the wizard and the witch.
    const felt = look.felt ?? colour;
    // A wish that mentions a hat drops the character's own headgear, so a king wished a hat loses
    // his crown.
    if (look.on && !mentions(wish.t, 'hat'))
      headgear(kit, look.on, pi(parts.hat ?? felt, look.on === 'helmet' ? 'metal' : 'matte'), parts);
    // Called for every character, with or without headgear. The neck value is the top of the torso
    // box, so the two belong together.
    wear(kit, wish, { y: 10, top: 21.4, wide: 4.2, neck: 12.4 });
    if (look.holds) holding(kit, look.holds);
  };
}

/**
 * Both ellipsoids stay behind the torso, which starts at y 8: the larger one reaches y 6.6 + 1.2 =
 * 7.8.
 */
function wings({ sph, both }: VoxelKit, feathers: number) {
  both((x) => {
    sph(x(3.6), 6.6, 12, 3.4, feathers, 1.2, 5);
    sph(x(1.8), 6, 15, 1.8, feathers, 1.2, 4);
  });
}

/**
 * The tail is a chain of rods in which each starts where the previous one ends, curving down,
 * forward and to one side. A joint appears in two calls, so move it in both or the tail breaks
 * apart. The two fins sit below and above the tip at z 3.
 */
function fishtail({ rod, sph, cyl, pi }: VoxelKit, scales: number) {
  cyl(10, 10, 0, 1.4, 8, pi('#7fc8f0'));
  rod([10, 10, 7], [10, 11, 3.6], 3.6, scales, 3);
  rod([10, 11, 3.6], [7, 16.4, 2.4], 2.8, scales, 1.4);
  rod([7, 16.4, 2.4], [4, 17.4, 3], 1.2, scales);
  for (const z of [2, 5.6]) sph(2.6, 17.6, z, 2.2, scales, 1.2, 1.6);
}

/**
 * Draws the one kind asked for, centred on x 10 and close to the middle of the hair. The felt
 * argument is a finished paint from pi, whereas crown and eyes are still plain colours that need
 * pi here. The crown colour also serves the halo.
 */
function headgear(
  { pi, sph, cyl, cone, box, front }: VoxelKit,
  on: Headgear,
  felt: number,
  { crown = GOLD, eyes }: VoxelDescription['parts'],
) {
  if (on === 'crown') {
    // The default colour gets the gold finish; a different colour from the wish becomes plain
    // metal.
    const band = pi(crown, crown === GOLD ? 'gold' : 'metal');
    cyl(10, 9.6, 21, 23, 4, band);
    for (const [x, y] of [
      [6.4, 9.6],
      [13.6, 9.6],
      [10, 13],
      [10, 6.2],
    ] as const)
      box(x - 0.7, y - 0.7, 23, x + 0.7, y + 0.7, 25, band);
  }
  if (on === 'cone') {
    cyl(10, 9.6, 20.6, 21.8, 6.6, felt);
    cone(10, 9.6, 21.6, 4.4, 4, felt, 1);
  }
  if (on === 'helmet') {
    // The visor covers the area of the eyes, so an eye colour in the wish goes to the visor
    // instead.
    sph(10, 9.6, 18, 6.4, felt, 5.6, 5.8);
    front(6, 15, 14, 18.6, pi(eyes ?? '#2b3a58', 'metal'));
  }
  if (on === 'halo') cyl(10, 9.6, 24, 25, 5, pi(crown, 'neon'), true);
  if (on === 'brim') {
    cyl(10, 9.6, 20, 21.4, 8, felt);
    cyl(10, 9.6, 21.4, 25, 4.6, felt);
    cyl(10, 9.6, 21.4, 22.4, 5, pi('#3b2a1e'));
  }
  if (on === 'toque') {
    cyl(10, 9.6, 21, 23, 3.8, felt);
    sph(10, 9.6, 24, 5, felt, 4.6, 2);
  }
  if (on === 'cap') {
    cyl(10, 9.6, 20.6, 23.4, 5.2, felt);
    box(6, 13, 20.6, 14, 16.6, 21.6, pi(BLACK));
    box(9, 14, 21.8, 11, 15, 23.2, pi(GOLD, 'gold'));
  }
  if (on === 'scarf') {
    sph(10, 9.4, 19.6, 6, felt, 5, 3.8);
    // An eyepatch.
    front(11, 15.4, 13.6, 18, pi(BLACK));
  }
  if (on === 'hood') {
    sph(10, 9.6, 17.4, 6, felt, 5, 5.4);
    front(6.4, 15.4, 13.6, 18, pi('#f2c29b'));
    // The eyes cover x 7 to 8.6 and 11.6 to 13.2, both within the slot's 6.4 to 13.6.
    for (const x of [7, 11.6]) front(x, 15.8, x + 1.6, 17.6, pi(eyes ?? BLACK));
  }
  // From here on the shapes belong to the bobble hat alone.
  if (on !== 'bobble') return;
  cone(10, 9.6, 21, 4, 4.6, felt, 1.6);
  cyl(10, 9.6, 20.2, 21.6, 5.4, pi('#ffffff'));
  sph(10, 9.6, 25, 1.4, pi('#ffffff'));
}

/**
 * Objects go to the hand on the high x side, which mirrors x 3.8 to 16.2. The sack is the
 * exception in depth: it hangs at y 8, behind the others at y 12 and up.
 */
function holding({ pi, box, sph, rod }: VoxelKit, thing: NonNullable<Person['holds']>) {
  const wood = pi('#6b4426', 'wood');
  if (thing === 'sword') {
    box(15.4, 12, 6, 16.8, 13.4, 17, pi('#d3dae4', 'metal'));
    box(13.8, 12, 6, 18.4, 13.4, 7.2, pi(GOLD, 'gold'));
  }
  if (thing === 'staff') {
    rod([16.4, 12.6, 0.6], [16.4, 12.6, 17], 0.7, wood);
    sph(16.4, 12.6, 18.6, 1.8, pi('#4dfcff', 'neon'));
  }
  if (thing === 'spoon') {
    rod([16.4, 12.6, 4], [16.4, 12.6, 12], 0.7, wood);
    sph(16.4, 12.6, 13, 1.4, wood);
  }
  if (thing === 'sack') sph(16.4, 8, 4, 3.4, pi('#8b5a2b'), 3, 4);
}

/**
 * Leaves out everything optional, so this one shows the default hair and trousers.
 */
export const man = person({ clothes: ['#3a8f6a', '#3a6df0', '#e8803a'] });
export const woman = person({
  clothes: ['#e84a6f', '#8a5cf6', '#2f9ea0'],
  hair: '#7a3f1d',
  hasLongHair: true,
  hasSkirt: true,
});
export const king = person({
  clothes: ['#b3122e', '#5b3fb8', '#1f6b3a'],
  on: 'crown',
  beard: '#c98d55',
  cape: '#6d1fa8',
});
export const queen = person({
  clothes: ['#ff7fb5', '#8a5cf6', '#5fb8e8'],
  on: 'crown',
  hair: '#e8b64a',
  hasLongHair: true,
  hasSkirt: true,
});
export const knight = person({
  clothes: ['#9aa6b8', '#7f8b9c', '#c9a050'],
  trousers: '#5b6678',
  on: 'helmet',
  felt: '#b8c2d0',
  holds: 'sword',
  cape: '#c0392b',
});
export const pirate = person({
  clothes: ['#f4f4f2', '#3a6df0', '#e0a020'],
  trousers: '#2a2d35',
  on: 'scarf',
  felt: '#e03131',
  beard: '#3b2a1e',
  holds: 'sword',
});
export const cowboy = person({
  clothes: ['#c0392b', '#3a6df0', '#e8c06a'],
  trousers: '#3f5f8f',
  on: 'brim',
  felt: '#a0622d',
});
export const wizard = person({
  clothes: ['#4a3fb8', '#1f6b8f', '#7a3fb8'],
  on: 'cone',
  beard: '#f4f4f2',
  hair: '#f4f4f2',
  hasSkirt: true,
  holds: 'staff',
});
export const witch = person({
  clothes: ['#3b2f5b', '#2a2d35', '#1f6b3a'],
  on: 'cone',
  hair: '#e8803a',
  hasLongHair: true,
  hasSkirt: true,
  holds: 'staff',
});
export const astronaut = person({
  clothes: ['#f4f7fa', '#ff9f43', '#c9d6e8'],
  trousers: '#dfe5ec',
  on: 'helmet',
  felt: '#f4f7fa',
});
export const ninja = person({
  clothes: ['#2a2d35', '#8f1d22', '#1d2a5c'],
  trousers: '#23262e',
  on: 'hood',
  holds: 'sword',
});
export const cook = person({
  clothes: ['#f7f7f4', '#ffe8c9', '#dcebf5'],
  on: 'toque',
  felt: '#ffffff',
  holds: 'spoon',
});
export const officer = person({ clothes: ['#2f5fd0', '#1d2a5c', '#4a6f9c'], trousers: '#1d2a44', on: 'cap' });
export const santa = person({
  clothes: ['#d62828', '#1f7a3a', '#8f1d22'],
  trousers: '#b3122e',
  on: 'bobble',
  beard: '#ffffff',
  hair: '#ffffff',
  holds: 'sack',
});
export const angel = person({
  clothes: ['#fbfcff', '#cfe6ff', '#ffe0ec'],
  trousers: '#f4d98a',
  on: 'halo',
  hair: '#e8b64a',
  hasLongHair: true,
  hasSkirt: true,
  hasWings: true,
});
/**
 * The tail replaces the legs, so the trousers colour ends up on the tail unless the wish supplies
 * another.
 */
export const mermaid = person({
  clothes: ['#b06cf0', '#ff7fb5', '#ffb020'],
  trousers: '#22b8a0',
  hair: '#e0502f',
  hasLongHair: true,
  hasTail: true,
});
