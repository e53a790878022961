import { SEA_VILLAS } from '../../../records/reserved-land.ts';

/** Buildings that belong to the holder of a token, and the lots reserved for them. */
export interface DeedKind {
  id: number;
  icon: string;
  name: string;
  about: string;
  /** The Diamond District, Zare Vurez or the Village. */
  world: 0 | 1 | 2;
  item: string;
  /** In $KORL. */
  price: number;
  /** There is one token per lot. In the Village, x is the number of the home, and y is 0. */
  lots: [x: number, y: number][];
}

export const VILLAGE = 2;

/** In the order of the tokens. The first lot is number 1. */
export const deedKinds: DeedKind[] = [
  {
    id: 1,
    icon: '🏡',
    name: 'Diamond Mansion',
    about: 'On the quiet side of the street, with the lake behind the hedge.',
    world: 0,
    item: 'dd_mansion',
    price: 60_000,
    lots: [
      [8, 1],
      [8, 2],
      [8, 3],
      [8, 4],
    ],
  },
  {
    id: 2,
    icon: '🏦',
    name: 'Diamond Vault',
    about: 'Thick walls and a small door. People pay to keep things in it.',
    world: 0,
    item: 'dd_vault',
    price: 100_000,
    lots: [
      [6, 0],
      [6, 1],
      [6, 3],
      [6, 5],
    ],
  },
  {
    id: 3,
    icon: '💎',
    name: 'Diamond Tower',
    about: 'Cut like a stone, let like an office.',
    world: 0,
    item: 'dd_diamond',
    price: 150_000,
    lots: [
      [6, 6],
      [6, 8],
      [6, 9],
      [6, 11],
    ],
  },
  {
    id: 4,
    icon: '🏙️',
    name: 'Diamond District Spire',
    about: 'Two exist. They look at each other a lot.',
    world: 0,
    item: 'dd_spire',
    price: 250_000,
    lots: [
      [6, 13],
      [6, 14],
    ],
  },
  {
    id: 5,
    icon: '🌴',
    name: 'Ocean Villa',
    about: 'Sand in the hall, salt on the windows, nobody minds.',
    world: 1,
    item: 'dd_oceanvilla',
    price: 80_000,
    lots: SEA_VILLAS,
  },
  {
    id: 6,
    icon: '🌾',
    name: 'Village Manor',
    about: 'The biggest garden of its village, and the loudest rooster.',
    world: VILLAGE,
    item: 'v_manor',
    price: 90_000,
    lots: [
      [3, 0],
      [11, 0],
      [19, 0],
    ],
  },
];

/** Homes in the Village that are only sold by their deeds. */
export const deedHomes: ReadonlySet<number> = new Set(
  deedKinds.filter(({ world }) => world === VILLAGE).flatMap(({ lots }) => lots.map(([home]) => home)),
);
