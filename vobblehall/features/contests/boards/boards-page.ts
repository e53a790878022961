import { MINUTE } from '../../../../records/time.ts';
import { badges } from '../../../core/badges/coming.ts';
import { board, hof, prizes } from '../../../core/page/page-calls.ts';
import { curTab } from '../../../core/page/tabs.ts';
import { $ } from '../../../shared/elements.ts';
import * as prizeBox from '../prizes/prize-box.ts';
import * as boards from './boards.ts';
import * as hallOfFame from './hall-of-fame.ts';
import * as panels from './panel-bar.ts';
import * as thisWeek from './this-week.ts';

let isFilled = false;

export function install() {
  void badges.bring();
  for (const each of [thisWeek, boards, hallOfFame, panels, prizeBox]) each.install();
  setInterval(goOn, MINUTE);
}

/** The prizes and their winners are read once; who leads the race, each time. */
export function showPage() {
  void thisWeek.show();
  if (!isFilled) readPrizes();
  isFilled = true;
}

function readPrizes() {
  for (const fill of [board, hof, prizes]) fill();
}

/** Whoever leaves the page open sees the time run, the next race begin, and what they have won. */
function goOn() {
  // A button that waits for the wallet tells how far it is.
  const isBusy = $('boards')?.querySelector('[aria-busy=true]');
  if (curTab !== 'boards' || document.hidden || isBusy) return;
  void thisWeek.show();
  readPrizes();
}
