import { slot } from '../../core/slot.ts';
import { drawStanding } from '../buildings/standing-order.ts';
import type { Thing } from '../buildings/standing-things.ts';
import { drawGround } from '../ground/ground.ts';
import { drawLand } from '../ground/land.ts';
import { drawClanNames, drawDistrictNames } from '../labels/district-names.ts';
import { drawMarks } from '../labels/marks.ts';
import { drawFriendNames, drawOwnerNames, drawOwnName } from '../labels/owner-names.ts';
import type { Weather } from '../light/environment.ts';
import type { Light } from '../light/light.ts';
import type { View } from '../view/view.ts';
import { drawCloudShadows } from './cloud-shadows.ts';

/*
 * The main map, from the ground to the sky. A feature draws in the layer that waits for it:
 *
 *     UPRIGHT.v4Birds.after('birds', (surface, view) => …);
 */

/** Draws one layer of a frame. */
export type Layer = (surface: CanvasRenderingContext2D, view: View) => void;

/**
 * The ground turns with the map: drawn in world pixels of the unturned one. It is kept as a picture, so these layers
 * depend on the city and its light alone.
 */
export const GROUND = {
  land: slot<Layer>(drawLand),
  /** The open sea and the sand beyond the map's edge. */
  v4Ocean: open(),
  v4Highway: open(),
  plots: slot<Layer>(drawGround),
};

/** What lies on the ground and changes by itself, drawn in the same way. */
export const ON_THE_GROUND = {
  /** The buildings in the river's mirror; none in light mode. */
  riverRefl: open(),
  /** What the player has chosen to see of every plot, such as its value. */
  v3Ground: open(),
  marks: slot<Layer>(drawMarks),
  v4Waves: open(),
};

/** Cars and gantries of the highway, where nothing else stands: drawn like all that is upright, and together with the ground. */
export const HIGHWAY = {
  v4HwCars: open(),
  v4HwSigns: open(),
};

/** What stands or moves is seen from the same side on every turn: drawn at the world pixels that `GP` gives. */
export const UPRIGHT = {
  // These move on by a step and hand over, with `addP`, what is sorted in among the buildings.
  people: open(),
  cars: open(),
  /** Guests before the restaurants. */
  diners: open(),
  v4Boats: open(),
  /** Trains. */
  railAll: open(),
  standing: slot<Layer>(drawStanding),
  cloudShadows: slot<Layer>(drawCloudShadows),
  /** What the weather takes from the view, but not from the names. */
  haze: open(),

  // Only a few names are seen at once. Whichever matter most to the player come first.
  ownName: slot<Layer>(drawOwnName),
  districtNames: slot<Layer>(drawDistrictNames),
  /** The names of the map's zones. */
  v4Labels: open(),
  /** The landmarks' signs, for which other names leave room. */
  lmOver: open(),
  /** The player's friends, and whoever else is here at the moment. */
  onlineNames: slot<Layer>(drawFriendNames),
  /** Quarters, war zones and the other clans' districts. */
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
  /** The parcel that the player looks at in a panel. */
  parcelOver: open(),
  /** Agents, players online and meeting points. */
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

export interface World {
  /** In world pixels. Whatever it hands over with `addP` is drawn over it, from back to front. */
  map: Layer;
  /** What stands there: taps select what they hit of it. */
  standing?(): readonly Thing[];
  /** Where it is the same at any hour. */
  light?: Light;
  /** What the city's weather becomes there. */
  weather?(city: Weather): Weather;
  /** Rain and storms reach this world, too. */
  hasWeather?: boolean;
  /** The map stops with the finger: there, tools are drawn across it. */
  neverGlides?: boolean;
}

/** The other worlds, by their number. */
export const WORLDS = new Map<number, World>();

function open() {
  return slot<Layer>(() => {});
}
