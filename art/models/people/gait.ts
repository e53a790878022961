/**
 * Poses of walking people. Feet follow a fixed path and determine the rest of the leg, so that standing feet never
 * slide. The hips are as high as the legs allow, which makes them bob. Lengths are in metres, with x forwards and y up;
 * angles are in radians.
 */

export type Joint = readonly [forward: number, up: number];

export interface Leg {
  readonly knee: Joint;
  readonly ankle: Joint;
  /** Positive if the toes point up. */
  readonly sole: number;
}

export interface Arm {
  readonly elbow: Joint;
  readonly hand: Joint;
}

export interface Pose {
  readonly hips: number;
  /** Right, left. */
  readonly legs: readonly [Leg, Leg];
  /** Right, left, relative to the shoulder. */
  readonly arms: readonly [Arm, Arm];
  /** Rotation of the shoulders against the hips. */
  readonly twist: number;
}

export const STEPS = 8;

const THIGH = 0.4;
const SHIN = 0.4;
const UPPER_ARM = 0.27;
const FOREARM = 0.25;
const BALL: Joint = [0.13, -0.08];
const HEEL: Joint = [-0.06, -0.08];
const STANDING_HIPS = 0.87;

/** Keyframes of a stride, which begins when the heel lands. */
type Course = readonly (readonly [moment: number, value: number])[];

const BALL_FORWARDS: Course = [
  [0, 0.36],
  [0.6, -0.36],
  [0.7, -0.24],
  [0.8, 0.06],
  [0.9, 0.3],
  [1, 0.36],
];
const BALL_LIFTED: Course = [
  [0, 0],
  [0.6, 0],
  [0.75, 0.05],
  [0.92, 0.05],
  [1, 0],
];
const SOLE_TIPPED: Course = [
  [0, 0.35],
  [0.1, 0],
  [0.35, 0],
  [0.6, -0.85],
  [0.75, -0.45],
  [0.9, 0.15],
  [1, 0.35],
];

/** In step 0 the feet are side by side, as the game also shows it for people who stand. */
export function walkingPose(step: number): Pose {
  const moment = step / STEPS + 0.25;
  const [right, left] = [footAt(moment), footAt(moment + 0.5)];
  const hips = Math.min(STANDING_HIPS, highestHips(right), highestHips(left));
  const swing = -Math.cos(moment * 2 * Math.PI);
  return {
    hips,
    legs: [legTo(right, hips), legTo(left, hips)],
    arms: [armAt(swing), armAt(-swing)],
    twist: swing * 0.14,
  };
}

type Foot = Omit<Leg, 'knee'>;

function footAt(moment: number): Foot {
  const sole = valueAt(SOLE_TIPPED, moment);
  const [ball, heel] = [turned(BALL, sole), turned(HEEL, sole)];
  const forward = valueAt(BALL_FORWARDS, moment) + BALL[0] - ball[0];
  const up = valueAt(BALL_LIFTED, moment) - Math.min(ball[1], heel[1]);
  return { ankle: [forward, up], sole };
}

function highestHips({ ankle: [forward, up] }: Foot): number {
  return up + Math.sqrt((THIGH + SHIN) ** 2 * 0.985 - forward ** 2);
}

/** Finds the knee from the positions of foot and hips. It bends forwards. */
function legTo(foot: Foot, hips: number): Leg {
  const [forward, down] = [foot.ankle[0], hips - foot.ankle[1]];
  const reach = Math.min(Math.hypot(forward, down), THIGH + SHIN);
  const bend = Math.acos((THIGH ** 2 + reach ** 2 - SHIN ** 2) / (2 * THIGH * reach));
  const thigh = Math.atan2(forward, down) + bend;
  return { ...foot, knee: [Math.sin(thigh) * THIGH, hips - Math.cos(thigh) * THIGH] };
}

/** `swing` is -1 behind the body and 1 in front of it. */
function armAt(swing: number): Arm {
  const upper = swing * 0.5 + 0.02;
  const lower = upper + 0.3 + Math.max(0, swing) * 0.45;
  const elbow: Joint = [Math.sin(upper) * UPPER_ARM, -Math.cos(upper) * UPPER_ARM];
  return { elbow, hand: [elbow[0] + Math.sin(lower) * FOREARM, elbow[1] - Math.cos(lower) * FOREARM] };
}

function turned([forward, up]: Joint, angle: number): Joint {
  const [cosine, sine] = [Math.cos(angle), Math.sin(angle)];
  return [forward * cosine - up * sine, forward * sine + up * cosine];
}

function valueAt(course: Course, moment: number): number {
  const part = moment % 1;
  const [start, from] = course.findLast(([time]) => time <= part) ?? [0, 0];
  const [end, to] = course.find(([time]) => time > part) ?? [1, from];
  return from + ((to - from) * (part - start)) / (end - start);
}
