import { linkOut, v3Btn } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { byPrices, ofPrizes } from '../../../shared/real.ts';
import { gameAddress, postAddress } from '../../../shared/sharing.ts';
import { bestToday, RECORD } from './record.ts';
import { type Game, MAX_COMBO, PACE, PRIZE, rightCalls, STREAK_TO_CELEBRATE } from './rules.ts';

const rules = {
  'Read the chart': byPrices(
    'A real price chart of a stock or coin. The last part is hidden.',
    "A chart of this city's exchange. The last part is hidden.",
  ),
  'Make the call': `Divo if it ends higher, Bear if lower. You have ${PACE.first / 1000} seconds, and less as you go.`,
  'Build a combo': `Every right call raises your combo up to ×${MAX_COMBO}. Three wrong calls and it is over.`,
};

export function startScreen(begin: () => void) {
  const screen = el('div', 'bzstart');
  const { best, games } = RECORD;
  const line = best
    ? `Your best score: ${pts(best)} · ${pts(games)} ${games === 1 ? 'game' : 'games'} played`
    : 'Read the chart, make the call. Can you beat the herd?';
  const steps = el('ol', 'bzrules');
  for (const [title, text] of Object.entries(rules)) {
    const step = el('li');
    step.append(el('b', null, title), el('small', null, text));
    steps.append(step);
  }
  screen.append(
    el('i', 'lbtag', 'Mini game · free'),
    el('h3', null, 'Divo or Bear?'),
    el('p', null, line),
    steps,
  );
  v3Btn(screen, 'Start the Blitz', begin, 'bzgo');
  const hint = el('small', 'bzhint');
  hint.append(
    el('span', 'bzkeys', 'Space to start · ↑ Divo · ↓ Bear. '),
    'Just for fun: Blitz scores are not part of the weekly prizes.',
  );
  screen.append(hint);
  return screen;
}

/** The result. `before` is the previous best score. */
export function gameOverScreen(game: Game, before: number, restart: () => void) {
  const { score, hist, maxStreak } = game;
  const right = rightCalls(game);
  const isBest = score > before;
  const screen = el('div', 'bzover');
  const total = el('p', 'bztotal', pts(score));
  total.append(el('small', null, ' points'));
  screen.append(el('i', isBest ? 'lbtag hot' : 'lbtag', isBest ? 'New best score!' : 'The bell rang'), total);
  const figures = el('div', 'bzhud');
  for (const [name, value] of [
    ['Right calls', `${right} / ${hist.length}`],
    ['Best streak', maxStreak],
    ['Your best', pts(RECORD.best)],
  ]) {
    const figure = el('p');
    figure.append(el('small', null, name), el('b', null, value));
    figures.append(figure);
  }
  const marks = el('p', 'bzmarks');
  marks.append(...hist.map((isRight) => el('i', isRight ? null : 'off', isRight ? '✓' : '✗')));
  screen.append(figures, marks, el('p', null, verdict(right, hist.length)));
  v3Btn(screen, 'Play again', restart, 'bzgo');
  const more = el('div', 'crow');
  const post = `I scored ${pts(score)} in Duze ve Vodu Doraz on the $KORL Vobblehall 🐂🐻 (${right}/${hist.length} right calls, best streak ${maxStreak}). Can you beat me?`;
  linkOut(more, 'Share on X', postAddress(post, `${gameAddress()}#blitz`));
  more.append(picksLink('Make real picks'));
  screen.append(more);
  return screen;
}

function verdict(right: number, calls: number) {
  const accuracy = Math.round((100 * right) / calls) || 0;
  if (accuracy >= 70) return `Oracle instincts. ${accuracy}% right. Now try it with real picks this week.`;
  if (accuracy >= 50) return `${accuracy}% right. Better than a coin flip!`;
  return `${accuracy}% right. The market humbles everyone.`;
}

export function sidePanels() {
  const record = panel('Your Blitz record');
  kv(record, 'Best score', pts(RECORD.best));
  kv(record, 'Best today', pts(bestToday()));
  kv(record, 'Games played', pts(RECORD.games));
  const scores = panel('How you score');
  const list = el('ul', 'cpoints');
  for (const text of [
    `Right call: ${PRIZE.right} × your combo`,
    `Fast call: up to +${PRIZE.fast} speed bonus`,
    `Combo grows to ×${MAX_COMBO}, a wrong call resets it`,
    `Every ${STREAK_TO_CELEBRATE} in a row: confetti 🎉`,
    'The timer gets shorter as you go',
  ])
    list.append(el('li', null, text));
  scores.append(list);
  const real = panel('Ready for the real thing?');
  const text = `Blitz is just for fun. Weekly predictions and the Dozi Dure count for the ${ofPrizes('AVAX prizes', 'weekly race')}.`;
  real.append(el('p', null, text), picksLink('Make my picks'));
  return [record, scores, real];
}

function panel(title: string) {
  const box = el('section', 'cbox');
  box.append(el('h3', null, title));
  return box;
}

function picksLink(text: string) {
  const link = el('a', 'btn sm ghost', text);
  link.href = '#play';
  return link;
}
