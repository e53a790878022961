import { type Arm, type Leg, type Pose, walkingPose } from './gait.ts';

/** Poses of people who stand or sit. Units are those of `gait.ts`. */

const STANDING: Pose = {
  hips: 0.87,
  legs: [stand(0.03), stand(-0.02)],
  arms: [hang(0.01), hang(-0.01)],
  twist: 0,
};

/** On a seat of 0.47 m, with the feet on the floor and the hands on the knees. */
const SITTING: Pose = {
  hips: 0.57,
  legs: [sit(0.02), sit(-0.02)],
  arms: [onKnee(0), onKnee(0.03)],
  twist: 0,
};

/** `part` is "i" for standing, "sit", or a walking step. */
export function poseOf(part: string): Pose {
  if (part === 'i') return STANDING;
  return part === 'sit' ? SITTING : walkingPose(Number(part));
}

function stand(forward: number): Leg {
  return { knee: [forward + 0.02, 0.47], ankle: [forward, 0.08], sole: 0 };
}

function hang(forward: number): Arm {
  return { elbow: [forward - 0.03, -0.265], hand: [forward + 0.04, -0.5] };
}

function sit(forward: number): Leg {
  return { knee: [0.38, 0.49], ankle: [0.4 + forward, 0.09], sole: 0 };
}

function onKnee(forward: number): Arm {
  return { elbow: [0.05, -0.26], hand: [0.26 + forward, -0.3] };
}
