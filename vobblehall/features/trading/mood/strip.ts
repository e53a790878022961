/*
 * Draws two links in the lobby, one with the traders' mood and one with the countdown of the
 * opening bell. While the home tab is open, `loadMood` refreshes `MOOD` and `strip` reads it on a
 * schedule of its own, so a new score appears at the next run of `strip`.
 */
import { runWhileOpen } from '../../../core/page/tabs.ts';
import { $, el } from '../../../shared/elements.ts';
import { dur } from '../../../shared/format.ts';
import { BELL_LIMIT_TEXT } from '../points.ts';
import { setIf } from '../set-if.ts';
import { gauge } from './gauge.ts';
import { loadMood, MOOD, moodLabel } from './mood.ts';
import { bellInfo } from './opening-bell.ts';

/** Adds the traders' expectations and the time until the opening bell to the lobby. */
export function install() {
  globalThis.korlBell = bellInfo;
  runWhileOpen('home', 120, loadMood);
  runWhileOpen('home', 1, strip);
}

function strip() {
  const { live, left } = bellInfo();
  const time = dur(left);
  // Lists the values that the chips are drawn from. Another changing value in a chip belongs here
  // too.
  setIf($('mstrip'), [MOOD?.score, live, time], () => [moodChip(), bellChip(live, time)]);
}

function moodChip() {
  const chip = el('a', 'mchip cq');
  chip.href = '#boards';
  const text = MOOD ? moodLabel(MOOD.score) : 'Not known yet';
  // Before the mood is known, the score reads `–`, and `gauge` receives undefined, which selects
  // its default of 50. A score of 0 is kept, as `??` replaces only null and undefined.
  chip.append(el('b', null, `Mood ${MOOD?.score ?? '–'}`), gauge(MOOD?.score), el('small', null, text));
  return chip;
}

function bellChip(live: boolean, time: string) {
  const chip = el('a', live ? 'mchip cq warm' : 'mchip cq');
  chip.href = '#desk';
  chip.append(el('b', null, live ? '🔔 Opening bell' : `🔔 ${time}`));
  chip.append(
    el(
      'small',
      null,
      live
        ? `Profit on trades opened now counts double · ${BELL_LIMIT_TEXT} · ${time} left`
        : `until the opening bell bonus (double profit) · ${BELL_LIMIT_TEXT}`,
    ),
  );
  return chip;
}
