import { PerspectiveCamera, Vector3 } from 'three';

/** How far the camera may tilt, in radians, and how near it may come, in cells. */
const TILTS = [0.3, 1.4] as const;
const DISTANCES = [6, 34] as const;
/** Movements are nearly done after so many milliseconds. */
const PACE = 110;
const REST = 0.0005;

function within(value: number, [least, most]: readonly [number, number]) {
  return Math.min(most, Math.max(least, value));
}

/** Where the camera stands around the house: it always moves softly to where it shall be. */
export class Orbit {
  readonly camera = new PerspectiveCamera(34, 1, 0.5, 90);
  private readonly now = { azimuth: 0, tilt: 0, distance: 0, height: 0 };
  private readonly goal = { azimuth: Math.PI / 4, tilt: 0.66, distance: 19, height: 0.8 };
  private size: readonly [number, number] = [1, 1];

  constructor() {
    // The first picture comes nearer, and ends its turn.
    Object.assign(this.now, { ...this.goal, azimuth: this.goal.azimuth - 0.5, distance: 26 });
    if (matchMedia('(prefers-reduced-motion: reduce)').matches) Object.assign(this.now, this.goal);
  }

  get position() {
    return { ...this.goal };
  }

  /** Sets any of its angles, its distance and the height it looks at. */
  move(to: Partial<Orbit['goal']>) {
    Object.assign(this.goal, to);
    this.goal.tilt = within(this.goal.tilt, TILTS);
    this.goal.distance = within(this.goal.distance, DISTANCES);
  }

  turn(quarters: number) {
    const quarter = Math.PI / 2;
    // Back to the nearest corner, however it was turned before.
    const corner = Math.round(this.goal.azimuth / quarter - 0.5) + 0.5;
    this.move({ azimuth: (corner + quarters) * quarter });
  }

  zoom(factor: number) {
    this.move({ distance: this.goal.distance * factor });
  }

  fit(width: number, height: number) {
    this.size = [width, height];
    this.camera.aspect = width / height;
    this.camera.fov = height > width ? 46 : 34;
    this.camera.updateProjectionMatrix();
  }

  /** From which side the house is seen, on the ground. */
  get side(): readonly [x: number, z: number] {
    return [Math.sin(this.now.azimuth), Math.cos(this.now.azimuth)];
  }

  /** Moves on by some milliseconds, and tells whether it is still moving. */
  step(milliseconds: number) {
    const share = 1 - Math.exp(-milliseconds / PACE);
    let isMoving = false;
    for (const key of ['azimuth', 'tilt', 'distance', 'height'] as const) {
      const way = this.goal[key] - this.now[key];
      const isThere = Math.abs(way) < REST;
      this.now[key] = isThere ? this.goal[key] : this.now[key] + way * share;
      isMoving ||= !isThere;
    }
    this.place();
    return isMoving;
  }

  private place() {
    const { azimuth, tilt, distance, height } = this.now;
    const [width, tall] = this.size;
    // Narrow screens need more way to show the whole lot.
    const away = distance * Math.max(1, (0.85 * tall) / width);
    const middle = new Vector3(5, height, 5);
    const flat = Math.cos(tilt);
    this.camera.position
      .set(Math.sin(azimuth) * flat, Math.sin(tilt), Math.cos(azimuth) * flat)
      .multiplyScalar(away)
      .add(middle);
    this.camera.lookAt(middle);
    this.camera.updateMatrixWorld();
  }
}
