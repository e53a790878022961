/*
 * Turns a look into a builder for a four-legged animal that stands at z 0 and faces high y. The
 * returned function settles pose and colours, derives the heights of body and head from legs and
 * neck, and draws from the body outwards. Coat, ears, horns and tail go to helpers that take the
 * same kit and those heights. Order counts: repaint picks cells by colour number, so each repaint
 * follows the parts it is meant for.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import type { VoxelKit } from '../../kit.ts';
import { BLACK, darker } from '../../tones.ts';
import { mentions } from '../../words.ts';
import { wear } from '../clothes.ts';
import { BANDS } from '../sky/rainbow.ts';

interface Beast {
  /** The colour in each version. */
  furs: [string, string, string];
  /** The colour of patches, snout and mane. */
  second: string;
  /** Lengths in cells. */
  legs: number;
  /**
   * Extra height of the head over the body; it may be negative, which sinks the head towards the
   * back.
   */
  neck: number;
  /**
   * Half the width of the body. The legs and the seat are placed from it too.
   */
  stout?: number;
  /** The colour of the snout, if it isn't the second one. */
  snout?: (fur: string) => string;
  /**
   * 'huge' also leaves out the snout and nostrils, so it belongs with the 'tusks' horns, which
   * bring a trunk.
   */
  ears: 'up' | 'long' | 'aside' | 'round' | 'huge';
  /**
   * 'hair' takes the second colour and the others the fur colour; the tip of 'tuft' is drawn in
   * the mane colour.
   */
  tail: 'hair' | 'thin' | 'curl' | 'brush' | 'tuft' | 'bob' | 'bushy';
  coat?: 'patches' | 'stripes' | 'wool';
  mane?: 'crest' | 'ring';
  horns?: 'two' | 'one' | 'antlers' | 'knobs' | 'tusks';
  hasHooves?: boolean;
  hasHumps?: boolean;
}

export function beast(look: Beast): Builder {
  return (kit, wish) => {
    const { pi, sph, rod, box, front, stud, both, vary } = kit;
    const pose = vary('stands', 'walks', 'looks up');
    const colour = vxC(wish, 0, vary(...look.furs));
    const second = vxC(wish, 1, look.second);
    const [fur, snout, black] = [pi(colour), pi(look.snout?.(colour) ?? second), pi(BLACK)];
    const { legs, neck, stout = 4.5 } = look;
    const body = legs + 3.5;
    // With legs 7 and neck 3 the body centre is at 10.5 and the head at 18, or 19 when looking up.
    // Everything on the head is placed relative to this.
    const head = body + 4.5 + neck + (pose === 'looks up' ? 1 : 0);
    const paws = wish.parts.legs ? pi(wish.parts.legs) : fur;
    const hooves = look.hasHooves ? pi(darker(colour, 0.6)) : paws;
    // Also used for the tip of a tufted tail, so a wish for the mane colours that tip even on an
    // animal without a mane.
    const hair = pi(wish.parts.mane ?? second);

    sph(10, 7.5, body, stout, fur, 6.5, 4);
    both((x) => {
      for (const y of [4, 11]) {
        // Comparing side with front or back moves diagonal legs together: on the side where x(0) >
        // 0 the front leg steps 1.5 forward and the hind leg 1 back, and on the other side it is
        // the reverse.
        const step = pose === 'walks' ? (x(0) > 0 === y > 8 ? 1.5 : -1) : 0;
        // Already mirrored, so the box below adds plain offsets to it and must not pass them
        // through x again. A stout of 4 gives 7.6 on the unmirrored side.
        const side = x(11.6 - stout);
        rod([side, y, body - 1], [side, y + step, 1.5], 1.5, paws);
        box(side - 1.5, y + step - 1.5, 0, side + 1.5, y + step + 1.5, 1.5, hooves);
      }
    });
    if (look.hasHumps) for (const y of [4.6, 9]) sph(10, y, body + 5, 3, pi(second), 2.2, 4);
    rod([10, 11, body + 1], [10, 12.5, head], 3, fur);
    // The coat follows the body, legs and neck but precedes the head, which is drawn afterwards in
    // plain fur.
    if (look.coat) coat[look.coat](kit, fur, pi(second), body);
    // The ring is thin from front to back and reaches y 15.5, while the head drawn next reaches y
    // 17, so the face stands out of it.
    if (look.mane === 'ring') sph(10, 12.5, head, 7.5, hair, 3, 7);
    sph(10, 13, head, 5, fur, 4, 4.5);
    if (look.ears !== 'huge') {
      sph(10, 16.5, head - 2, 3, snout, 3, 2);
      both((x) => front(x(7.5), head - 2, x(9), head - 1, pi(wish.parts.nose ?? BLACK)));
    }
    both((x) => stud(x(6), head, x(8), head + 3, wish.parts.eyes ? pi(wish.parts.eyes) : black));
    drawEars(kit, look.ears, head, pi(wish.parts.ears ?? colour), snout);
    if (look.mane === 'crest') {
      rod([10, 7.5, body + 3], [10, 9, head + 3], 2, hair);
      rod([10, 9.5, head + 3.6], [10, 15, head + 4], 2, hair, 1.5);
    }
    if (look.horns) drawHorns(kit, look.horns, head, pi(wish.parts.horns ?? '#f3e7c9'), fur);
    drawTail(kit, look.tail, body, pi(wish.parts.tail ?? (look.tail === 'hair' ? second : colour)), hair);
    // Runs after the tail so that a tuft in the mane colour is included. The bands run diagonally,
    // two steps of y + z each: a sum of 30 or 31 gives band 15, wrapped round by the number of
    // bands.
    if (look.mane && mentions(wish.t, 'rainbow'))
      kit.repaint(hair, (_x, y, z) => pi(BANDS[Math.floor((y + z) / 2) % BANDS.length] as string));
    if (mentions(wish.t, 'seat')) {
      const leather = pi(wish.parts.seat ?? '#8b5a2b');
      // The seat is 0.4 wider than the body on each side and ends one cell above its back, so it
      // wraps round it instead of vanishing inside.
      box(9.6 - stout, 5, body, 10.4 + stout, 8, body + 5, leather);
    }
    wear(kit, wish, { y: 12.5, top: head + 3.6, wide: 3.6, neck: head - 4 });
  };
}

/**
 * Called through one lookup with the same arguments, so the order of the parameters must stay the
 * same in each entry, even where one goes unused.
 */
const coat = {
  // Each spot is a ball given by x, y, z and radius. Its z hangs on the body, so the pattern
  // follows the length of the legs.
  patches({ repaint }: VoxelKit, fur: number, other: number, body: number) {
    const spots = [
      [5, 5, body + 1, 3],
      [15, 9, body + 2, 3.2],
      [14, 3, body - 1, 2.4],
      [6, 11, body + 3, 2.6],
      [10, 6, body + 5, 2.6],
      [13, 13, body + 5, 2],
    ] as const;
    repaint(fur, (x, y, z) => spots.some(([a, b, c, r]) => Math.hypot(x - a, y - b, z - c) < r) && other);
  },
  stripes({ repaint }: VoxelKit, fur: number, other: number) {
    // Stripes repeat every 3 cells of y and slant with height. At z 10, y 4 gives 1 and is
    // striped, while y 5 gives 2 and is not. The lowest cells stay plain.
    repaint(fur, (_, y, z) => (y + z * 0.3) % 3 < 1.1 && z > 2 && other);
  },
  // Adds bumps in the fur colour along both flanks and the back instead of repainting anything.
  wool({ sph, both }: VoxelKit, fur: number, _: number, body: number) {
    for (const y of [3, 6.5, 10])
      for (const z of [body - 1, body + 2]) both((x) => sph(x(6), y, z, 2.2, fur));
    for (const y of [3, 7, 11]) sph(10, y, body + 4, 2.5, fur);
  },
};

function drawEars(
  { box, rod, sph, both }: VoxelKit,
  kind: Beast['ears'],
  head: number,
  fur: number,
  inner: number,
) {
  both((x) => {
    if (kind === 'up') {
      box(x(5), 11.5, head + 3.5, x(8), 13.5, head + 5, fur);
      box(x(5.5), 11.5, head + 5, x(7), 13.5, head + 6.5, fur);
    }
    if (kind === 'long') {
      rod([x(7.5), 12.5, head + 4], [x(6.5), 12, head + 9], 1.5, fur);
      box(x(6), 13, head + 5, x(7.5), 14, head + 9, inner);
    }
    if (kind === 'aside') rod([x(5.5), 12, head + 1.6], [x(2.6), 12, head + 0.6], 1.2, fur);
    if (kind === 'round') {
      sph(x(5), 12, head + 4.5, 2.6, fur, 1);
      box(x(4), 13, head + 4, x(6), 14, head + 6, inner);
    }
    if (kind === 'huge') {
      sph(x(3.5), 11.5, head, 3.5, fur, 1, 5);
      sph(x(3.5), 12.4, head, 2.4, inner, 0.8, 3.6);
    }
  });
}

function drawHorns(
  { box, rod, both }: VoxelKit,
  kind: NonNullable<Beast['horns']>,
  head: number,
  horn: number,
  fur: number,
) {
  // Stands on the middle line, so it is drawn once, outside the mirrored part.
  if (kind === 'one') rod([10, 15, head + 4], [10, 17.5, head + 9], 1, horn, 0.6);
  both((x) => {
    if (kind === 'two') {
      rod([x(7), 13, head + 4], [x(4.5), 13, head + 5], 1, horn);
      rod([x(4.5), 13, head + 5], [x(4), 13.5, head + 7], 0.8, horn);
    }
    if (kind === 'antlers') {
      rod([x(8), 12.5, head + 4], [x(5), 12, head + 9], 0.8, horn);
      rod([x(6.5), 12.5, head + 6], [x(8), 13.5, head + 9], 0.7, horn);
      rod([x(6), 12.5, head + 7], [x(3), 12.5, head + 8], 0.7, horn);
    }
    if (kind === 'knobs') box(x(7), 12.5, head + 4, x(8), 13.5, head + 6.5, horn);
    if (kind === 'tusks') rod([x(7.5), 16, head - 2.5], [x(6.5), 18.5, head - 4], 0.8, horn);
  });
  if (kind !== 'tusks') return;
  // The trunk, the only part that uses fur. With the head at 14 it bends at z 9 and ends at z 6.
  rod([10, 16, head - 1], [10, 18, head - 5], 1.8, fur, 1.4);
  rod([10, 18, head - 5], [10, 18.4, head - 8], 1.3, fur);
}

function drawTail({ rod, sph }: VoxelKit, kind: Beast['tail'], body: number, tail: number, hair: number) {
  // The shared root of the thin, curled and tufted tails, at the back of the body where y is low.
  const from = [10, 1.6, body + 1.5] as const;
  if (kind === 'hair') rod([10, 1.8, body + 2], [11.5, 1, body - 4], 1.3, tail, 1);
  if (kind === 'thin') rod(from, [12, 1, body - 3], 0.7, tail);
  if (kind === 'curl') {
    rod(from, [12, 0.8, body + 2.5], 0.6, tail);
    rod([12, 0.8, body + 2.5], [11, 0.8, body + 4], 0.6, tail);
  }
  if (kind === 'brush') rod([10, 2, body + 1], [14, 1.8, body + 5], 1.2, tail, 2);
  if (kind === 'bushy') {
    rod([10, 2.5, body], [10, 1.8, body + 5], 1.8, tail, 2.6);
    rod([10, 1.8, body + 5], [10, 3.4, body + 9.5], 2.6, tail, 2);
  }
  if (kind === 'bob') sph(10, 1.4, body + 1.5, 1.6, tail);
  if (kind !== 'tuft') return;
  rod(from, [14, 1.4, body + 3], 0.7, tail);
  sph(14, 1.6, body + 4.5, 1.5, hair);
}
