/*
 * Adds rooftop equipment to a `Model`, each piece assembled from a few boxes, cylinders or balls.
 * The functions share no state and can be called in any order. Each draws inside `model.at`, so
 * its measurements are relative to `place`, with height 0 as the surface it stands on.
 */
import { CONCRETE, DARK, type Material, material, STEEL } from './material.ts';
import type { Model, Placement } from './model.ts';

/** Equipment of flat roofs. */

export function airConditioner(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([1.7, 1, 1.3], material('#cfd3d4'), { y: 0.15 });
    model.cylinder(0.45, 0.12, DARK, { y: 1.15 }, 12);
    // The grille is centred just beyond the casing's front face at z = 0.65, so it stands out
    // instead of flickering in the same plane.
    model.box([1.5, 0.5, 0.05], material('#8b9194', { pattern: 'siding', size: 0.18 }), { y: 0.4, z: 0.66 });
  });
}

export function vent(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder(0.24, 0.9, STEEL, {}, 8);
    model.cylinder([0.4, 0.3], 0.25, CONCRETE, { y: 0.85 }, 8);
  });
}

export function waterTank(model: Model, place: Placement): void {
  model.at(place, () => {
    for (const x of [-0.75, 0.75]) {
      for (const z of [-0.75, 0.75]) model.box([0.16, 1.5, 0.16], DARK, { x, z });
    }
    // The tank rests on legs 1.5 high and ends at 3.5, where the roof starts; a new leg length
    // must move both.
    model.cylinder(1.15, 2, material('#a9713f', { pattern: 'plank', size: 0.4 }), { y: 1.5 });
    model.cylinder([1.3, 0.05], 0.8, material('#6d4a33'), { y: 3.5 });
  });
}

export function solarPanels(model: Model, count: number, place: Placement): void {
  const cells = material('#23406e', { pattern: 'slab', size: 0.5, gloss: 0.6 });
  model.at(place, () => {
    for (let panel = 0; panel < count; panel++) {
      // The row grows from `place` along x and is not centred: three panels stand at 0, 1.7 and
      // 3.4, with gaps of 0.15. A count of 0 adds nothing.
      model.at({ x: panel * 1.7, y: 0.25, tilt: 0.5 }, () => {
        model.box([1.55, 0.08, 2], STEEL);
        model.box([1.45, 0.02, 1.9], cells, { y: 0.08 });
      });
    }
  });
}

/** The exit of the stairs. */
export function stairHead(model: Model, wall: Material, place: Placement): void {
  model.at(place, () => {
    model.box([2.6, 2.1, 2.2], wall);
    model.box([2.9, 0.2, 2.5], CONCRETE, { y: 2.1 });
    model.box([0.9, 1.6, 0.06], material('#5d6a74'), { x: -0.4, z: 1.12 });
    // The lamp glows through its material alone; no `model.light` is added here, unlike in
    // `streetLamp`.
    const lamp = material('#ffe3b0', { glow: '#ffcf8a', strength: 2 });
    model.box([0.3, 0.2, 0.15], lamp, { x: 0.5, y: 1.6, z: 1.15 });
  });
}

/** A mast with a red warning light for planes. */
export function mast(model: Model, height: number, place: Placement): void {
  model.at(place, () => {
    model.cylinder([0.12, 0.05], height, STEEL, {}, 6);
    model.ball(0.2, material('#d8352a', { glow: '#ff4030', strength: 3.2 }), { y: height }, 1);
  });
}
