import { DirectionalLight, PCFShadowMap, WebGLRenderer } from 'three';

/** The short side of a phone's screen is below so many pixels. */
const PHONE = 600;

function isPhone() {
  return Math.min(screen.width, screen.height) < PHONE;
}

/** Draws into a canvas of its own, behind whatever else a place of the page holds; nothing on a device that can't. */
export function rendererIn(host: HTMLElement) {
  const canvas = document.createElement('canvas');
  try {
    const renderer = new WebGLRenderer({
      canvas,
      antialias: true,
      alpha: true,
      powerPreference: 'high-performance',
    });
    renderer.setPixelRatio(Math.min(devicePixelRatio || 1, isPhone() ? 1.5 : 2));
    renderer.shadowMap.enabled = true;
    renderer.shadowMap.type = PCFShadowMap;
    // They only change with the house.
    renderer.shadowMap.autoUpdate = false;
    host.prepend(canvas);
    return renderer;
  } catch {
    return null;
  }
}

/** Browsers allow a dozen drawings of this kind: it must go, or the next ones stay empty. */
export function freeRenderer(renderer: WebGLRenderer) {
  renderer.dispose();
  renderer.forceContextLoss();
  renderer.domElement.remove();
}

/** Stands where the sun of the map's pictures does. */
export function sunlight() {
  const sun = new DirectionalLight();
  sun.position.set(13.4, 21.6, 18.4);
  sun.target.position.set(5, 0, 5);
  sun.castShadow = true;
  sun.shadow.mapSize.setScalar(isPhone() ? 1024 : 2048);
  Object.assign(sun.shadow.camera, { left: -12, right: 12, top: 12, bottom: -12, near: 5, far: 50 });
  sun.shadow.bias = -0.0003;
  sun.shadow.normalBias = 0.03;
  sun.shadow.radius = 2;
  return sun;
}
