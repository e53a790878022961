import { UPRIGHT } from '../../../../map/frame/layers.ts';
import type { Rgb } from '../../../../map/light/colours.ts';
import { glowImg, shine } from '../../../../map/light/glow.ts';
import { CUR } from '../../../../map/light/light.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { stepCounter } from '../../../../map/street-life/steps.ts';
import { V3 } from '../../../../map/town.ts';
import { GP } from '../../../../map/view/projection.ts';
import { randomBetween, randomItem } from '../../../../shared/chance.ts';

export interface FireworkBurst {
  /** The plot below it, and its offset from there in world pixels. */
  over: readonly [x: number, y: number];
  dx: number;
  dy: number;
  /** 0 at the start, 1 at the end. */
  age: number;
  colour: Rgb;
  /** How far each spark flies, in world pixels. */
  sparks: readonly Offset[];
}

type Offset = readonly [dx: number, dy: number];

const COLOURS = [
  [255, 77, 77],
  [245, 197, 66],
  [62, 207, 142],
  [77, 171, 247],
  [255, 79, 216],
  [255, 255, 255],
] satisfies Rgb[] as Rgb[];
/** The stadium, Wall Street and two squares. */
const PLACES = [
  [35, 59],
  [35, 35],
  [59, 27],
  [43, 43],
] as const;
const MAX_BURSTS = 6;
/** The probability of a new burst in each step. */
const CHANCE = 0.055;
const SPARKS = 34;
/** The duration of a burst, in seconds. */
const BURST_SECONDS = 1.8;
const STEP_SECONDS = 0.033;

const stepsSince = stepCounter();
let bursts: FireworkBurst[] = [];

/** Shows fireworks over the city on Friday and Saturday nights, and during happy hours after dark. */
export function install() {
  UPRIGHT.v4Fireworks.after('fireworks', (surface) => {
    bursts = advanceBursts(bursts, stepsSince(), hasFireworks());
    for (const burst of bursts) drawBurst(surface, burst);
  });
}

export function hasFireworks() {
  const day = new Date().getDay();
  return CUR.night >= 0.5 && (day === 5 || day === 6 || Boolean(V3.happy?.active));
}

/** Advances the bursts by a number of steps, and may add one. */
export function advanceBursts(
  before: readonly FireworkBurst[],
  steps: number,
  isOn: boolean,
  places: readonly (readonly [x: number, y: number])[] = PLACES,
): FireworkBurst[] {
  const burning = before
    .map((burst) => ({ ...burst, age: burst.age + (steps * STEP_SECONDS) / BURST_SECONDS }))
    .filter(({ age }) => age <= 1);
  return isOn && burning.length < MAX_BURSTS && Math.random() < CHANCE * steps
    ? [...burning, newBurst(randomItem(places))]
    : burning;
}

function newBurst(over: FireworkBurst['over']): FireworkBurst {
  const sparks = Array.from({ length: SPARKS }, (_, spark) => {
    const speed = 60 * randomBetween(1.2, 2.1);
    const angle = (2 * Math.PI * spark) / SPARKS;
    return [speed * Math.cos(angle), speed * Math.sin(angle)] as const;
  });
  return {
    over,
    dx: randomBetween(-80, 80),
    dy: randomBetween(-300, -180),
    age: 0,
    colour: randomItem(COLOURS),
    sparks,
  };
}

export function drawBurst(surface: Surface, { over, dx, dy, age, colour, sparks }: FireworkBurst) {
  const [left, top] = GP(...over);
  const [x, y] = [left + dx, top + dy];
  shine(surface, glowImg(...colour), 0.4 * (1 - age) ** 2, x, y, 300, 300);
  // Sparks slow down and fall. `time` is 0 to 1.
  const at = ([sparkX, sparkY]: Offset, time: number): Offset => {
    const slowed = 1 - (1 - time) ** 3;
    return [x + sparkX * slowed, y + sparkY * slowed + 34 * time ** 2];
  };
  surface.globalCompositeOperation = 'lighter';
  surface.lineCap = 'round';
  for (const [width, strength, trail] of [
    [1.4, 0.45, 0.16],
    [2.8, 1, 0.02],
  ] as const) {
    surface.strokeStyle = `rgba(${colour},${strength * (1 - age)})`;
    surface.lineWidth = width;
    surface.beginPath();
    for (const spark of sparks) {
      surface.moveTo(...at(spark, Math.max(0, age - trail)));
      surface.lineTo(...at(spark, age));
    }
    surface.stroke();
  }
  surface.lineCap = 'butt';
  surface.globalCompositeOperation = 'source-over';
}
