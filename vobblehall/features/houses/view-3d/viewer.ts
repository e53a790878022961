import { DirectionalLight, PCFShadowMap, Scene, WebGLRenderer } from 'three';
import type { HouseDesign } from '../../../../records/lakes/house-design.ts';
import { Orbit } from './camera.ts';
import { followHour, skyBehind } from './daylight.ts';
import { followGestures } from './gestures.ts';
import { LVH } from './heights.ts';
import { openPlaces, type WallMode } from './open-walls.ts';
import { drawPatterns } from './patterns.ts';
import { Scenery } from './scenery.ts';
import { lightUniforms } from './surface.ts';

export interface HouseView {
  design: HouseDesign;
  /** The highest storey that is shown. */
  storey: number;
  walls: WallMode;
  hasRoof: boolean;
}

/** New furniture is shown every so many milliseconds. */
const BETWEEN = 250;

/** Shows a house in a place of the page, for players to turn; nothing on a device that can't. */
export function showHouse(host: HTMLElement, view: HouseView) {
  const canvas = document.createElement('canvas');
  let renderer: WebGLRenderer;
  try {
    renderer = new WebGLRenderer({
      canvas,
      antialias: true,
      alpha: true,
      powerPreference: 'high-performance',
    });
  } catch {
    return null;
  }
  host.prepend(canvas);
  const isSmall = Math.min(screen.width, screen.height) < 600;
  renderer.setPixelRatio(Math.min(devicePixelRatio || 1, isSmall ? 1.5 : 2));
  renderer.shadowMap.enabled = true;
  renderer.shadowMap.type = PCFShadowMap;
  renderer.shadowMap.autoUpdate = false;

  const scene = new Scene();
  const light = lightUniforms();
  light.patterns.value = drawPatterns(renderer).texture;
  const scenery = new Scenery(light);
  const sun = sunlight(isSmall ? 1024 : 2048);
  light.towardsSun.value = sun.position.clone().sub(sun.target.position).normalize().toArray();
  scene.add(scenery.group, sun, sun.target);
  const orbit = new Orbit();
  let shown = view;
  let asked = 0;
  let drawnAt = 0;
  let growing: ReturnType<typeof setTimeout> | undefined;
  let seenAt = 0;

  function request() {
    asked ||= requestAnimationFrame(draw);
  }

  function draw(now: number) {
    asked = 0;
    const isMoving = orbit.step(drawnAt ? Math.min(60, now - drawnAt) : 0);
    drawnAt = isMoving ? now : 0;
    if (openWalls()) renderer.shadowMap.needsUpdate = true;
    renderer.render(scene, orbit.camera);
    if (isMoving) request();
  }

  /** Makes what is missing bit by bit, so that the house can be turned meanwhile. */
  function grow() {
    clearTimeout(growing);
    const isMore = scenery.grow();
    if (isMore) growing = setTimeout(grow);
    const now = performance.now();
    if (isMore && now - seenAt < BETWEEN) return;
    seenAt = now;
    renderer.shadowMap.needsUpdate = true;
    request();
  }

  /** Tells whether any wall has moved. */
  function openWalls() {
    const before = light.opened.value.join();
    const { walls, storey } = shown;
    light.opened.value = [0, 1, 2, 3].flatMap((index) =>
      openPlaces(index === storey ? walls : 'up', orbit.side),
    );
    light.opened.value.push(0);
    return light.opened.value.join() !== before;
  }

  function show(change: Partial<HouseView>) {
    shown = { ...shown, ...change };
    const top = scenery.show(shown.design, shown.storey, shown.hasRoof);
    orbit.move({ height: 0.7 + 0.6 * LVH * top });
    followHour(light);
    host.style.background = skyBehind();
    grow();
  }

  const resize = new ResizeObserver(() => {
    const [width, height] = [host.clientWidth || 640, host.clientHeight || 420];
    renderer.setSize(width, height, false);
    orbit.fit(width, height);
    request();
  });
  resize.observe(host);
  const stopGestures = followGestures({
    element: host,
    orbit,
    turnsByDrag: true,
    began() {},
    moved: request,
  });
  show({});

  return {
    show,
    turn(quarters: number) {
      orbit.turn(quarters);
      request();
    },
    zoom(factor: number) {
      orbit.zoom(factor);
      request();
    },
    close() {
      resize.disconnect();
      stopGestures();
      cancelAnimationFrame(asked);
      clearTimeout(growing);
      renderer.dispose();
      renderer.forceContextLoss();
      canvas.remove();
    },
  };
}

function sunlight(sharpness: number) {
  const sun = new DirectionalLight();
  sun.position.set(5 + 8.4, 21.6, 5 + 16.8 * 0.8);
  sun.target.position.set(5, 0, 5);
  sun.castShadow = true;
  sun.shadow.mapSize.set(sharpness, sharpness);
  Object.assign(sun.shadow.camera, { left: -12, right: 12, top: 12, bottom: -12, near: 5, far: 50 });
  sun.shadow.bias = -0.0003;
  sun.shadow.normalBias = 0.03;
  sun.shadow.radius = 2;
  return sun;
}
