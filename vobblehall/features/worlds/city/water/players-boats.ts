import type { TrafficRow } from '../../../../../records/city.ts';
import { addP } from '../../../../map/buildings/standing-order.ts';
import { clockSeconds } from '../../../../map/clock.ts';
import { UPRIGHT } from '../../../../map/frame/layers.ts';
import { sprDir } from '../../../../map/pictures/facings.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { ZEZO } from '../../../../map/state.ts';
import { drawPlayerName } from '../../../../map/street-life/street-names.ts';
import { cityLoaded } from '../../../../map/sync/loading.ts';
import { GP } from '../../../../map/view/projection.ts';
import { isVisible, type View } from '../../../../map/view/view.ts';
import { vehiclesShown } from '../players-vehicles.ts';
import { mBoat } from './boat.ts';
import { alongCoast, drawWake, offTheBeach, ROUND_LENGTH, type Sailing } from './coast.ts';

interface Boat {
  who: string;
  model: string;
  /** Its index among the boats on the same course. */
  berth: number;
}

/** The zoom from which owners' names are shown. */
const NAMES_FROM_ZOOM = 0.7;
/** The maximum number of boats, of all players together. */
const MAX_BOATS = 60;

let boats: Boat[] = [];

/** Shows players' boats along the coast, and small craft off the beach. */
export function install() {
  cityLoaded.after("players' boats", (traffic) => {
    boats = assignBerths(traffic, boats);
  });
  UPRIGHT.v4Boats.after("players' boats", (_, view) => {
    for (const boat of boats) addBoat(view, boat);
  });
  UPRIGHT.ownerNames.after("names of players' boats", (surface, view) => {
    if (ZEZO.nolab || view.zoom < NAMES_FROM_ZOOM) return;
    for (const boat of boats) {
      const { x, y, presence } = sailingOf(boat, view.seconds);
      if (presence > 0.5) drawPlayerName(surface, view, boat.who, [x, y], 14);
    }
  });
}

/** Assigns berths. Boats keep theirs, and new ones take the first free one. */
export function assignBerths(traffic: readonly TrafficRow[], before: readonly Boat[]): Boat[] {
  const left = [...before];
  const moored: Boat[] = [];
  const arrivals: Boat[] = [];
  for (const { handle, model } of vehiclesShown(traffic, ['boat', 'water'], MAX_BOATS)) {
    const index = left.findIndex((boat) => boat.who === handle && boat.model === model);
    if (index < 0) arrivals.push({ who: handle, model, berth: 0 });
    else moored.push(...left.splice(index, 1));
  }
  for (const boat of arrivals) {
    const berths = moored.filter((other) => courseOf(other) === courseOf(boat)).map(({ berth }) => berth);
    while (berths.includes(boat.berth)) boat.berth++;
    moored.push(boat);
  }
  return moored;
}

/** Where one of a player's boats is now. `player` is a handle in lower case. */
export function placeOfBoat(player: string, model: string) {
  const boat = boats.findLast((each) => each.who.toLowerCase() === player && each.model === model);
  return boat && sailingOf(boat, clockSeconds());
}

type Course = 'kayaks' | 'jetSkis' | 'speedboats' | 'others';

function courseOf({ model }: Boat): Course {
  if (model === 'kayak') return 'kayaks';
  if (model === 'jetski') return 'jetSkis';
  return model === 'speedboat' ? 'speedboats' : 'others';
}

const COURSES: Record<Course, (berth: number, seconds: number) => Sailing> = {
  kayaks: (berth, seconds) => offTheBeach(0.45, 0.16, placeInRound(berth), seconds),
  jetSkis: (berth, seconds) => offTheBeach(1.05, 0.5, placeInRound(berth), seconds),
  speedboats: (berth, seconds) => inLane(71.5, 0.6, berth, seconds),
  others: (berth, seconds) => inLane(73.6, 0.2, berth, seconds),
};

function sailingOf(boat: Boat, seconds: number) {
  return COURSES[courseOf(boat)](boat.berth, seconds);
}

/** Spreads boats over the round. The first ones start near the beach hut. */
function placeInRound(berth: number) {
  return ROUND_LENGTH * ((0.4 + 0.618 * berth) % 1);
}

function inLane(column: number, speed: number, berth: number, seconds: number) {
  const isBackwards = berth % 2 === 0;
  return alongCoast(isBackwards ? column + 1 : column, isBackwards ? -speed : speed, 13 * berth, seconds);
}

function addBoat(view: View, boat: Boat) {
  const sailing = sailingOf(boat, view.seconds);
  const place = GP(sailing.x, sailing.y);
  if (sailing.presence && isVisible(view, ...place))
    addP(sailing.x, sailing.y, (surface) => drawBoat(surface, boat, sailing, place, view.seconds));
}

function drawBoat(
  surface: Surface,
  { model, berth }: Boat,
  sailing: Sailing,
  [left, top]: readonly [x: number, y: number],
  seconds: number,
) {
  const { facing, speed, presence } = sailing;
  const rocking = 0.8 * Math.sin(1.6 * seconds + berth);
  surface.globalAlpha = presence;
  if (speed > 0.4) drawWake(surface, sailing, [0.25, 0.05]);
  if (!sprDir(surface, `boat_${model}_`, facing, left, top + rocking))
    mBoat(surface, left, top + rocking, berth, { isMoving: speed > 0 });
  surface.globalAlpha = 1;
}
