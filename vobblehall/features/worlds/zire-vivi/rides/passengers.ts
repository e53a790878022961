import { TRACKS, type TrackRide } from '../../../../../records/coaster-courses.ts';
import { lapOf, metresAfter, onTrack, slopeOf } from '../../../../../records/coaster-runs.ts';
import { COURSES, type CourseRide, courseAt, LIFTS } from '../../../../../records/ride-courses.ts';
import { frameAt } from './pictures.ts';

/** A picture that moves on a ride. Its position is in world pixels from the ride's middle. */
interface Passenger {
  picture: string;
  across: number;
  down: number;
}

/** World pixels per metre, along the ground and upwards. */
const [ALONG, UP] = [2, 2.45];

/** The vehicles on each ride, and the seconds of a lap. */
const BOATS: Record<CourseRide, { pictures: readonly string[]; lap: number }> = {
  gokarts: { pictures: ['red', 'yellow', 'blue', 'green'].map((colour) => `gokarts_${colour}`), lap: 13 },
  rapids: { pictures: Array(4).fill('rapids_raft'), lap: 36 },
  logflume: { pictures: Array(3).fill('logflume_log'), lap: 27 },
  swanboats: { pictures: Array(4).fill('swanboats_swan'), lap: 60 },
};
/** The number of trains and of cars per train, and the metres between two cars. */
const TRAINS: Record<TrackRide, { trains: number; cars: number; spacing: number }> = {
  coaster: { trains: 2, cars: 4, spacing: 7.6 },
  woodcoaster: { trains: 2, cars: 5, spacing: 7.6 },
  invcoaster: { trains: 2, cars: 6, spacing: 5.4 },
  goldcoaster: { trains: 3, cars: 5, spacing: 7.6 },
  minitrain: { trains: 1, cars: 5, spacing: 8.6 },
};

/** Returns everything that moves on a ride, from back to front. */
export function passengers(code: string, seconds: number): Passenger[] {
  if (code in COURSES) return drivers(code as CourseRide, seconds);
  if (code in TRACKS) return carsOf(code as TrackRide, seconds);
  return code in LIFTS ? [cabinOf(code as keyof typeof LIFTS, seconds)] : [];
}

function project(picture: string, [x, y, z]: readonly [number, number, number]) {
  return { picture, across: ALONG * (x - z), down: x + z - UP * y, depth: x + z };
}

function backToFront(all: ReturnType<typeof project>[]) {
  return all.sort((one, other) => one.depth - other.depth);
}

/** Vehicles vary their speed a little, but never overtake. */
function drivers(ride: CourseRide, seconds: number) {
  const { pictures, lap } = BOATS[ride];
  return backToFront(
    pictures.map((picture, index) => {
      const ahead = 0.03 * Math.sin(0.7 * seconds + 2 * index);
      const { place, facing } = courseAt(ride, seconds / lap + index / pictures.length + ahead);
      return project(`${picture}_${facing}`, place);
    }),
  );
}

function carsOf(ride: TrackRide, seconds: number) {
  const { trains, cars, spacing } = TRAINS[ride];
  const lap = lapOf(ride).seconds;
  return backToFront(
    Array.from({ length: trains * cars }, (_, index) => {
      const [train, car] = [Math.floor(index / cars), index % cars];
      const { place, facing, climb } = onTrack(
        ride,
        metresAfter(ride, seconds + (train * lap) / trains) - car * spacing,
      );
      if (ride === 'minitrain') return project(`minitrain_${car ? 'wagon' : 'engine'}_${facing}`, place);
      return project(`${ride}_car_${facing}_${slopeOf(climb)}`, place);
    }),
  );
}

/** The cabin rises, stops for a moment, and comes down. Drop towers fall. */
function cabinOf(ride: keyof typeof LIFTS, seconds: number) {
  const falls = ride === 'droptower' || ride === 'korltower';
  const [climb, rest, fall] = falls ? [6, 1.5, 0.9] : [9, 5, 9];
  const time = seconds % (climb + 2 * rest + fall);
  const down = Math.min(1, Math.max(0, time - climb - rest) / fall);
  const share = time < climb ? time / climb : 1 - (falls ? down ** 2 : down);
  return project(frameAt(`${ride}_cabin`, seconds, 0), [0, LIFTS[ride] * share, 0]);
}
