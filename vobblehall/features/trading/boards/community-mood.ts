import type { Mood } from '../../../../records/trading/trader.ts';
import { runWhileOpen } from '../../../core/page/tabs.ts';
import { kv } from '../../../panel/label-row.ts';
import { el } from '../../../shared/elements.ts';
import { gauge } from '../mood/gauge.ts';
import { loadMood, MOOD, moodLabel } from '../mood/mood.ts';
import { addPanel } from './panel.ts';

/** Adds a panel with the traders' expectations, and what they are based on. */
export function install() {
  const box = addPanel('Community mood', 'Fear & Greed', 'moodbox', 'Mood');
  runWhileOpen('boards', 120, async () => {
    await loadMood();
    if (MOOD) show(box, MOOD);
    else box.replaceChildren(el('p', 'cnone', 'The mood shows once players trade and predict.'));
  });
}

function show(box: HTMLElement, mood: Mood) {
  const words = el('p', 'mwords');
  for (const word of ['Extreme bear', 'Neutral', 'Full degen']) words.append(el('small', null, word));
  box.replaceChildren(
    el('p', 'mscore', `${mood.score} · ${moodLabel(mood.score)}`),
    gauge(mood.score),
    words,
  );
  kv(box, 'Dozi Dure money long', mood.desk_long_pct === null ? '–' : `${mood.desk_long_pct}%`);
  kv(box, 'Predictions (14 days)', `${mood.pred_long} long · ${mood.pred_short} short`);
  kv(box, 'Brainstorm calls (14 days)', `${mood.calls_bull} bull · ${mood.calls_bear} bear`);
}
