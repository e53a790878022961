import { badges } from '../../../core/badges/coming.ts';
import { board, hof, prizes } from '../../../core/page/page-calls.ts';
import * as prizeBox from '../prizes/prize-box.ts';
import * as boards from './boards.ts';
import * as hallOfFame from './hall-of-fame.ts';
import * as panels from './panel-bar.ts';
import * as thisWeek from './this-week.ts';

let isFilled = false;

export function install() {
  void badges.bring();
  for (const each of [thisWeek, boards, hallOfFame, panels, prizeBox]) each.install();
}

/** The prizes and their winners are read once; who leads the race, each time. */
export function showPage() {
  void thisWeek.show();
  if (isFilled) return;
  isFilled = true;
  for (const fill of [board, hof, prizes]) fill();
}
