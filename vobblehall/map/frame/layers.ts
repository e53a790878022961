import { slot } from '../../core/slot.ts';
import { drawStanding } from '../buildings/standing-order.ts';
import type { StaticObject } from '../buildings/static-objects.ts';
import { drawGround } from '../ground/ground.ts';
import { drawLand } from '../ground/land.ts';
import { drawClanNames, drawDistrictNames } from '../labels/district-names.ts';
import { drawMarks } from '../labels/marks.ts';
import { drawFriendNames, drawOwnerNames, drawOwnName } from '../labels/owner-names.ts';
import type { Weather } from '../light/environment.ts';
import type { Light } from '../light/light.ts';
import type { View } from '../view/view.ts';
import { drawCloudShadows } from './cloud-shadows.ts';
import { blurEdges } from './edge-blur.ts';

/*
 * The layers of the main map, from the ground to the sky. Features draw in the layer that fits:
 *
 *     UPRIGHT.v4Birds.after('birds', (surface, view) => …);
 */

export type Layer = (surface: CanvasRenderingContext2D, view: View) => void;

/** Drawn on the unrotated ground, and cached. So these layers may only depend on the city and its light. */
export const GROUND = {
  land: slot<Layer>(drawLand),
  /** The sea and the beach outside of the city. */
  v4Ocean: open(),
  v4Highway: open(),
  plots: slot<Layer>(drawGround),
};

/** Also drawn on the unrotated ground, but in every frame. */
export const ON_THE_GROUND = {
  /** Reflections of buildings in the river. Empty with low graphics. */
  riverRefl: open(),
  /** The information about plots that the player has chosen to see, such as their value. */
  v3Ground: open(),
  marks: slot<Layer>(drawMarks),
  v4Waves: open(),
};

/** Cars and gantries of the highway. Upright, but drawn with the ground, as there are no buildings near them. */
export const HIGHWAY = {
  v4HwCars: open(),
  v4HwSigns: open(),
};

/** Drawn at world pixels from `GP`, as upright objects look the same after rotation. */
export const UPRIGHT = {
  // These layers move their objects, and pass them to `addP`, which sorts them among the buildings.
  people: open(),
  cars: open(),
  /** Guests in front of restaurants. */
  diners: open(),
  v4Boats: open(),
  /** Trains. */
  railAll: open(),
  standing: slot<Layer>(drawStanding),
  cloudShadows: slot<Layer>(drawCloudShadows),
  /** Covers the view, but not the names. */
  haze: open(),
  edgeBlur: slot<Layer>(blurEdges),

  // Only a few names fit on screen, so the most important ones come first.
  ownName: slot<Layer>(drawOwnName),
  districtNames: slot<Layer>(drawDistrictNames),
  /** The names of the map's zones. */
  v4Labels: open(),
  /** Signs of landmarks, which other names avoid. */
  lmOver: open(),
  /** Friends, and other players who are online. */
  onlineNames: slot<Layer>(drawFriendNames),
  /** Quarters, war zones and the districts of other clans. */
  placeNames: slot<Layer>(drawClanNames),
  ownerNames: slot<Layer>(drawOwnerNames),
  /** The players' jets at the airport. */
  v5Jets: open(),
  v4Plane: open(),
  v4Birds: open(),
  v4Fireworks: open(),
  /** Blocks that clans fight over. */
  v3World: open(),
  /** Queues, menus and hidden coins. */
  v6Over: open(),
  /** Deeds for sale. */
  dOver: open(),
  /** Tasks that earn coins. */
  earnOver: open(),
  /** The marked parcel. */
  parcelOver: open(),
  /** Agents, players online and meeting points. */
  netOver: open(),
};

/** Above the maps of other worlds, in world pixels. */
export const OVER_WORLDS = { cloudShadows: drawCloudShadows, edgeBlur: blurEdges };

/** Above every map, in CSS pixels. */
export const SKY = {
  skyLayer: open(),
};

/** Above maps where rain or snow falls, in CSS pixels. */
export const WEATHER = {
  weatherLayer: open(),
};

export interface World {
  /** Drawn in world pixels. Objects that it passes to `addP` are drawn above, from back to front. */
  map: Layer;
  /** Objects that taps can select. */
  standing?(): readonly StaticObject[];
  /** For worlds whose light never changes. */
  light?: Light;
  /** Adapts the city's weather to this world. */
  weather?(city: Weather): Weather;
  /** What falls from the sky here. In the main city, all weather is visible. */
  falling?: 'rain' | 'snow';
  /** Stops the map with the finger, as players draw on it with tools. */
  neverGlides?: boolean;
}

/** All worlds but the main city, by number. */
export const WORLDS = new Map<number, World>();

function open() {
  return slot<Layer>(() => {});
}
