/** Houses that players draw wall by wall, for the lakes and for town. */
import {
  type HouseDesign,
  levelOfHouse,
  MOST_PIECES,
  piecesIn,
  readHouse,
  worksIn,
} from '../../../records/houses/house-design.ts';
import { type Json, need, type Player, type Reading } from '../../define.ts';
import { empireOf } from '../empire.ts';
import { needOwn } from './standing.ts';

/**
 * Refuses a house that was drawn from another one than what stands there: another device has saved that since. Pages of the
 * version before don't tell.
 */
export function needSeen(seen: Json, stands: object | null, read: (given: unknown) => object | null) {
  const contentOf = (house: unknown) => JSON.stringify(read(house ?? {}));
  need(seen === null || contentOf(seen) === contentOf(stands), 'house_changed');
}

/** The design in what came from outside. What stands already stays allowed to whoever has fallen to a lower level. */
export async function needHouse(call: Reading, me: Player, given: Json, stands: HouseDesign | null) {
  const design = readHouse(given);
  need(design, 'bad_design');
  need(piecesIn(design).length <= MOST_PIECES, 'house_big');
  const level = levelOfHouse(design);
  const isOpen = (stands && level <= levelOfHouse(stands)) || level <= (await empireOf(call, me)).level;
  need(isOpen, 'level_locked');
  const known = worksIn(stands ?? {});
  await needOwn(
    call,
    me,
    worksIn(design).filter((work) => !known.includes(work)),
  );
  return design;
}
