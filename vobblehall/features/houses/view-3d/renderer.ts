import { DirectionalLight, PCFShadowMap, WebGLRenderer } from 'three';

/** Screens with a shorter side than this are phones. */
const PHONE = 600;

function isPhone() {
  return Math.min(screen.width, screen.height) < PHONE;
}

/**
 * Creates a renderer with its own canvas, behind the other content of `host`. Returns null if the device doesn't
 * support it.
 */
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
    // Shadows only change with the house.
    renderer.shadowMap.autoUpdate = false;
    host.prepend(canvas);
    return renderer;
  } catch {
    return null;
  }
}

/** Browsers limit the number of WebGL contexts to about a dozen. If this one isn't freed, the next views stay empty. */
export function freeRenderer(renderer: WebGLRenderer) {
  renderer.dispose();
  renderer.forceContextLoss();
  renderer.domElement.remove();
}

/** The sun, at the same position as in the map's pictures. */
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
