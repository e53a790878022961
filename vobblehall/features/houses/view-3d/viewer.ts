import { Scene, type WebGLRenderer } from 'three';
import type { HouseDesign, Wall } from '../../../../records/houses/house-design.ts';
import { CUR, inLight, type Light } from '../../../map/light/light.ts';
import { pictureListeners } from '../drawing/works.ts';
import { followGestures } from '../gestures.ts';
import { Orbit } from './camera.ts';
import { LVH } from './heights.ts';
import { followHour, SKY_ENDS, skyColours } from './light/daylight.ts';
import { showLoadingMessage } from './loading-message.ts';
import { groupOf, opennessOfAll, type WallMode } from './open-walls.ts';
import { drawPatterns } from './patterns.ts';
import { freeRenderer, rendererIn, sunlight } from './renderer.ts';
import { Scenery } from './scenery.ts';
import type { Storey } from './storeys.ts';
import { lightUniforms } from './surface.ts';

export interface HouseView {
  design: HouseDesign;
  /** The highest visible storey. */
  storey: number;
  walls: WallMode;
  hasRoof: boolean;
}

interface Setting {
  /** The element that receives the pointer. One finger turns the house, or two if `draws` is set. */
  pointer?: HTMLElement;
  draws?: boolean;
  /** Called when two fingers or another mouse button start to look around. */
  began?: () => void;
  /** By default, the city's current light. */
  hour?: Light;
  /** The first view: the camera's angle above the ground, and its distance in cells. */
  start?: { tilt?: number; distance?: number };
}

export type House = NonNullable<ReturnType<typeof showHouse>>;

/** The last storey. A roof is above all of them. */
const TOP_STOREY = 3;
/** Milliseconds between frames while furniture is added, and from the last piece to the update of the lamplight. */
const BUILD_INTERVAL_MS = 250;

/** Shows a house in 3D, which players can turn. Returns null if the device doesn't support it. */
export function showHouse(host: HTMLElement, view: HouseView, setting: Setting = {}) {
  const renderer = rendererIn(host);
  return renderer && showWith(renderer, host, view, setting);
}

function showWith(renderer: WebGLRenderer, host: HTMLElement, view: HouseView, setting: Setting) {
  const { pointer = host, draws = false, began, hour, start } = setting;
  const scene = new Scene();
  const light = lightUniforms();
  takePatterns();
  const scenery = new Scenery(light);
  const sun = sunlight();
  light.towardsSun.value = sun.position.clone().sub(sun.target.position).normalize().toArray();
  scene.add(scenery.group, sun, sun.target);
  const orbit = new Orbit(start);
  const loadingMessage = showLoadingMessage(host, renderer, () => scenery.isGrowing);
  let current = view;
  let sky: readonly string[] = [];
  let frame = 0;
  let drawnAt = 0;
  let redrawnAt = 0;
  let next: ReturnType<typeof setTimeout> | undefined;

  function takePatterns() {
    light.patterns.value = drawPatterns(renderer).texture;
  }

  // Phones free the graphics memory of pages in the background.
  renderer.domElement.addEventListener('webglcontextrestored', () => {
    takePatterns();
    redraw();
  });

  function request() {
    frame ||= requestAnimationFrame(draw);
  }

  function draw(now: number) {
    frame = 0;
    const isMoving = orbit.step(drawnAt ? Math.min(60, now - drawnAt) : 0);
    drawnAt = isMoving ? now : 0;
    paint();
    if (isMoving) request();
  }

  function paint() {
    if (openWalls()) renderer.shadowMap.needsUpdate = true;
    scenery.works.follow(light.opened.value, orbit.camera.position);
    renderer.render(scene, orbit.camera);
    loadingMessage.rendered();
  }

  /** Returns a JPEG of the complete house as a data URL, seen from where the camera is moving to. */
  function shot() {
    while (scenery.buildMissing());
    scenery.lightRooms();
    renderer.shadowMap.needsUpdate = true;
    orbit.step(Infinity);
    paint();
    const picture = document.createElement('canvas');
    const { width, height } = renderer.domElement;
    Object.assign(picture, { width, height });
    const surface = picture.getContext('2d') as CanvasRenderingContext2D;
    const air = surface.createLinearGradient(0, 0, 0, SKY_ENDS * height);
    for (const [index, colour] of sky.entries()) air.addColorStop(index, colour);
    surface.fillStyle = air;
    surface.fillRect(0, 0, width, height);
    surface.drawImage(renderer.domElement, 0, 0);
    return picture.toDataURL('image/jpeg', 0.9);
  }

  /** Returns whether any wall has moved. */
  function openWalls() {
    const before = light.opened.value.join();
    light.opened.value = opennessOfAll(current.storey, current.walls, orbit.side);
    return light.opened.value.join() !== before;
  }

  function show(change: Partial<HouseView>) {
    current = { ...current, ...change };
    const { design, storey, hasRoof } = current;
    const top = scenery.show(design, hasRoof ? TOP_STOREY : storey, hasRoof);
    orbit.lookAt(0.7 + 0.6 * LVH * top);
    inLight(hour ?? CUR, () => {
      followHour(light);
      sky = skyColours();
      host.style.background = `linear-gradient(${sky[0]}, ${sky[1]} ${100 * SKY_ENDS}%)`;
    });
    redraw();
    grow();
  }

  /** Builds missing pieces in slices, so that the house can be turned meanwhile. */
  function grow() {
    clearTimeout(next);
    const isMore = scenery.buildMissing();
    next = isMore ? setTimeout(grow) : setTimeout(lightRooms, BUILD_INTERVAL_MS);
    if (!isMore || performance.now() - redrawnAt > BUILD_INTERVAL_MS) redraw();
  }

  function lightRooms() {
    scenery.lightRooms();
    redraw();
  }

  /** Also updates the shadows. */
  function redraw() {
    redrawnAt = performance.now();
    loadingMessage.changed();
    renderer.shadowMap.needsUpdate = true;
    request();
  }

  function look(dx: number, dy: number) {
    orbit.look(dx, dy);
    request();
  }

  /** Projects a point of the page onto a horizontal plane, in cells. Returns null for the sky. */
  function spotAt(clientX: number, clientY: number, height: number) {
    const { left, top, width, height: tall } = host.getBoundingClientRect();
    return orbit.spotAt((2 * (clientX - left)) / width - 1, 1 - (2 * (clientY - top)) / tall, height);
  }

  function fillHost() {
    const [width, height] = [host.clientWidth || 640, host.clientHeight || 420];
    renderer.setSize(width, height, false);
    orbit.fit(width, height);
    request();
  }

  fillHost();
  const resized = new ResizeObserver(fillHost);
  resized.observe(host);
  const stopGestures = followGestures({
    element: pointer,
    byOneFinger: !draws,
    began,
    look,
    zoomAt(factor, x, y) {
      orbit.zoom(1 / factor, spotAt(x, y, 0) ?? undefined);
      request();
    },
  });
  const showWorks = () => show({});
  pictureListeners.add(showWorks);
  show({});
  scenery.lightRooms();

  return {
    show,
    request,
    /** Marks are added to this group. */
    group: scenery.group,
    light,
    turn(quarters: number) {
      orbit.turn(quarters);
      request();
    },
    zoom(factor: number) {
      orbit.zoom(factor);
      request();
    },
    look,
    tilt(radians: number) {
      orbit.tilt(radians);
      request();
    },
    shot,
    spotAt,
    isHigh(storey: Storey, wall: Wall) {
      return (light.opened.value[groupOf(storey, wall)] ?? 0) < 0.5;
    },
    close() {
      pictureListeners.delete(showWorks);
      resized.disconnect();
      stopGestures();
      cancelAnimationFrame(frame);
      clearTimeout(next);
      loadingMessage.end();
      freeRenderer(renderer);
    },
  };
}
