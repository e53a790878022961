import {
  type HouseDesign,
  levelOfHouse,
  MAX_PIECES,
  piecesIn,
  readHouse,
  worksIn,
} from '../../../records/houses/house-design.ts';
import { type Json, need, type Player, type Reading } from '../../define.ts';
import { empireOf } from '../empire.ts';
import { needOwnWorks } from './standing.ts';

/** Refuses a design that is based on an old one, as another device has saved since. Old pages don't send `seen`. */
export function needSeen(seen: Json, current: object | null, read: (input: unknown) => object | null) {
  const contentOf = (house: unknown) => JSON.stringify(read(house ?? {}));
  need(seen === null || contentOf(seen) === contentOf(current), 'house_changed');
}

/** After losing a level, players can keep what already stands. */
export async function needHouse(call: Reading, me: Player, input: Json, current: HouseDesign | null) {
  const design = readHouse(input);
  need(design, 'bad_design');
  need(piecesIn(design).length <= MAX_PIECES, 'house_big');
  const level = levelOfHouse(design);
  const isOpen = (current && level <= levelOfHouse(current)) || level <= (await empireOf(call, me)).level;
  need(isOpen, 'level_locked');
  const existing = worksIn(current ?? {});
  await needOwnWorks(
    call,
    me,
    worksIn(design).filter((work) => !existing.includes(work)),
  );
  return design;
}
