/*
 * Builds the mini golf page. Visitors who are not verified get a sign-in prompt, and for the
 * others withToday is given fill, which uses the day and whether it has been played to place the
 * rules, the round and the closing note.
 */
import type { ArcadeMe } from '../../../../records/leisure/arcade.ts';
import { golfPays, HOLE_IN_ONE } from '../../../../records/leisure/golf.ts';
import { verified } from '../../../core/player.ts';
import { v3Head } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { nextTime } from '../../../shared/next-time.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { gameOf } from './game-box.ts';
import { golfRound } from './golf-round.ts';
import { withToday } from './today.ts';

/**
 * One difference stands for every extra stroke, so the sentence holds only while the pays fall in
 * equal steps.
 */
const RULES = `Drag back from the ball and let go to shoot. Hole in one: ${pts(HOLE_IN_ONE)} coins, every extra stroke ${HOLE_IN_ONE - golfPays[1]} less (minimum ${golfPays.at(-1)}).`;

export function screen(body: HTMLElement) {
  v3Head(body, '⛳ Zare Vurez mini golf', 'One round a day · fewer strokes, more coins');
  if (!verified()) return showSignInPrompt(body, 'The caddy only carries bags of players. Sign in first.');
  withToday(body, 'golf', fill);
}

function fill(place: HTMLElement, { golf: isPlayed, day }: ArcadeMe) {
  place.append(el('p', 'cnote', RULES));
  // The day is part of the key, so a new day does not share a round with the last one.
  const { box, isBegun } = gameOf(`golf ${day}`, () => golfRound(day));
  // The result of the round stays in sight until the player leaves the page.
  if (!isPlayed || isBegun()) place.append(box);
  if (isPlayed) place.append(el('p', 'cnone', `✓ You played today. Come back ${nextTime()}!`));
}
