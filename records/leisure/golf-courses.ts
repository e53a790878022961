import { DAY } from '../time.ts';

/** The twelve golf courses of Zare Vurez, in pixels of a 640 × 400 green. Each is open for a day, in this order. */
export interface Course {
  name: string;
  tee: Spot;
  hole: Spot;
  /** Measured from their upper left corners. */
  walls: Wall[];
  sand: Trap[];
}

type Spot = readonly [x: number, y: number];
export type Wall = readonly [x: number, y: number, across: number, down: number];
export type Trap = readonly [x: number, y: number, radius: number];

export const golfCourses: Course[] = [
  {
    name: 'The Doormat',
    tee: [110, 200],
    hole: [520, 200],
    walls: [],
    sand: [[330, 200, 46]],
  },
  {
    name: 'Two Gates',
    tee: [110, 300],
    hole: [520, 100],
    walls: [
      [300, 38, 20, 110],
      [300, 232, 20, 130],
    ],
    sand: [[420, 280, 44]],
  },
  {
    name: 'Around the Shed',
    tee: [150, 250],
    hole: [490, 250],
    walls: [[290, 200, 60, 162]],
    sand: [[530, 110, 40]],
  },
  {
    name: 'The Zigzag',
    tee: [100, 100],
    hole: [540, 300],
    walls: [
      [230, 38, 20, 104],
      [390, 258, 20, 104],
    ],
    sand: [],
  },
  {
    name: 'U-turn',
    tee: [100, 110],
    hole: [100, 300],
    walls: [
      [38, 190, 160, 20],
      [330, 120, 20, 160],
    ],
    sand: [[480, 200, 46]],
  },
  {
    name: 'The Letterbox',
    tee: [110, 200],
    hole: [500, 200],
    walls: [
      [420, 110, 20, 60],
      [420, 230, 20, 60],
      [420, 110, 140, 20],
      [420, 270, 140, 20],
    ],
    sand: [[270, 120, 42]],
  },
  {
    name: 'Bunker Bay',
    tee: [110, 320],
    hole: [510, 90],
    walls: [[200, 150, 110, 20]],
    sand: [
      [430, 170, 46],
      [330, 260, 40],
      [560, 190, 34],
    ],
  },
  {
    name: 'The Pinball',
    tee: [90, 200],
    hole: [560, 200],
    walls: [
      [200, 180, 40, 40],
      [320, 90, 40, 40],
      [320, 270, 40, 40],
      [440, 180, 40, 40],
    ],
    sand: [],
  },
  {
    name: 'The Back Door',
    tee: [110, 110],
    hole: [430, 200],
    walls: [
      [350, 120, 20, 110],
      [350, 120, 110, 20],
    ],
    sand: [[540, 110, 40]],
  },
  {
    name: 'Three Steps',
    tee: [90, 320],
    hole: [560, 80],
    walls: [
      [190, 290, 20, 72],
      [310, 90, 20, 90],
      [430, 38, 20, 78],
    ],
    sand: [[500, 290, 46]],
  },
  {
    name: 'The Needle',
    tee: [110, 90],
    hole: [530, 310],
    walls: [
      [310, 38, 20, 170],
      [310, 260, 20, 102],
    ],
    sand: [
      [200, 280, 40],
      [440, 150, 40],
    ],
  },
  {
    name: 'The Snail',
    tee: [330, 90],
    hole: [290, 280],
    walls: [
      [180, 170, 20, 192],
      [180, 170, 170, 20],
      [470, 150, 20, 170],
    ],
    sand: [],
  },
];

/** The course of a day, written YYYY-MM-DD. */
export function courseOf(day: string) {
  const days = Date.parse(day) / DAY;
  return golfCourses[days % golfCourses.length] as Course;
}
