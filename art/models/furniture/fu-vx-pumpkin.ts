/*
 * Builds a pumpkin from twelve overlapping ribs on a ring of leaves, then adds a stalk, a tendril
 * and a glowing face. Nothing is really cut out: the face consists of bright slabs laid on the
 * rind over slightly larger dark ones. Their distances from the axis are matched by hand to the
 * bulge of the ribs, so a change to the rib size calls for new reach values in the face.
 */
import { inRoom } from '../../kit/furnish.ts';
import { material, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const RIND = material('#f57c1c', { gloss: 0.3 });
const INSIDE = material('#ffe56a', { glow: '#ffc23a', strength: 2 });
const STALK = material('#5f8a35');

/** A carved pumpkin on a heap of leaves. */
export default function pumpkin(model: Model): void {
  inRoom(model, () =>
    model.at({ turn: -0.45 }, () => {
      for (let leaf = 0; leaf < 26; leaf++) {
        const [angle, reach] = [leaf * 2.4, 0.3 + 0.11 * model.random()];
        const color = material(model.pick(['#d8572a', '#e89a2c', '#b5482a', '#c9b23a']));
        const place = { x: reach * Math.cos(angle), y: 0.02, z: reach * Math.sin(angle), turn: angle };
        model.ball(0.07, color, { ...place, scale: [1.2, 0.2, 0.7] }, 1);
      }
      // Each rib's centre is 0.2 from the axis and its radial half width is 0.24 * 0.9 = 0.216, so
      // the ribs meet in the middle and reach out to 0.416. The half step puts a groove, not a
      // rib, behind the nose.
      for (let rib = 0; rib < 12; rib++) {
        const angle = ((rib + 0.5) / 12) * 2 * Math.PI;
        const [x, z] = [0.2 * Math.cos(angle), 0.2 * Math.sin(angle)];
        const tone = shaded(RIND, rib % 2 ? 0.94 : 1.06);
        model.ball(0.24, tone, { x, y: 0.33, z, turn: -angle, scale: [0.9, 1.28, 0.58] }, 4);
      }
      model.bar([0, 0.58, 0], [-0.02, 0.72, 0.02], [0.07, 0.045], STALK, 8);
      model.bar([-0.02, 0.72, 0.02], [-0.1, 0.8, 0.05], [0.045, 0.05], STALK, 8);
      // Ten short bars share their end points and form a spiral along x. At 1.3 radians a step it
      // makes about two turns.
      for (let curl = 0; curl < 10; curl++) {
        const at = (step: number) =>
          [
            0.05 + step * 0.022,
            0.64 + 0.03 * Math.sin(step * 1.3),
            -0.06 - 0.035 * Math.cos(step * 1.3),
          ] as const;
        model.bar(at(curl), at(curl + 1), 0.011, STALK, 6);
      }
      drawFace(model);
    }),
  );
}

/** Lit from within. Dark rims make the holes look deep. */
function drawFace(model: Model): void {
  // The rim is scaled about the outline's own origin, so an outline must be drawn around 0, 0 or
  // its rim ends up off centre. The rim sits 0.006 further in, which leaves just its border
  // visible.
  const cut = (outline: readonly FlatPoint[], turn: number, y: number, reach: number) =>
    model.at({ turn: Math.PI / 2 + turn, y }, () => {
      const wide = outline.map(([x, up]): FlatPoint => [x * 1.22, up * 1.22]);
      model.slab(wide, 0.05, shaded(RIND, 0.35), { z: reach - 0.006 });
      model.slab(outline, 0.05, INSIDE, { z: reach });
    });
  const eye = (side: number): FlatPoint[] => [
    [-0.075, -0.05],
    [0.075, -0.05],
    [0.05 * side, 0.07],
  ];
  cut(eye(1), -0.42, 0.45, 0.395);
  cut(eye(-1.4), 0.42, 0.48, 0.385);
  cut(
    [
      [-0.03, -0.02],
      [0.03, -0.02],
      [0, 0.035],
    ],
    0,
    0.37,
    0.415,
  );
  // A crooked grin with teeth, bent around the pumpkin.
  for (let tooth = -4; tooth <= 4; tooth++) {
    const half = tooth % 2 ? 0.05 : 0.026;
    const top = tooth % 2 ? 0.03 : 0.036;
    const part: FlatPoint[] = [
      [-0.031, -half],
      [0.031, -half],
      [0.031, top],
      [-0.031, top],
    ];
    // The squared term lifts the corners and the linear one makes them uneven: the middle is at
    // 0.22, the ends at 0.3 and 0.332. A step of 0.135 radians at reach 0.405 is about 0.055, less
    // than the piece width of 0.062, so the pieces join up.
    cut(part, tooth * 0.135, 0.22 + 0.006 * tooth * tooth + 0.004 * tooth, 0.405);
  }
}
