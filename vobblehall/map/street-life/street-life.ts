import { slot } from '../../core/slot.ts';
import { isHidden } from '../buildings/occlusion.ts';
import { addP } from '../buildings/standing-order.ts';
import { clockNow } from '../clock.ts';
import { UPRIGHT } from '../frame/layers.ts';
import { litc, rgb } from '../light/colours.ts';
import { lamplight } from '../light/evening.ts';
import { TH } from '../plots/grid.ts';
import { textHash } from '../plots/hash.ts';
import { cCol, myKey } from '../plots/identity.ts';
import type { Surface } from '../shapes/paint.ts';
import { ZEZO } from '../state.ts';
import { cityLoaded } from '../sync/loading.ts';
import { GPx, GPy, RD } from '../view/projection.ts';
import { isVisible, type View } from '../view/view.ts';
import { drawBeacon, drawCar, drawHeadlights, hasBeacon, litBy } from './car-pictures.ts';
import { cityCars, trafficInit } from './cars.ts';
import { drawBubble, startChats } from './chats.ts';
import { drive, drivenArms, type LaneCar, placeOf } from './driving.ts';
import { facingOf } from './lanes.ts';
import { person } from './person.ts';
import { stepCounter } from './steps.ts';
import { drawUmbrella, umbrellaOf } from './umbrella.ts';
import { type Citizen, citizens, type Walker, walkersInit } from './walkers.ts';
import { type Pedestrian, walk, walkedArms, wPos } from './walking.ts';

declare module '../state.ts' {
  interface City {
    cars?: LaneCar[];
    /** Players who are out for a walk, and people without a name. */
    walkers?: Walker[];
    cits?: Citizen[];
  }
}

/** Everyone who is walking at the moment. Features add their own people. */
export const pedestrians = slot((): readonly Pedestrian[] => {
  const now = clockNow();
  const { walkers = [], cits = [] } = ZEZO;
  return [...walkers.filter(({ pause }) => pause <= now), ...cits];
});

const CHATS_EVERY = 700;
/** The height of people and buses, in world pixels. */
const MAX_HEIGHT = 30;

const stepsSince = stepCounter();
let chattedAt = 0;

export function install() {
  cityLoaded.after('street life', (traffic) => {
    ZEZO.cars = trafficInit(ZEZO.cars ?? cityCars(), traffic);
    ZEZO.walkers = walkersInit(ZEZO.walkers ?? [], ZEZO.map);
    ZEZO.cits ??= citizens();
  });
  UPRIGHT.people.after('walkers', (_, view) => {
    moveAll();
    addPeople(view);
  });
  UPRIGHT.cars.after('traffic', (_, view) => {
    for (const car of ZEZO.cars ?? []) addCar(view, car);
  });
}

/** Lights reach beyond their car, so each is hidden separately. */
function addCar(view: View, car: LaneCar) {
  const place = placeOf(car);
  if (!isAround(view, place)) return;
  if (lamplight()) {
    const light = litBy(car);
    const nearer = Math.min(0, RD(...place) - RD(...light));
    addVisible(view, light, (surface, x, y) => drawHeadlights(surface, car, x, y), { nearer });
  }
  addVisible(view, place, (surface, x, y) => drawCar(surface, car, x, y));
  if (hasBeacon(car) && view.zoom >= 0.45)
    addVisible(view, place, (surface, x, y) => drawBeacon(surface, car, x, y));
}

function moveAll() {
  const now = clockNow();
  const steps = stepsSince();
  const { cars = [], walkers = [] } = ZEZO;
  const people = pedestrians();
  walk(people, drivenArms(cars), steps);
  drive(cars, walkedArms(people), steps);
  if (now - chattedAt < CHATS_EVERY) return;
  chattedAt = now;
  startChats(walkers, now);
}

function addPeople(view: View) {
  // People would be too small to recognise.
  if (view.zoom < 0.55) return;
  const me = myKey();
  for (const walker of ZEZO.walkers ?? []) {
    const place = wPos(walker);
    if (isAround(view, place))
      addVisible(view, place, (surface, x, y) =>
        drawWalker(surface, walker, walker.who.toLowerCase() === me, x, y),
      );
  }
  for (const [index, citizen] of (ZEZO.cits ?? []).entries()) {
    const place = wPos(citizen);
    if ((!ZEZO.lq || index % 2 === 0) && isAround(view, place))
      addVisible(view, place, (surface, x, y) => drawCitizen(surface, citizen, x, y));
  }
}

/** Most people and cars are out of view. Preparing all of them in each frame would be too slow. */
function isAround(view: View, [x, y]: readonly [x: number, y: number]) {
  return isVisible(view, GPx(x, y), GPy(x, y));
}

/** Draws something at a position in plots, if any of it can be visible. */
export function addVisible(
  view: View,
  [across, down]: readonly [x: number, y: number],
  draw: (surface: Surface, x: number, y: number) => void,
  more?: Parameters<typeof addP>[3],
) {
  const x = GPx(across, down);
  const y = GPy(across, down);
  // Nothing above the screen reaches into it.
  const isOnScreen = isVisible(view, x, y) && y > view.top + 3 * TH;
  if (isOnScreen && !isHidden(across, down, MAX_HEIGHT))
    addP(across, down, (surface) => draw(surface, x, y), more);
}

function drawWalker(surface: Surface, walker: Walker, isMe: boolean, x: number, y: number) {
  const { who, ph, bub } = walker;
  person(surface, x, y, { name: who, isMe, colour: cCol(who, 55), ph, facing: facingOf(walker) });
  holdUmbrella(surface, who, x, y);
  if (bub && ZEZO.zoom >= 0.5) drawBubble(surface, x, y, bub);
}

function drawCitizen(surface: Surface, citizen: Citizen, x: number, y: number) {
  const { key, c, ph } = citizen;
  person(surface, x, y, { key, colour: litc(rgb(c), 1), ph, facing: facingOf(citizen) });
  holdUmbrella(surface, key, x, y);
}

function holdUmbrella(surface: Surface, name: string, x: number, y: number) {
  const umbrella = umbrellaOf(textHash(name) >>> 0);
  if (umbrella) drawUmbrella(surface, x, y - 14, umbrella);
}
