import { badges } from '../../../core/badges/coming.ts';
import { board, hof, prizes } from '../../../core/page/page-calls.ts';
import { whileOpen } from '../../../core/page/tabs.ts';
import { $ } from '../../../shared/elements.ts';
import * as prizeBox from '../prizes/prize-box.ts';
import * as boards from './boards.ts';
import * as hallOfFame from './hall-of-fame.ts';
import * as panels from './panel-bar.ts';
import * as thisWeek from './this-week.ts';

let isFilled = false;

/** Whoever leaves the page open sees the time run, the next race begin, and what they have won. */
export function install() {
  void badges.bring();
  for (const each of [thisWeek, boards, hallOfFame, panels, prizeBox]) each.install();
  whileOpen('boards', 60, fill);
}

/** It is filled as it comes, and goes on by itself. */
export function showPage() {
  if (!isFilled) fill();
  isFilled = true;
}

function fill() {
  // A button that waits for the wallet tells how far it is.
  if ($('boards')?.querySelector('[aria-busy=true]')) return;
  void thisWeek.show();
  for (const part of [board, hof, prizes]) part();
}
