import { badges } from '../../../core/badges/coming.ts';
import { board, hof, prizes } from '../../../core/page/page-calls.ts';
import { runWhileOpen } from '../../../core/page/tabs.ts';
import { $ } from '../../../shared/elements.ts';
import { isFromStrip } from '../prizes/prize-bar.ts';
import * as prizeBox from '../prizes/prize-box.ts';
import * as boards from './boards.ts';
import * as hallOfFame from './hall-of-fame.ts';
import * as panels from './panel-bar.ts';
import * as thisWeek from './this-week.ts';

let isFilled = false;

/** Refreshes the open page every minute, with the time left, the next race and won prizes. */
export function install() {
  void badges.load();
  for (const each of [thisWeek, boards, hallOfFame, panels, prizeBox]) each.install();
  runWhileOpen('boards', 60, fill);
}

/** Fills the page once. After that, it updates itself. */
export function showPage() {
  if (!isFilled) fill();
  isFilled = true;
  if (isFromStrip()) panels.showPrizes();
}

function fill() {
  // A button is waiting for the player's wallet, and shows its progress.
  if ($('boards')?.querySelector('[aria-busy=true]')) return;
  void thisWeek.show();
  for (const part of [board, hof, prizes]) part();
}
