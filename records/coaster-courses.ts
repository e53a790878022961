/** The tracks of roller coasters and of the mini train, in metres from the middle of the ride as in `ride-courses.ts`. */
import { facingTo, type Place, placeThrough } from './ride-courses.ts';

/**
 * They begin in the station and climb at the back. Whatever runs there is drawn over the ride, so nothing high stands
 * before a lower part.
 */
export const TRACKS = {
  coaster: [
    [14, 3, 25],
    [2, 3, 25],
    [-10, 3, 25],
    [-22, 3.4, 24],
    [-32, 5, 17],
    [-34.4, 11, 6],
    [-34.4, 20, -5],
    [-33.6, 29, -16],
    [-27, 33, -24.6],
    [-16, 31, -26],
    [-6, 15, -26],
    [4, 4, -26],
    [15, 11, -26],
    [26, 16, -24],
    [33.6, 13, -15.6],
    [26, 7, -7.6],
    [14, 4, -7],
    [2, 12.4, -7],
    [-10, 5, -7],
    [-19, 6, -5],
    [-23.6, 7, 2],
    [-17, 6, 9],
    [-5, 3.6, 10],
    [8, 8, 10],
    [20, 4, 10.4],
    [30, 3.4, 14],
    [31, 3, 21],
    [24, 3, 25],
  ],
  woodcoaster: [
    [-20, 3, 25],
    [-6, 3, 25],
    [8, 3, 25],
    [22, 3, 25],
    [35, 3.4, 21.6],
    [42, 4, 11],
    [42.6, 4.8, -2],
    [40, 6, -15],
    [30, 9, -24.6],
    [17, 14, -26],
    [4, 19.4, -26],
    [-9, 24.6, -26],
    [-22, 29.6, -26],
    [-34, 32.4, -23.4],
    [-42, 32, -14],
    [-35, 28, -5.4],
    [-25, 15, -4.6],
    [-14, 4, -4.6],
    [-2, 12, -4.6],
    [8, 14, -4.6],
    [19, 6, -4.6],
    [29, 7.4, -2.6],
    [34, 8.4, 3],
    [28, 7, 9.4],
    [16, 4, 10.4],
    [4, 9.6, 10.4],
    [-8, 4, 10.4],
    [-20, 6.4, 10.4],
    [-32, 4.4, 11],
    [-40, 3.4, 17],
    [-33, 3, 24],
  ],
  invcoaster: [
    [-20, 10, 33],
    [-6, 10, 33],
    [8, 10, 33],
    [22, 10, 32.6],
    [36, 10.4, 27],
    [42.4, 11, 14],
    [42.6, 12, 0],
    [41.6, 13, -15],
    [34, 16, -29],
    [20, 21, -34],
    [6, 26, -34],
    [-8, 31, -34],
    [-22, 36, -33.6],
    [-36, 39, -29],
    [-42.4, 38, -17],
    [-35, 33, -7],
    [-24, 19, -5],
    [-12, 11, -5],
    [0, 19, -5],
    [11, 22, -5],
    [22, 13, -5],
    [31, 13, -1],
    [34, 14, 7],
    [28, 13, 14],
    [15, 11, 15],
    [3, 17, 15],
    [-9, 11, 15],
    [-22, 14, 15],
    [-34, 12, 16],
    [-41, 10.6, 24],
    [-33, 10, 32],
  ],
  goldcoaster: [
    [18, 3, 41],
    [4, 3, 41],
    [-10, 3, 41],
    [-24, 3.4, 40],
    [-37, 5, 33],
    [-42.4, 9, 19],
    [-42.6, 16, 5],
    [-42.6, 24, -9],
    [-42, 32, -23],
    [-36, 38, -36],
    [-23, 38, -41.6],
    [-11, 25, -42],
    [0, 8, -42],
    [11, 6, -42],
    [23, 17, -42],
    [35, 22, -38],
    [42, 18, -27],
    [34, 10, -16],
    [20, 5, -14],
    [6, 16, -14],
    [-8, 6, -14],
    [-20, 8, -13],
    [-31, 12, -6],
    [-30, 12, 6],
    [-18, 7, 13.4],
    [-4, 4, 14],
    [10, 12, 14],
    [24, 5, 14],
    [36, 5.6, 18],
    [42, 4.4, 28],
    [33, 3, 40],
  ],
  minitrain: [
    [-16, 1, 25],
    [0, 1, 25],
    [16, 1, 25],
    [32, 1, 23],
    [41, 1, 12],
    [40, 1, -2],
    [41, 1, -16],
    [31, 1, -25],
    [16, 1, -23],
    [2, 1, -14],
    [-12, 1, -15],
    [-25, 1, -24],
    [-38, 1, -21],
    [-42, 1, -7],
    [-36, 1, 4],
    [-41, 1, 16],
    [-31, 1, 24],
  ],
} satisfies Record<string, readonly Place[]>;

export type TrackRide = keyof typeof TRACKS;

/** Metres a second up to the highest point, and how hard the brakes before the station are. */
const CHAIN = 9;
const BRAKES = 7;
const GRAVITY = 9.8;
const STEPS = 900;

interface Track {
  places: readonly Place[];
  /** How many metres and seconds after the start a car gets to each of them, and once around. */
  metres: readonly number[];
  seconds: readonly number[];
}

const laid = new Map<TrackRide, Track>();

function trackOf(ride: TrackRide) {
  const known = laid.get(ride);
  if (known) return known;
  const places = Array.from({ length: STEPS }, (_, step) => placeThrough(TRACKS[ride], step / STEPS));
  const parts = places.map((place, step) => {
    const next = places[(step + 1) % STEPS] ?? place;
    return Math.hypot(next[0] - place[0], next[1] - place[1], next[2] - place[2]);
  });
  const metres = sums(parts);
  const heights = places.map(([, y]) => y);
  const top = Math.max(...heights);
  const lift = heights.indexOf(top);
  const speeds = heights.map((height, step) =>
    step <= lift ? CHAIN : speedAt(top - height, (metres.at(-1) ?? 0) - (metres[step] ?? 0)),
  );
  const seconds = sums(parts.map((part, step) => part / (speeds[step] ?? CHAIN)));
  const track = { places, metres, seconds };
  laid.set(ride, track);
  return track;
}

function sums(parts: readonly number[]) {
  let sum = 0;
  return [0, ...parts.map((part) => (sum += part))];
}

/** After the chain has let go, cars fall, until they brake before the station. */
function speedAt(fallen: number, metresLeft: number) {
  return Math.sqrt(CHAIN ** 2 + Math.min(1.5 * GRAVITY * fallen, 2 * BRAKES * metresLeft));
}

/** How long the track is, and how many seconds a car takes for it. */
export function lapOf(ride: TrackRide) {
  const { metres, seconds } = trackOf(ride);
  return { metres: metres.at(-1) ?? 0, seconds: seconds.at(-1) ?? 0 };
}

/** How many metres a car has come after so many seconds. */
export function metresAfter(ride: TrackRide, seconds: number) {
  const track = trackOf(ride);
  const step = stepAt(track.seconds, seconds % lapOf(ride).seconds);
  return between(track.metres, step);
}

/** Where a car is that has come so far, the picture of its direction, and how steeply it climbs, from -1 to 1. */
export function onTrack(ride: TrackRide, metres: number) {
  const track = trackOf(ride);
  const lap = lapOf(ride).metres;
  const step = stepAt(track.metres, ((metres % lap) + lap) % lap);
  const [from, to] = [0, 1].map((more) => track.places[(Math.floor(step) + more) % STEPS]) as [Place, Place];
  const axis = (index: 0 | 1 | 2) => from[index] + (to[index] - from[index]) * (step % 1);
  const climb = (to[1] - from[1]) / Math.hypot(to[0] - from[0], to[1] - from[1], to[2] - from[2]);
  return { place: [axis(0), axis(1), axis(2)] as Place, facing: facingTo(from, to), climb };
}

/** The step, with a fraction, at which a row of growing numbers reaches one. */
function stepAt(row: readonly number[], value: number) {
  let [low, high] = [0, row.length - 1];
  while (high - low > 1) {
    const middle = (low + high) >> 1;
    if ((row[middle] ?? 0) <= value) low = middle;
    else high = middle;
  }
  const [from, to] = [row[low] ?? 0, row[high] ?? 0];
  return low + (to > from ? (value - from) / (to - from) : 0);
}

function between(row: readonly number[], step: number) {
  const low = Math.floor(step);
  const [from, to] = [row[low] ?? 0, row[low + 1] ?? 0];
  return from + (to - from) * (step - low);
}

/** Pictures of cars show so many slopes, from the steepest way down to the steepest way up. */
export const SLOPES = [-0.8, -0.4, 0, 0.4, 0.8] as const;

/** The picture of a slope: the one that comes closest. */
export function slopeOf(climb: number) {
  return Math.min(4, Math.max(0, Math.round(Math.asin(climb) / 0.4) + 2));
}
