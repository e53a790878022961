/** Computes the Zezo Score. "How do I score more?" explains the same rules to players. */
import {
  BALANCE_BONUS,
  type MyZezoCell,
  type MyZezoStats,
  REACH,
} from '../../../records/worlds/my-zezo/city.ts';
import { pieces } from './buildings.ts';

const happiness = { start: 10, service: 10, green: 50, dirt: -15, mostDirt: 2 };
/** A home for eight needs one green tile beside it, and another one for each further person. */
const PEOPLE_WITHOUT_GREEN = 7;
const BALANCED_WITHIN = 0.2;
const supply = { each: 5, most: 6 };

function near([x, y]: MyZezoCell, [u, v]: MyZezoCell, distance: number) {
  return Math.max(Math.abs(x - u), Math.abs(y - v)) <= distance;
}

/** Returns a function that counts the given cells within a distance of another one. */
function counterOf(cells: MyZezoCell[]) {
  const keyOf = (x: number, y: number) => 100 * x + y;
  const tiles = new Set(cells.map(([x, y]) => keyOf(x, y)));
  return ([x, y]: MyZezoCell, distance: number) => {
    let count = 0;
    for (let u = x - distance; u <= x + distance; u++)
      for (let v = y - distance; v <= y + distance; v++) if (tiles.has(keyOf(u, v))) count++;
    return count;
  };
}

function sum(numbers: number[]) {
  return numbers.reduce((total, number) => total + number, 0);
}

/** Rates the buildings. Points for likes come on top. */
export function cityStats(cells: MyZezoCell[]): MyZezoStats & { base: number } {
  const roads = new Set(cells.flatMap(([x, y, code]) => (code === 'road' ? [`${x},${y}`] : [])));
  const built = cells.flatMap((cell) => {
    const piece = pieces.get(cell[2]);
    return piece ? [{ cell, ...piece }] : [];
  });
  const buildings = built.filter(({ green }) => !green);
  const open = buildings.filter(({ cell: [x, y] }) =>
    [`${x + 1},${y}`, `${x - 1},${y}`, `${x},${y + 1}`, `${x},${y - 1}`].some((neighbour) =>
      roads.has(neighbour),
    ),
  );
  const greens = built.filter(({ green }) => green);
  const services = open.filter(({ service }) => service);
  const kinds = [...new Set(services.map(({ service }) => service))];
  const sites = kinds.map((kind) => services.filter(({ service }) => service === kind));
  const greensNear = counterOf(greens.map(({ cell }) => cell));
  const dirtNear = counterOf(buildings.flatMap(({ dirty, cell }) => (dirty ? [cell] : [])));

  function happy({ cell, people = 0 }: (typeof open)[number]) {
    const served = sites.filter((kind) => kind.some((one) => near(cell, one.cell, REACH.service)));
    const trees = greensNear(cell, 1);
    const smoke = dirtNear(cell, REACH.dirt);
    const comfort =
      happiness.start +
      happiness.service * served.length +
      happiness.green * Math.min(1, trees / (people - PEOPLE_WITHOUT_GREEN)) +
      happiness.dirt * Math.min(happiness.mostDirt, smoke);
    return comfort / 100;
  }
  const homes = open.filter(({ people }) => people);
  const pop = sum(homes.map(({ people = 0 }) => people));
  const jobs = sum(open.map((one) => one.jobs ?? 0));
  const content = sum(homes.map((home) => (home.people ?? 0) * happy(home)));
  const isBalanced = pop > 0 && Math.abs(jobs - pop) <= BALANCED_WITHIN * pop;
  const supplied = supply.each * Math.min(supply.most, open.filter(({ supplies }) => supplies).length);
  const score = (content + Math.min(jobs, pop) / 4) * (isBalanced ? 1 + BALANCE_BONUS : 1) + supplied;
  return {
    base: Math.round(score),
    pop,
    jobs,
    happy: pop > 0 ? Math.round((100 * content) / pop) : 0,
    greens: greens.length,
    services: services.length,
    buildings: buildings.length,
    connected: open.length,
  };
}
