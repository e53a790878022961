/** Courses through the rides of a park, in metres. A cell is 16 m wide, and 1 m of height is 2.45 px in pictures. */

/** Relative to the middle of the ride: along u, up, and along v. */
export type Point3D = readonly [x: number, y: number, z: number];

/** The height that the cabins of towers rise to, in metres. */
export const LIFTS = { droptower: 30, korltower: 34, obstower: 31, viplounge: 20 } as const;

/** Closed courses for karts, rafts, logs and swan boats. */
export const COURSES = {
  gokarts: [
    [-20, 0, 16.6],
    [-4, 0, 17.4],
    [14, 0, 17],
    [24.5, 0, 12],
    [24, 0, 2.6],
    [13, 0, 0.6],
    [4.6, 0, -4],
    [9, 0, -11],
    [4, 0, -17],
    [-8, 0, -16.6],
    [-12.6, 0, -9],
    [-20, 0, -7],
    [-26.2, 0, -0.6],
    [-26, 0, 11],
  ],
  rapids: [
    [-18, 0.6, 23.6],
    [-4, 0.6, 22],
    [8, 0.6, 25],
    [21, 0.6, 22.6],
    [24.6, 0.6, 10],
    [16, 0.6, 3],
    [19, 0.6, -9],
    [22, 0.6, -20],
    [10, 0.6, -23],
    [1, 0.6, -13],
    [-2, 0.6, -1],
    [-10, 0.6, 5],
    [-22, 0.6, 3],
    [-25.6, 0.6, 14],
  ],
  logflume: [
    [-14, 2.2, 17],
    [4, 2.2, 17],
    [20, 2.2, 16.4],
    [26.4, 2.2, 9],
    [26, 2.6, -6],
    [24, 4, -15.6],
    [14, 9, -17.4],
    [0, 16.6, -17.6],
    [-13, 21.4, -17.4],
    [-21.6, 21.6, -15],
    [-24.2, 19, -8.4],
    [-24.6, 8.6, 2],
    [-24.2, 2.2, 10.4],
    [-21.4, 2.2, 15.6],
  ],
  swanboats: [
    [6, 0.5, 6.6],
    [9, 0.5, 2.4],
    [9, 0.5, -6],
    [4, 0.5, -11],
    [-2, 0.5, -7.6],
    [-7.6, 0.5, -2],
    [-11, 0.5, 4],
    [-6, 0.5, 9],
    [2.4, 0.5, 9],
  ],
} satisfies Record<string, readonly Point3D[]>;

export type CourseRide = keyof typeof COURSES;

/** The position at a fraction of the course, from 0 to 1, and the direction there as one of sixteen pictures. */
export function courseAt(ride: CourseRide, share: number): { place: Point3D; facing: number } {
  const place = placeThrough(COURSES[ride], share);
  return { place, facing: facingTo(place, placeThrough(COURSES[ride], share + 0.005)) };
}

/** The direction from one place to another, as one of sixteen pictures. */
export function facingTo([x, , z]: Point3D, [toX, , toZ]: Point3D) {
  return (Math.round((Math.atan2(z - toZ, toX - x) * 8) / Math.PI) + 16) % 16;
}

/** A point on the closed Catmull-Rom spline through all places. `share` is from 0 to 1. */
export function placeThrough(places: readonly Point3D[], share: number): Point3D {
  const along = (share - Math.floor(share)) * places.length;
  const start = Math.floor(along);
  const t = along - start;
  const [before, from, to, after] = [-1, 0, 1, 2].map(
    (step) => places[(start + step + places.length) % places.length],
  ) as [Point3D, Point3D, Point3D, Point3D];
  const axis = (index: 0 | 1 | 2) => {
    const [a, b, c, d] = [before[index], from[index], to[index], after[index]];
    return b + 0.5 * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
  };
  return [axis(0), axis(1), axis(2)];
}
