import { slot } from '../../core/slot.ts';
import { drawDistrictNames } from './district-names.ts';
import { drawGround } from './ground.ts';
import { drawLand } from './land.ts';
import { drawMarks } from './marks.ts';
import { drawOwnerNames } from './owner-names.ts';
import { drawStanding } from './standing-order.ts';
import type { View } from './view.ts';

/*
 * The main map, from the ground to the sky. A feature draws in the layer that waits for it:
 *
 *     UPRIGHT.v4Birds.after('birds', (surface, view) => …);
 */

/** Draws one layer of a frame. */
export type Layer = (surface: CanvasRenderingContext2D, view: View) => void;

/**
 * The ground turns with the map: drawn in world pixels of the unturned one. From afar it is kept as a picture, so these
 * layers depend on the city and its light alone.
 */
export const GROUND = {
  land: slot<Layer>(drawLand),
  v4Ocean: open(),
  v4Highway: open(),
  plots: slot<Layer>((surface, { plots }) => drawGround(surface, plots)),
};

/** What lies on the ground and changes by itself, drawn in the same way. */
export const ON_THE_GROUND = {
  riverRefl: open(),
  marks: slot<Layer>(drawMarks),
  v3Ground: open(),
  v4Waves: open(),
  railTrack: open(),
};

/** What stands or moves is seen from the same side on every turn: drawn at the world pixels that `GP` gives. */
export const UPRIGHT = {
  v4HwCars: open(),
  v4HwSigns: open(),

  // These move on by a step and hand over, with `addP`, what is sorted in among the buildings.
  people: open(),
  cars: open(),
  diners: open(),
  v4Boats: open(),
  railAll: open(),
  standing: slot<Layer>(drawStanding),

  districtNames: slot<Layer>(drawDistrictNames),
  ownerNames: slot<Layer>(drawOwnerNames),
  v5Jets: open(),
  v4Plane: open(),
  v4Birds: open(),
  v4Fireworks: open(),
  v4Labels: open(),
  v3World: open(),
  v6Over: open(),
  dOver: open(),
  tcOver: open(),
  earnOver: open(),
  canalOver: open(),
  lmOver: open(),
  parcelOver: open(),
  netOver: open(),
};

/** What lies over every map, in CSS pixels of the screen. */
export const SKY = {
  skyLayer: open(),
};

/** What lies over the main map alone, in CSS pixels of the screen. */
export const WEATHER = {
  weatherLayer: open(),
};

/** The other worlds' maps by their number, drawn in world pixels under the same sky. */
export const WORLDS = new Map<number, Layer>();

function open() {
  return slot<Layer>(() => {});
}
