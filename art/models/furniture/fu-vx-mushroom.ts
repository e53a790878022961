/*
 * Builds a toadstool to sit on, a small one beside it, and moss round the big stalk. Both
 * toadstools come from one routine that scales their profiles, gills and spots by a radius and a
 * height. The moss and the door are not scaled with them: they are fitted by hand to the big stalk
 * and repeat its offset of -0.04, so moving or resizing that toadstool means changing all three
 * places.
 */
import { inRoom } from '../../kit/furnish.ts';
import { material, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';

const CAP = material('#e23a33', { gloss: 0.4 });
const SPOT = material('#fff8ea');
const STALK = material('#f3e4c4');
const MOSS = material('#6ab03c', { pattern: 'leaf' });

/** A large mushroom as a seat, a small one as a footstool, and a tiny door. */
export default function mushroom(model: Model): void {
  inRoom(model, () => {
    grow(model, 0.42, 0.5, { x: -0.04, z: -0.04 });
    grow(model, 0.15, 0.2, { x: 0.14, z: 0.4 });
    // A step of 2.4 radians is close to the golden angle, so the tufts spread round the stalk
    // without forming rows. The smallest reach, 0.22, is just inside the stalk's foot, whose
    // radius is 0.42 * 0.56 = 0.235.
    for (let tuft = 0; tuft < 22; tuft++) {
      const angle = tuft * 2.4;
      const reach = 0.22 + 0.09 * model.random();
      const place = { x: reach * Math.cos(angle) - 0.04, y: 0.02, z: reach * Math.sin(angle) - 0.04 };
      model.ball(0.05 + 0.03 * model.random(), shaded(MOSS, 0.8 + 0.5 * model.random()), place, 1);
    }
    model.at({ x: -0.04, z: -0.04 }, () => drawDoor(model));
  });
}

function grow(model: Model, radius: number, height: number, place: Placement): void {
  const stalk: FlatPoint[] = [
    [radius * 0.56, 0],
    [radius * 0.6, height * 0.2],
    [radius * 0.45, height * 0.7],
    [radius * 0.5, height],
  ];
  // Pairs of radius and height, from the underside to the top. The first point lies inside the
  // stalk, so no gap shows where they meet, and the last is almost on the axis, which closes the
  // top.
  const cap: FlatPoint[] = [
    [radius * 0.3, height * 0.94],
    [radius * 0.94, height * 0.86],
    [radius * 1.02, height * 0.94],
    [radius * 0.97, height * 1.12],
    [radius * 0.8, height * 1.3],
    [radius * 0.5, height * 1.42],
    [0.001, height * 1.46],
  ];
  model.at(place, () => {
    model.revolve(stalk, STALK, {}, 32);
    model.revolve(cap, CAP, {}, 40);
    for (let gill = 0; gill < 28; gill++)
      model.at({ turn: (gill / 28) * 2 * Math.PI }, () =>
        model.bar(
          [radius * 0.48, height * 0.9, 0],
          [radius * 0.95, height * 0.85, 0],
          0.009,
          shaded(STALK, 0.8),
          5,
        ),
      );
    for (const [ring, spots] of [
      [0.28, 3],
      [0.63, 7],
      [0.9, 9],
    ] as const)
      for (let spot = 0; spot < spots; spot++) {
        const angle = ((spot + ring * 2) / spots) * 2 * Math.PI;
        // Height and lean follow the curve of the cap. Ring 0.28 stays near the top at 1.455 of
        // the height and is almost flat, while ring 0.9 drops to 1.23 and leans by 0.85 radians.
        const y = height * (1.46 - 0.32 * ring ** 3.2);
        const size = radius * (0.1 + 0.06 * model.random());
        const lean = ring ** 2.5 * 1.1;
        model.at({ turn: -angle }, () =>
          model.ball(size, SPOT, { x: radius * ring, y, roll: -lean, scale: [1, 0.3, 1] }, 2),
        );
      }
  });
}

function drawDoor(model: Model): void {
  const wood = material('#8a5630', { pattern: 'plank', size: 0.03 });
  const arch = Array.from({ length: 13 }, (_, step): FlatPoint => {
    const angle = (step / 12) * Math.PI;
    return [0.07 * Math.cos(angle), 0.16 + 0.07 * Math.sin(angle)];
  });
  // The arch runs from right to left, so it carries on from the bottom right corner and the
  // outline does not cross itself.
  const outline: FlatPoint[] = [[-0.07, 0], [0.07, 0], ...arch];
  model.at({ turn: Math.PI / 2 }, () => {
    const frame = outline.map(([x, y]): FlatPoint => [x * 1.28, y * 1.1]);
    model.slab(frame, 0.05, shaded(STALK, 0.6), { z: 0.228 });
    model.slab(outline, 0.05, wood, { z: 0.238 });
    model.ball(0.012, material('#ffcf3f', { gloss: 0.8 }), { x: 0.04, y: 0.11, z: 0.27 }, 1);
  });
}
