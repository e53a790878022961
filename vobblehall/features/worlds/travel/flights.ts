import { preloadWorld } from '../../../map/pictures/sprites.ts';
import { v5World, worldArrived, zezoDraw, zezoPanel } from '../../../map/showing.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { middleOfView, resetView, zezoFocus, zezoHome } from '../../../map/view/camera.ts';
import { MAPS, type WorldRecord } from '../../../map/worlds.ts';
import { closePanel } from '../../../panel/phone-panel.ts';
import { el } from '../../../shared/elements.ts';

declare module '../../../map/state.ts' {
  interface City {
    /** The plot in the middle and the zoom, from when the player left the main city. */
    camZezo?: Plot & { z: number };
  }
}

/**
 * Milliseconds into a flight: when the clouds are dense, when the world changes behind them, and when they are gone.
 */
const DENSE_MS = 425;
const ARRIVAL_MS = 900;
const FLIGHT_MS = 1700;

interface Flight {
  cover: HTMLElement;
  began: number;
  timers: ReturnType<typeof setTimeout>[];
}

let flight: Flight | undefined;

export function install() {
  v5World.fill('flights', travel);
}

/** Flies to a world, or switches to it at once. A new flight replaces the one in progress. */
function travel(number: number, quick = false) {
  const world = MAPS.get(number);
  if (!world) return;
  const dense = endFlight();
  preloadWorld(number);
  preloadRecord(world);
  const map = document.querySelector('.cmapw');
  if (quick || !map || number === ZEZO.world) arrive(world);
  else takeOff(world, map, dense);
}

async function preloadRecord(world: WorldRecord) {
  try {
    await world.load?.();
  } catch (error) {
    console.error(`${world.name} could not be read`, error);
  }
}

/** Covers the map with clouds, starting `into` milliseconds into their animation. */
function takeOff(world: WorldRecord, map: Element, into: number) {
  const cover = el('div', 'v5fly');
  cover.style.setProperty('--into', `${-into}ms`);
  const plane = el('i', 'v5flyp', '✈');
  const line = el('p', null, world.flight);
  line.role = 'status';
  cover.append(plane, line);
  map.append(cover);
  // Phones hide the panel, so that the map is visible. Deferred, as the press that started the flight shows the panel.
  setTimeout(closePanel);
  flight = {
    cover,
    began: performance.now() - into,
    timers: [setTimeout(() => arrive(world), ARRIVAL_MS - into), setTimeout(endFlight, FLIGHT_MS - into)],
  };
}

/** Removes the clouds. Returns how far into a flight they are equally dense. */
function endFlight() {
  if (!flight) return 0;
  const elapsed = performance.now() - flight.began;
  flight.timers.forEach(clearTimeout);
  flight.cover.remove();
  flight = undefined;
  return Math.max(0, Math.min(elapsed, FLIGHT_MS - elapsed, DENSE_MS));
}

function arrive(world: WorldRecord) {
  const middle = ZEZO.world ? null : middleOfView();
  if (middle) ZEZO.camZezo = { ...middle, z: ZEZO.zoom };
  Object.assign(ZEZO, { world: world.number, tabv: world.panel, sel: null, hover: null, moving: null });
  if (world.number) resetView(world);
  else restoreView();
  worldArrived();
  zezoPanel();
  zezoDraw();
}

/** Restores the player's last view of the main city. */
function restoreView() {
  const { camZezo } = ZEZO;
  if (!camZezo) return zezoHome();
  ZEZO.zoom = camZezo.z;
  zezoFocus(camZezo.x, camZezo.y);
}
