import { PerspectiveCamera, Vector3 } from 'three';

/** Radians per pixel that a finger moves. */
const RADIANS_PER_PIXEL = 0.008;
const TILT = 0.005;
/** The limits of the tilt in radians, and of the distance in cells. */
const TILTS = [0.3, 1.4] as const;
const DISTANCES = [5, 32] as const;
/** From this distance on, the camera looks at the middle of the lot. */
const WHOLE_LOT_DISTANCE = 18;
const LOT = [0, 10] as const;
const MIDDLE = 5;
/** The time constant of camera movements, in milliseconds. */
const EASING_MS = 110;
const MIN_MOVEMENT = 0.0005;

/** Cells on the ground, from the lot's back corner. */
export type Spot = readonly [x: number, z: number];

function within(value: number, [least, most]: readonly [number, number]) {
  return Math.min(most, Math.max(least, value));
}

/** The camera, which moves smoothly around the house towards its target. */
export class Orbit {
  readonly camera = new PerspectiveCamera(34, 1, 0.5, 90);
  private readonly goal = {
    ...{ azimuth: Math.PI / 4, tilt: 0.66, distance: 19 },
    ...{ x: MIDDLE, z: MIDDLE, height: 0.8 },
  };
  private readonly now = { ...this.goal };
  private size = { width: 1, height: 1 };

  /** Starts with a short movement towards the house. */
  constructor(start: { tilt?: number; distance?: number } = {}) {
    Object.assign(this.goal, start);
    Object.assign(this.now, this.goal);
    if (matchMedia('(prefers-reduced-motion: reduce)').matches) return;
    this.now.azimuth -= 0.5;
    this.now.distance += 6;
  }

  turn(quarters: number) {
    const quarter = Math.PI / 2;
    // Goes to the nearest corner first, however the house was turned before.
    const corner = Math.round(this.goal.azimuth / quarter - 0.5) + 0.5;
    this.goal.azimuth = (corner + quarters) * quarter;
  }

  look(dx: number, dy: number) {
    this.goal.azimuth -= RADIANS_PER_PIXEL * dx;
    this.tilt(TILT * dy);
  }

  tilt(radians: number) {
    this.goal.tilt = within(this.goal.tilt + radians, TILTS);
  }

  lookAt(height: number) {
    this.goal.height = height;
  }

  /** Zooms out by a factor above 1. `spot` stays in place on the screen. */
  zoom(factor: number, [x, z]: Spot = [this.goal.x, this.goal.z]) {
    const { goal } = this;
    const before = goal.distance;
    goal.distance = within(before * factor, DISTANCES);
    const ratio = goal.distance / before;
    // Moves the lot to the middle as all of it becomes visible.
    const isWhole = within((goal.distance - WHOLE_LOT_DISTANCE / 2) / (WHOLE_LOT_DISTANCE / 2), [0, 1]);
    const towards = (from: number, spot: number) => {
      const moved = within(spot + (from - spot) * ratio, LOT);
      return ratio > 1 ? moved + (MIDDLE - moved) * isWhole : moved;
    };
    goal.x = towards(goal.x, x);
    goal.z = towards(goal.z, z);
  }

  fit(width: number, height: number) {
    this.size = { width, height };
    this.camera.aspect = width / height;
    this.camera.fov = height > width ? 46 : 34;
    this.camera.updateProjectionMatrix();
    this.place();
  }

  /** The direction from the house to the camera, on the ground. */
  get side(): Spot {
    return [Math.sin(this.now.azimuth), Math.cos(this.now.azimuth)];
  }

  /** Projects a point of the picture, from -1 to 1 each way, onto a plane at this height. Returns null for the sky. */
  spotAt(x: number, y: number, height: number): Spot | null {
    const { position } = this.camera;
    const ray = new Vector3(x, y, 0.5).unproject(this.camera).sub(position);
    const far = (height - position.y) / ray.y;
    return far > 0 ? [position.x + ray.x * far, position.z + ray.z * far] : null;
  }

  /** Moves the camera on. Returns whether it is still moving. */
  step(milliseconds: number) {
    const share = 1 - Math.exp(-milliseconds / EASING_MS);
    let isMoving = false;
    for (const key of ['azimuth', 'tilt', 'distance', 'x', 'z', 'height'] as const) {
      const distance = this.goal[key] - this.now[key];
      const isThere = Math.abs(distance) < MIN_MOVEMENT;
      this.now[key] = isThere ? this.goal[key] : this.now[key] + distance * share;
      isMoving ||= !isThere;
    }
    this.place();
    return isMoving;
  }

  private place() {
    const { azimuth, tilt, distance, x, z, height } = this.now;
    // Narrow screens need a greater distance to show the whole lot.
    const away = distance * Math.max(1, (0.85 * this.size.height) / this.size.width);
    const middle = new Vector3(x, height, z);
    const flat = Math.cos(tilt);
    this.camera.position
      .set(Math.sin(azimuth) * flat, Math.sin(tilt), Math.cos(azimuth) * flat)
      .multiplyScalar(away)
      .add(middle);
    this.camera.lookAt(middle);
    this.camera.updateMatrixWorld();
  }
}
