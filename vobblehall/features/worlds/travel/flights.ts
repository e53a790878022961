import { preloadWorld } from '../../../map/pictures/sprites.ts';
import { v5World, worldArrived, zezoDraw, zezoPanel } from '../../../map/showing.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { lookAt, middleOfView, zezoFocus, zezoHome } from '../../../map/view/camera.ts';
import { MAPS, type WorldRecord } from '../../../map/worlds.ts';
import { leavePanel } from '../../../panel/phone-panel.ts';
import { el } from '../../../shared/elements.ts';

declare module '../../../map/state.ts' {
  interface City {
    /** The plot in the middle of the main city and its zoom, as the player left it. */
    camZezo?: Plot & { z: number };
  }
}

/** In milliseconds: the cover is dense from the first of these to the last, and the world changes behind it. */
const DENSE = 425;
const ARRIVAL = 900;
const LENGTH = 1700;

interface Flight {
  cover: HTMLElement;
  began: number;
  timers: ReturnType<typeof setTimeout>[];
}

let flight: Flight | undefined;

export function install() {
  v5World.fill('flights', travel);
}

/** Goes to a world, at once or behind clouds. Whoever changes their mind on the way arrives only where they want to be last. */
function travel(number: number, quick = false) {
  const world = MAPS.get(number);
  if (!world) return;
  const dense = endFlight();
  preloadWorld(number);
  readAhead(world);
  const map = document.querySelector('.cmapw');
  if (quick || !map || number === ZEZO.world) arrive(world);
  else takeOff(world, map, dense);
}

async function readAhead(world: WorldRecord) {
  try {
    await world.load?.();
  } catch (error) {
    console.error(`${world.name} could not be read`, error);
  }
}

/** Covers the map, beginning as far into the flight as the clouds of the one before had come. */
function takeOff(world: WorldRecord, map: Element, into: number) {
  const cover = el('div', 'v5fly');
  cover.style.setProperty('--into', `${-into}ms`);
  const plane = el('i', 'v5flyp', '✈');
  const line = el('p', null, world.flight);
  line.role = 'status';
  cover.append(plane, line);
  map.append(cover);
  // On phones the panel would hide where it leads. Pressing a tile there has called it until now.
  setTimeout(leavePanel);
  flight = {
    cover,
    began: performance.now() - into,
    timers: [setTimeout(() => arrive(world), ARRIVAL - into), setTimeout(endFlight, LENGTH - into)],
  };
}

/** Tells how far into a flight the clouds are as dense as they were. */
function endFlight() {
  if (!flight) return 0;
  const passed = performance.now() - flight.began;
  flight.timers.forEach(clearTimeout);
  flight.cover.remove();
  flight = undefined;
  return Math.max(0, Math.min(passed, LENGTH - passed, DENSE));
}

function arrive(world: WorldRecord) {
  const middle = ZEZO.world ? null : middleOfView();
  if (middle) ZEZO.camZezo = { ...middle, z: ZEZO.zoom };
  Object.assign(ZEZO, { world: world.number, tabv: world.panel, sel: null, hover: null, moving: null });
  if (world.number) lookAt(world);
  else comeHome();
  worldArrived();
  zezoPanel();
  zezoDraw();
}

/** The main city lies as the player left it. */
function comeHome() {
  const { camZezo } = ZEZO;
  if (!camZezo) return zezoHome();
  ZEZO.zoom = camZezo.z;
  zezoFocus(camZezo.x, camZezo.y);
}
