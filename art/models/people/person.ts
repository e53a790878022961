import type { View } from '../../catalogue.ts';
import { type Material, material, shaded } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { UP } from '../../picture/projection.ts';
import { type Pose, walkingPose } from './gait.ts';

export interface Look {
  readonly skin: string;
  readonly hair: string;
  readonly hairStyle: 'cropped' | 'ponytail' | 'curly' | 'long' | 'bun' | 'bald';
  readonly beard?: boolean;
  readonly cap?: string;
  readonly glasses?: boolean;
  /** Half the width of the body in metres. */
  readonly shoulders: number;
  readonly waist: number;
  readonly hips: number;
  readonly height: number;
  readonly top: string;
  readonly shirt?: string;
  readonly sleeves: 'long' | 'short';
  readonly bottom: string;
  readonly bottomStyle: 'trousers' | 'skirt';
  readonly shoes: string;
  readonly backpack?: string;
  readonly handbag?: string;
}

/** World pixels from the soles to the crown. People are drawn far larger than houses, or nobody would see them. */
const PERSON_HEIGHT = 20;
const METRES_TALL = 1.77;
/** A large head keeps hair and face readable at map size. */
const HEAD_SIZE = 1.2;
/** Right and left, as on the z axis. */
const SIDES = [1, -1] as const;
type Side = (typeof SIDES)[number];

/** A recipe for one look; the view's part is the walking step. In a suit there are a shirt and a tie at the chest. */
export function person(look: Look, { size = 1, hasSuit = false } = {}) {
  const recipe = (model: Model, { part }: View): void => {
    model.lot = 0.6 * size;
    model.at({ scale: scaleOf(look) * size }, () =>
      drawPerson(model, look, walkingPose(Number(part)), hasSuit),
    );
  };
  return Object.assign(recipe, { look });
}

export function scaleOf({ height }: Look): number {
  return (PERSON_HEIGHT / UP / METRES_TALL) * height;
}

function drawPerson(model: Model, look: Look, pose: Pose, hasSuit: boolean): void {
  const skin = painted(look.skin);
  for (const side of SIDES) drawLeg(model, look, pose, side);
  model.at({ y: pose.hips }, () => {
    drawHips(model, look, pose);
    model.at({ turn: pose.twist, roll: -0.05 }, () => {
      drawTorso(model, look);
      if (hasSuit) drawTie(model, look);
      for (const side of SIDES) drawArm(model, look, pose, side);
    });
    model.mark('neck');
    model.bar([0.02, 0.46, 0], [0.03, 0.58, 0], 0.055, skin);
    model.mark('head');
    atHead(model, () => drawHead(model, look, pose.twist));
  });
}

/** Draws with the middle of the head as the origin, seen from the hips. */
export function atHead(model: Model, draw: () => void): void {
  model.at({ x: 0.03, y: 0.7, scale: HEAD_SIZE }, draw);
}

function drawLeg(model: Model, look: Look, { legs, hips }: Pose, side: Side): void {
  const { knee, ankle, sole } = legs[side === 1 ? 0 : 1];
  const bare = look.bottomStyle === 'skirt';
  const cloth = painted(bare ? look.skin : look.bottom);
  const across = side * look.hips * 0.5;
  const width = bare ? 0.062 : 0.082;
  model.mark(bare ? 'skin' : 'bottom');
  const kneePoint: Point = [knee[0], knee[1], across];
  const anklePoint: Point = [ankle[0], ankle[1], across * 0.9];
  limb(model, [0, hips, across], kneePoint, [width * 1.2, width], cloth);
  limb(model, kneePoint, anklePoint, [width, width * 0.72], cloth);
  model.mark('shoes');
  model.at({ x: ankle[0], y: ankle[1], z: across * 0.9, roll: sole }, () => {
    model.cushion([0.27, 0.1, 0.115], painted(look.shoes), { x: 0.05, y: -0.065 }, 0.045);
    model.cushion([0.25, 0.035, 0.1], painted('#f4efe4'), { x: 0.05, y: -0.08 }, 0.015);
  });
}

function drawHips(model: Model, look: Look, { legs }: Pose): void {
  const cloth = painted(look.bottom);
  model.mark('bottom');
  if (look.bottomStyle === 'trousers') {
    model.ball(look.hips, cloth, { y: 0.02, scale: [0.75, 0.75, 1] });
    return;
  }
  const hem = look.hips + 0.085;
  const knees = Math.max(...legs.map(({ knee }) => Math.abs(knee[0])));
  const pleats: [number, number][] = [
    [hem, -0.34],
    [hem * 0.96, -0.3],
    [look.hips * 1.08, -0.02],
    [look.waist, 0.12],
  ];
  model.turned(pleats, cloth, { scale: [Math.max(0.7, (knees * 0.95 + 0.11) / hem), 1, 1] });
}

function drawTorso(model: Model, look: Look): void {
  const { shoulders, waist, hips } = look;
  const cloth = painted(look.top);
  const outline: [number, number][] = [
    [look.bottomStyle === 'skirt' ? waist * 0.9 : hips * 0.98, 0],
    [waist, 0.16],
    [shoulders * 0.93, 0.34],
    [shoulders * 0.9, 0.42],
    [shoulders * 0.6, 0.49],
    [0.05, 0.52],
  ];
  model.mark('top');
  model.turned(outline, cloth, { scale: [0.64, 1, 1] });
  if (look.shirt) {
    model.cushion(
      [0.05, 0.42, 0.12],
      painted(look.shirt),
      { x: shoulders * 0.55, y: 0.06, roll: 0.03 },
      0.02,
    );
  }
  model.mark('bags');
  if (look.backpack) {
    const bag = painted(look.backpack);
    model.cushion([0.17, 0.4, 0.3], bag, { x: -shoulders * 0.64 - 0.08, y: 0.08 }, 0.07);
    model.cushion([0.07, 0.18, 0.22], shaded(bag, 0.75), { x: -shoulders * 0.64 - 0.18, y: 0.1 }, 0.03);
  }
  if (look.handbag) {
    const bag = painted(look.handbag);
    model.cushion([0.22, 0.17, 0.08], bag, { x: -0.02, y: -0.08, z: hips + 0.08 }, 0.03);
    model.bar([-0.02, 0.06, hips + 0.08], [0, 0.5, -shoulders * 0.45], 0.014, shaded(bag, 0.7));
  }
}

function drawTie(model: Model, { shoulders }: Look): void {
  model.mark('shirt');
  const opening: [number, number][] = [
    [0, 0.16],
    [0.085, 0.47],
    [-0.085, 0.47],
  ];
  const front = { x: shoulders * 0.6, turn: Math.PI / 2, tilt: -0.14 };
  model.slab(opening, 0.08, painted('#ffffff'), front);
  model.mark('tie');
  model.box([0.035, 0.26, 0.1], painted('#ffffff'), { ...front, y: 0.19 });
}

function drawArm(model: Model, look: Look, { arms }: Pose, side: Side): void {
  const { elbow, hand } = arms[side === 1 ? 0 : 1];
  const skin = painted(look.skin);
  const sleeve = painted(look.top);
  const across = side * (look.shoulders + 0.045);
  const shoulder: Point = [0, 0.43, side * look.shoulders * 0.9];
  const elbowPoint: Point = [elbow[0], shoulder[1] + elbow[1], across];
  const handPoint: Point = [hand[0], shoulder[1] + hand[1], across * 0.96];
  const width = look.shoulders * 0.28;
  model.mark('top');
  limb(model, shoulder, elbowPoint, [width * 1.08, width * 0.85], sleeve);
  model.mark(look.sleeves === 'long' ? 'top' : 'forearm');
  limb(model, elbowPoint, handPoint, [width * 0.8, width * 0.62], look.sleeves === 'long' ? sleeve : skin);
  model.mark('hand');
  model.ball(width * 0.85, skin, { x: handPoint[0], y: handPoint[1] - 0.02, z: handPoint[2] });
}

/** `twist` swings the hair. Under a hat it lies flat. */
export function drawHead(model: Model, look: Look, twist: number, hasHat = false): void {
  const [skin, hair] = [painted(look.skin), painted(look.hair)];
  model.ball(0.14, skin, { scale: [1, 1.14, 0.94] });
  model.ball(0.024, skin, { x: 0.145, y: -0.015 }, 1);
  for (const z of [-0.052, 0.052]) {
    model.ball(0.021, painted('#2a2320'), { x: 0.117, y: 0.018, z }, 1);
    model.bar([0.112, 0.058, z - 0.02], [0.112, 0.058, z + 0.02], 0.012, hair, 5);
  }
  if (hasHat) model.ball(0.146, hair, { x: -0.04, y: -0.005, scale: [0.93, 0.7, 1.02] });
  else if (look.hairStyle === 'bald')
    model.ball(0.135, hair, { x: -0.045, y: -0.005, scale: [0.9, 0.5, 1.04] });
  else {
    model.ball(0.146, hair, { x: -0.055, y: 0.072 });
    model.ball(0.07, hair, { x: 0.028, y: 0.125, scale: [1.1, 0.6, 1.6] });
  }
  drawHairStyle(model, look, twist, hasHat);
  if (look.beard) model.ball(0.092, hair, { x: 0.058, y: -0.105, scale: [0.95, 0.6, 1.05] });
  if (look.cap && !hasHat) drawCap(model, painted(look.cap));
  if (look.glasses) {
    for (const z of [-0.052, 0.052])
      model.ball(0.034, painted('#20242c'), { x: 0.122, y: 0.016, z, scale: [0.4, 0.8, 1.1] }, 1);
  }
}

/** What hair does beyond covering the head. */
function drawHairStyle(model: Model, look: Look, twist: number, hasHat: boolean): void {
  const hair = painted(look.hair);
  if (look.hairStyle === 'ponytail') {
    model.ball(0.06, painted(look.bottom), { x: -0.165, y: 0.09 }, 1);
    limb(model, [-0.18, 0.09, 0], [-0.25, -0.02, twist * 0.35], [0.062, 0.068], hair);
    limb(model, [-0.25, -0.02, twist * 0.35], [-0.235, -0.19, twist * 0.9], [0.068, 0.02], hair);
  }
  if (look.hairStyle === 'bun' && !hasHat) model.ball(0.082, hair, { x: -0.1, y: 0.21 });
  if (look.hairStyle === 'long') {
    for (const z of [-0.1, 0, 0.1]) {
      limb(model, [-0.1, 0.04, z], [-0.115, -0.22, z * 1.25 + twist * 0.2], [0.08, 0.05], hair);
    }
  }
  if (look.hairStyle !== 'curly') return;
  for (let curl = 0; curl < 22; curl++) {
    const [angle, up] = [curl * 2.4, curl / 21];
    if (hasHat && up > 0.1) break;
    const reach = 0.17 * Math.sqrt(1 - (up * 0.95) ** 2);
    const place = {
      x: -0.05 + reach * Math.cos(angle),
      y: (hasHat ? -0.03 : 0.05) + up * 0.17,
      z: reach * Math.sin(angle),
    };
    if (place.x < 0.07 || up > 0.4) model.ball(0.062, hair, place, 1);
  }
}

function drawCap(model: Model, cloth: Material): void {
  model.ball(0.158, cloth, { x: -0.01, y: 0.06, scale: [1, 0.85, 0.98] });
  model.cushion([0.16, 0.025, 0.19], cloth, { x: 0.16, y: 0.075, roll: -0.12 }, 0.012);
}

/** A bar with round ends. */
function limb(model: Model, from: Point, to: Point, [start, end]: [number, number], cloth: Material): void {
  model.bar(from, to, [start, end], cloth, 12);
  model.ball(start, cloth, { x: from[0], y: from[1], z: from[2] });
  model.ball(end, cloth, { x: to[0], y: to[1], z: to[2] });
}

/** Clothes keep some of their colour by night, or people vanish between the lamps. */
export function painted(color: string): Material {
  return material(color, { glow: color, strength: 0.13 });
}
