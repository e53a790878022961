/*
 * Makes the builders for eight public buildings from one shared plan. Each building gives only its
 * wall colours, trim, sign and door type, and civic returns a function that draws it for a kit and
 * a wish. That function stacks the floors, adds a projecting middle part with sign and door, and
 * then decorates the yard. A change inside it therefore affects all eight.
 */
import { vxC, vxM } from '../description.ts';
import type { Builder } from '../entry.ts';
import { darker, PAVING } from '../tones.ts';
import { bush, flagOn } from './grounds.ts';
import { block, glazing, inset, type Plan, parapet, windows } from './parts.ts';

interface Civic {
  /**
   * Alternatives for when the wish names no colour.
   */
  walls: [string, string, string];
  trim: string;
  /** The picture above the door, with a letter for each colour. */
  sign: string[];
  /**
   * Colours by the letters in the sign. The letter s is special, as a sign colour in the wish
   * replaces it. The dots have no entry.
   */
  colours: Record<string, string>;
  hasGates?: boolean;
}

/** Builds public buildings, which differ by the sign above their door. */
export function civic({ walls, trim, sign, colours, hasGates }: Civic): Builder {
  return (kit, wish) => {
    const { pi, box, drawing, both, X, Y, Z, vary } = kit;
    const yard = vary('flag', 'tower', 'garden');
    const colour = vxC(wish, 0, vary(...walls));
    const [wall, edge] = [pi(colour, vxM(wish)), pi(vxC(wish, 1, trim))];
    const roof = wish.roof ? pi(wish.roof) : edge;
    // A floor takes 5, and 14 are kept for what stands on the roof. With Z 40 at most five floors
    // fit. On a very low plot the limit falls to 0 or less, and the outer maximum still gives one
    // floor.
    const floors = Math.max(1, Math.min(wish.floors || (wish.big ? 3 : 2), Math.floor((Z - 14) / 5)));
    // Leaves 5 rows in front, of which the middle part takes 2 and the path and bushes use the
    // rest.
    const plan: Plan = [1, 2, X - 1, Y - 5];
    const [x0, , x1, y1] = plan;
    const middle = X / 2;
    // Two floors give 12, with windows at 3 to 6 and 8 to 11 and a band right above each row.
    const top = 2 + floors * 5;
    box(0, 0, 0, X, Y, 1, pi(PAVING, 'stone'));
    block(kit, plan, 1, top, wall);
    block(kit, plan, 1, 2, pi(darker(colour, 0.3), 'stone'));
    for (let floor = 0; floor < floors; floor++) {
      windows(kit, plan, 3 + floor * 5, 6 + floor * 5, { every: 3, ...glazing(kit, wish) });
      block(kit, inset(plan, -0.4), 6 + floor * 5, 7 + floor * 5, edge);
    }
    block(kit, inset(plan, -0.4), top, top + 1, roof);
    parapet(kit, plan, top + 1, roof);
    // The middle part stands out, and has the sign.
    const wide = 4;
    // Eight wide and 3 higher than the rest, which makes room for the sign.
    const front: Plan = [middle - wide, y1 - 2, middle + wide, y1 + 2];
    block(kit, front, 1, top + 3, wall);
    block(kit, inset(front, -0.4), top + 3, top + 4, roof);
    const pairs = Object.fromEntries(
      Object.entries(colours).map(([letter, own]) => [
        letter,
        pi(letter === 's' ? (wish.parts.sign ?? own) : own),
      ]),
    );
    // The signs are six cells wide and high. Starting 3 left of the middle and 3 below the top
    // centres them and ends them where the roof of this part begins.
    drawing(sign, middle - 3, top - 3, [y1 + 2, y1 + 2.6], pairs);
    const door = pi(wish.parts.door ?? '#7a4a2c', hasGates ? 'metal' : 'wood');
    // Gates fill the full six cells and get two light strips. An ordinary door is two wide in a
    // white frame, sticks out slightly further than that frame and has a stone path to the edge.
    if (hasGates) {
      box(middle - 3, y1 + 1, 1, middle + 3, y1 + 2.4, 6, door);
      for (const z of [2, 4]) box(middle - 3, y1 + 2, z, middle + 3, y1 + 2.6, z + 0.6, pi('#f4f4f2'));
    } else {
      box(middle - 2, y1 + 1, 1, middle + 2, y1 + 2.4, 6, pi('#fbfaf6'));
      box(middle - 1, y1 + 1, 1, middle + 1, y1 + 2.6, 5, door);
      box(middle - 3, y1 + 2, 0, middle + 3, Y, 1, pi('#e9e0cd', 'stone'));
    }
    if (yard === 'flag') flagOn(kit, x0 + 1, 4, top + 2, wish.parts.flag ?? trim);
    if (yard === 'tower') {
      block(kit, [x1 - 5, 3, x1 - 1, 7], top, top + 6, wall);
      // The tower roof overhangs by 0.4, written out here instead of using inset.
      block(kit, [x1 - 5.4, 2.6, x1 - 0.6, 7.4], top + 6, top + 7, roof);
    }
    if (yard === 'garden') box(x0, Y - 2, 1, x0 + 3, Y - 1, 2, pi('#8b5a2b', 'wood'));
    both((x) => bush(kit, x(1.6), Y - 1.6, 1, 1.4));
  };
}

/**
 * The signs have to stay above the builders below, which read them as soon as the module loads.
 */
const CLOCK = ['.ssss.', 'sskkss', 'sskkks', 'ssssss', 'ssssss', '.ssss.'];
const CROSS = ['..ss..', '..ss..', 'ssssss', 'ssssss', '..ss..', '..ss..'];
/**
 * The capital S is a key of its own, so a sign colour in the wish changes s and leaves S as it is.
 */
const BOOK = ['......', 'ww..ww', 'wwwwww', 'wwsSww', 'wwsSww', '.wsSw.'];
const SHIELD = ['ssssss', 'ssggss', 'sggggs', 'ssggss', '.ssss.', '..ss..'];
const FLAME = ['..s...', '..ss..', '.ssss.', 'ssggss', 'sgggss', '.sgss.'];
const FILM = ['kwkwkw', 'ssssss', 'ssgsss', 'ssggss', 'ssgsss', 'kwkwkw'];
const WEIGHT = ['......', 's....s', 'ssssss', 'ssssss', 's....s', '......'];

export const school = civic({
  walls: ['#d9774a', '#f0c25a', '#b5523b'],
  trim: '#fbfaf6',
  sign: CLOCK,
  colours: { s: '#ffffff', k: '#1b1c20' },
});
export const hospital = civic({
  walls: ['#f7fbff', '#dcebf5', '#f1e3cf'],
  trim: '#5fb8c9',
  sign: CROSS,
  colours: { s: '#e03131' },
});
export const library = civic({
  walls: ['#e3cfa8', '#b5674a', '#cfd8e0'],
  trim: '#6b4426',
  sign: BOOK,
  colours: { w: '#ffffff', s: '#3a6df0', S: '#3a6df0' },
});
export const policeStation = civic({
  walls: ['#e4e7ec', '#c9d6e8', '#d9cdb4'],
  trim: '#2f5fd0',
  sign: SHIELD,
  colours: { s: '#2f5fd0', g: '#ffc21f' },
});
/**
 * The gates take the place of the framed door and also of the stone path.
 */
export const fireStation = civic({
  walls: ['#c93a2b', '#b5523b', '#e8623a'],
  trim: '#f4f4f2',
  sign: FLAME,
  colours: { s: '#ff8a1f', g: '#ffe08a' },
  hasGates: true,
});
export const trainStation = civic({
  walls: ['#e8b878', '#b5674a', '#d9cdb4'],
  trim: '#4f7a6a',
  sign: CLOCK,
  colours: { s: '#ffffff', k: '#1b1c20' },
});
/**
 * FILM uses four letters, and a sign colour in the wish changes only the red, not the black and
 * white edge.
 */
export const cinema = civic({
  walls: ['#7a3fb8', '#2a2d55', '#b3122e'],
  trim: '#ffc21f',
  sign: FILM,
  colours: { s: '#e03131', g: '#ffe08a', k: '#1b1c20', w: '#ffffff' },
});
/**
 * WEIGHT consists of s alone, so a sign colour in the wish recolours the whole picture.
 */
export const gym = civic({
  walls: ['#4a4f5a', '#3f8fd0', '#f4f4f2'],
  trim: '#ff8a1f',
  sign: WEIGHT,
  colours: { s: '#ffffff' },
});
