/** The speed of the cars on the tracks in `coaster-courses.ts`. */
import { TRACKS, type TrackRide } from './coaster-courses.ts';
import { facingTo, type Point3D, placeThrough } from './ride-courses.ts';

/** The speed of the chain lift in m/s, and the deceleration before the station in m/s². */
const LIFT_SPEED = 9;
const BRAKING = 7;
const GRAVITY = 9.8;
const STEPS = 900;

interface Track {
  places: readonly Point3D[];
  /** The distance and the time from the start to each place, and for a whole lap. */
  metres: readonly number[];
  seconds: readonly number[];
}

const laid = new Map<TrackRide, Track>();

function trackOf(ride: TrackRide) {
  const cached = laid.get(ride);
  if (cached) return cached;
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
    step <= lift ? LIFT_SPEED : speedAt(top - height, (metres.at(-1) ?? 0) - (metres[step] ?? 0)),
  );
  const seconds = sums(parts.map((part, step) => part / (speeds[step] ?? LIFT_SPEED)));
  const track = { places, metres, seconds };
  laid.set(ride, track);
  return track;
}

function sums(parts: readonly number[]) {
  let sum = 0;
  return [0, ...parts.map((part) => (sum += part))];
}

/** After the chain lift, cars accelerate downhill until they brake before the station. */
function speedAt(fallen: number, metresLeft: number) {
  return Math.sqrt(LIFT_SPEED ** 2 + Math.min(1.5 * GRAVITY * fallen, 2 * BRAKING * metresLeft));
}

/** The length of a lap in metres, and its duration in seconds. */
export function lapOf(ride: TrackRide) {
  const { metres, seconds } = trackOf(ride);
  return { metres: metres.at(-1) ?? 0, seconds: seconds.at(-1) ?? 0 };
}

/** The distance that a car has covered after some seconds. */
export function metresAfter(ride: TrackRide, seconds: number) {
  const track = trackOf(ride);
  const step = stepAt(track.seconds, seconds % lapOf(ride).seconds);
  return between(track.metres, step);
}

/** The position of a car on the track, its direction as one of sixteen pictures, and its slope from -1 to 1. */
export function onTrack(ride: TrackRide, metres: number) {
  const track = trackOf(ride);
  const lap = lapOf(ride).metres;
  const step = stepAt(track.metres, ((metres % lap) + lap) % lap);
  const [from, to] = [0, 1].map((more) => track.places[(Math.floor(step) + more) % STEPS]) as [
    Point3D,
    Point3D,
  ];
  const axis = (index: 0 | 1 | 2) => from[index] + (to[index] - from[index]) * (step % 1);
  const climb = (to[1] - from[1]) / Math.hypot(to[0] - from[0], to[1] - from[1], to[2] - from[2]);
  return { place: [axis(0), axis(1), axis(2)] as Point3D, facing: facingTo(from, to), climb };
}

/** Finds a value in an ascending list by binary search. The result is its index, with a fraction. */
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

/** Slopes that the pictures of cars show, in radians, from the steepest way down to the steepest way up. */
export const SLOPES = [-0.8, -0.4, 0, 0.4, 0.8] as const;

/** The index of the closest slope in `SLOPES`. */
export function slopeOf(climb: number) {
  return Math.min(4, Math.max(0, Math.round(Math.asin(climb) / 0.4) + 2));
}
